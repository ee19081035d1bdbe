using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Combat;

/// <summary>The parts that are built into a gun, and the sums of what they change, in percent.</summary>
public sealed class WeaponDefaultParts
{
    /// <summary>Their item ids; 0 for a type that no item has.</summary>
    public readonly int[] DefaultSlots;

    /// <param name="partTypes">Values of <c>Battle_Bag.Type</c>.</param>
    public WeaponDefaultParts(int[] partTypes)
    {
        DefaultSlots = Array.ConvertAll(partTypes, GetIdByType);
        Magnification = Configs.Slot_Properties.GetValueOrDefault(GetDefaultSlot(WeaponPartType.Scope))?.Magnification ?? 1;
        foreach (var id in DefaultSlots)
        {
            if (!Configs.Slot_Properties.TryGetValue(id, out var part)) continue;
            ScopeTime += part.DeEnableScopeDur;
            GunYaw += part.DeRecoilRateYaw;
            GunPitch += part.DeRecoilRatePitch;
            RecoilRecover += part.AddShoteFireDecRate;
            AccBase += part.DeAccRange_Base;
            FireRate += part.DeFireRate;
            ShotFireDec += part.DeShotFireDecRate;
            DeAcc += part.DeAccDec;
            ReloadTime += part.DeReloadTime;
            GunPosIncrement += part.AddWeaponPos;
        }
    }

    public float ScopeTime { get; }

    public float GunYaw { get; }

    public float GunPitch { get; }

    public float RecoilRecover { get; }

    public float AccBase { get; }

    public float FireRate { get; }

    public float ShotFireDec { get; }

    public float DeAcc { get; }

    public float ReloadTime { get; }

    /// <summary>More range, in metres.</summary>
    public float GunPosIncrement { get; }

    /// <summary>A factor; 1 without a scope.</summary>
    public float Magnification { get; }

    public bool HasScope => GetDefaultSlot(WeaponPartType.Scope) != 0;

    /// <summary>The first item of a <c>Battle_Bag.Type</c>, or 0.</summary>
    public static int GetIdByType(int type)
    {
        foreach (var row in Configs.Battle_Bag.Values)
        {
            if (row.Type == type) return row.Id;
        }
        Log.logError($"Vesktest dont have this type:{type}");
        return 0;
    }

    public static WeaponPartType GetWeaponPartType(int bagType) => ItemConfigUtils.GetWeaponPartType(bagType);

    /// <summary>The item id of the built-in part of a kind, or 0.</summary>
    public int GetDefaultSlot(WeaponPartType kind)
    {
        foreach (var id in DefaultSlots)
        {
            if (Configs.Battle_Bag.TryGetValue(id, out var row) && GetWeaponPartType(row.Type) == kind) return id;
        }
        return 0;
    }

    /// <summary>The rounds that a built-in magazine adds.</summary>
    public int GetAdditiveMagazine(WeaponController weapon) =>
        GetDefaultSlot(WeaponPartType.Magazine) is not 0 and var id ? weapon.ExtraRounds(Configs.Battle_Bag[id].Quality) : 0;
}
