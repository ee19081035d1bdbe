using Tavrin.Config;

namespace Tavrin.Combat;

// Shell: holds no parts.
/// <summary>The parts on a character's weapons.</summary>
public sealed class ItemParts
{
    /// <summary>The part of a kind on the weapon in hand, if there is one.</summary>
    public SlotController? GetCurWeaponSlot(WeaponPartType type) => null;
}
