using Tavrin.Battle;
using Tavrin.Config;

namespace Tavrin.Character;

/// <summary>
/// What everybody wears in Team battle, as this client sees the sides: its own in plain blue, the other in red with white
/// hoops and a comb. It hides hair and jacket, and does not depend on the armour, which breaks.
/// </summary>
static class Uniform
{
    static readonly (int Cap, int Jersey) ours = (30200011, 30100011), theirs = (30200012, 30100012);

    public static bool IsWorn => MatchRules.IsTeamBattle;

    /// <summary>Until this client has its own character, everybody is taken for a friend.</summary>
    public static bool IsOurs(CharacterNetCore character) =>
        CharacterManager.GetLocalCharacter() is not { } own || own.CharData.TeamId == character.CharData.TeamId;

    /// <summary>A suit goes: it would hide the uniform.</summary>
    public static void PutOn(Outfit outfit, bool isOurs)
    {
        if (!IsWorn) return;
        var (cap, jersey) = isOurs ? ours : theirs;
        outfit.TakeOff(AvatarPartType.suit);
        outfit.Put(AvatarPartType.helmet, cap);
        outfit.Put(AvatarPartType.armor, jersey);
    }
}
