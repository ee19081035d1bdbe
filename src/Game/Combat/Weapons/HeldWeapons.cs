using Tavrin.App;

namespace Tavrin.Combat;

/// <summary>Remembers which weapons a character has held, by their slots. The server and his client keep one each.</summary>
/// <param name="weaponAt">What is in a slot now.</param>
public sealed class HeldWeapons(Func<int, WeaponController?> weaponAt)
{
    const int NoSlot = -1;

    int lastGun = NoSlot;

    /// <summary>The weapon in hand, or the last that was there; −1 before the first.</summary>
    public int Last { get; private set; } = NoSlot;

    /// <summary>The gun in hand, or the last that was there. If he has it no more, another one; −1 without any.</summary>
    public int LastGun
    {
        get
        {
            if (IsGunAt(lastGun)) return lastGun;
            for (var slot = 0; slot < Const.Weapon_Count; slot++)
                if (IsGunAt(slot)) return slot;
            return NoSlot;
        }
    }

    /// <summary>What comes back after his last grenade. On the way to that, its key may have given him his melee weapon.</summary>
    public int AfterGrenades => LastGun != NoSlot ? LastGun : Last;

    /// <summary>What he holds has changed.</summary>
    /// <param name="slot">The slot in hand now, or −1.</param>
    public void Note(int slot)
    {
        if (slot != NoSlot) Last = slot;
        if (IsGunAt(slot)) lastGun = slot;
    }

    bool IsGunAt(int slot) => weaponAt(slot) is { IsGun: true };
}
