namespace Tavrin.Config;

/// <summary>The columns that the rows of all item tables share.</summary>
interface IItemRow
{
    string Name { get; }
    int NameKey { get; }
    string Icon { get; }
    string ModelUrl { get; }
}

public static partial class Configs
{
    partial class Battle_BagItem : IItemRow;
    partial class GrenadeItem : IItemRow;
    partial class ItemConfigItem : IItemRow;
    partial class MeleeWeaponItem : IItemRow;
    partial class Slot_PropertiesItem : IItemRow;
    partial class WeaponItem : IItemRow;
}
