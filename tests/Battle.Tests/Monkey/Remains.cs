using System.Numerics;
using Tavrin.Battle.Tests.Crawl;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.Monkeys;

/// <summary>What there is to see of a player and on his screen, and what he hears all the time.</summary>
sealed class Remains
{
    /// <summary>
    /// It need not be as at first: how many rounds and bandages he has, and which scopes, whether his health and his skill are full, what
    /// the map and his mates show, the score, how many he has left alive, whom he talks to, which hint he reads, and what lies before him.
    /// </summary>
    static readonly string[] passing =
    [
        "/WeaponBG/", "/ReloadBtn/", "/MirrorBtn", "/ConsumeBox/", "/GrenadeBox/", "/Amor/", "/BagBtn/Load", "/recBar/", "/BoxBuffer/boxBuffer", "/SkillBtn/",
        "/BattleMap/", "/QuickMark", "/BattleTeam/", "/AgainstBattleInfo/", "/WarmUp/", "/MicrophoneBtn/", "/SoundBtn/", "/recGuide/", "fx_ui_", "airdrop", "/DrawBtn", "/ResidueBox/",
    ];

    readonly ScreenPicture picture = ScreenPicture.Take();
    readonly HashSet<string> things = [];

    public Remains(SceneObject player)
    {
        foreach (var source in Scenes.FindComponents<AudioSource>())
            if (source is { IsPlaying: true, IsMuted: false, Loops: true } && IsHeard(source, player)) things.Add($"the endless sound {source.Clip}");
        foreach (var effect in player.GetAllInChildren<ParticleSystem>()) things.Add($"the effect {effect.SceneObject.Name} on him");
        foreach (var animator in player.GetAllInChildren<Animator>())
            foreach (var movement in ScreenNotes.MovementsOf(animator)) things.Add($"{animator.SceneObject.Name} moves: {movement}");
    }

    public IEnumerable<string> ChangesSince(Remains first) =>
        first.picture.DifferenceTo(picture)
            .Concat(things.Except(first.things).Select(static thing => $"still there: {thing}"))
            .Concat(first.things.Except(things).Select(static thing => $"gone: {thing}"))
            .Where(static line => !passing.Any(line.Contains));

    static bool IsHeard(AudioSource source, SceneObject player) =>
        source.SpatialBlend == 0 || Vector3.Distance(source.Transform.Position, player.Transform.Position) < source.MaxDistance;
}
