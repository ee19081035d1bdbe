namespace Tavrin.Combat;

/// <summary>What a character's hands hold: the weapon of a slot, a grenade by its net id, or nothing.</summary>
readonly record struct Grip(int Slot, uint GrenadeId)
{
    public static readonly Grip Empty = new(-1, 0);

    public static Grip Weapon(int slot) => Empty with { Slot = slot };

    public static Grip Grenade(uint netId) => Empty with { GrenadeId = netId };
}
