using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the throwables' list.</summary>
public sealed class GrenadeSelectScroItem : ItemIconRow
{
    /// <summary>The melee weapon has no count.</summary>
    public static string CountOf(BagInfo entry) => entry.itemType == ItemType.Grenade ? $"{entry.itemNum}" : "";

    public override void OnClick(int canIndex, BagInfo canData) => Hud.GetComp<CtrlUI_QuickItemBox>()?.ChooseGrenade(canData);

    protected override string Label(BagInfo entry) => CountOf(entry);
}
