using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Ui;

/// <summary>Team battle: the badge and the name above each friend.</summary>
public sealed class FriendMarks : Component
{
    const float AboveHeadMetres = 0.35f, PlateMargin = 16;

    public SceneObject Pattern = null!;

    readonly Dictionary<uint, UiRect> marks = [];
    readonly BattleCamera camera = new();

    protected override void OnLateFrame()
    {
        if (!Uniform.IsWorn || CharacterManager.GetLocalTeamModel() is not { } team) return;
        foreach (var member in team.TeamData.Values)
            if (member.PersonNumber > 0) Place(member);
    }

    void Place(TeamData member)
    {
        if (!marks.TryGetValue(member.NetId, out var mark)) marks[member.NetId] = mark = Make(member);
        var place = PlaceOnScreen(member.NetId);
        mark.SceneObject.Active = place != null;
        if (place is { } pixel) mark.AnchoredPosition = pixel * Canvas.UnitsPerPixel;
    }

    /// <summary>Above his head; null for whoever is dead, behind the camera or its own player.</summary>
    Vector2? PlaceOnScreen(uint netId)
    {
        if (CharacterManager.GetCharacterClient(netId) is not { } friend || friend == CharacterManager.GetLocalCharacter() || friend.Actor.Died) return null;
        if (camera.Current is not { Enabled: true } view) return null;
        var onScreen = view.WorldToScreen(friend.Transform.Position + Vector3.UnitY * (friend.Actor.CurrentHeight + AboveHeadMetres));
        return onScreen.Z > 0 ? new(onScreen.X, onScreen.Y) : null;
    }

    UiRect Make(TeamData member)
    {
        var mark = Pattern.Instantiate(SceneObject);
        mark.Node<FriendBadge>("badge").Show(member.PersonNumber);
        var name = mark.Node<Text>("name/text");
        name.Value = member.Name ?? "";
        mark.Node("name").Rect!.Width = name.PreferredWidth + PlateMargin;
        return mark.Rect!;
    }
}
