using Tavrin.App;
using Tavrin.Config;

namespace Tavrin.Combat;

/// <summary>The parts that are built into a gun.</summary>
public sealed class WeaponDefaultParts
{
    /// <summary>Their item ids; 0 for a type that no item has.</summary>
    public readonly int[] DefaultSlots;

    /// <param name="partTypes">Values of <c>Battle_Bag.Type</c>.</param>
    public WeaponDefaultParts(int[] partTypes)
    {
        DefaultSlots = Array.ConvertAll(partTypes, GetIdByType);
        Magnification = Configs.Slot_Properties.GetValueOrDefault(GetDefaultSlot(WeaponPartType.Scope))?.Magnification ?? 1;
    }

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
}
