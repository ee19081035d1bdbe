/*
 * Draws one medicine with its number as the label, and hands a click to CtrlUI_QuickItemBox as the
 * choice.
 */
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the medicines' list.</summary>
public sealed class ControlSelectScroItem : ItemIconRow
{
    public override void OnClick(int canIndex, BagInfo canData) => Hud.GetComp<CtrlUI_QuickItemBox>()?.ChooseConsume(canData);

    protected override string Label(BagInfo entry) => $"{entry.itemNum}";
}
