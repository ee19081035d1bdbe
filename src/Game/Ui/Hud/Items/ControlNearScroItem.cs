/*
 * Draws one loose item through a LootRow, marks it if the list's cursor is on it, and picks it up
 * on a click.
 */
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the list of loose items.</summary>
public sealed class ControlNearScroItem : ScrollItemBase<BagInfo, int>
{
    LootRow row = null!;

    /// <summary>
    /// Clothes go straight to the bag model by net id; everything else is asked for by an event,
    /// with the entry's whole number.
    /// </summary>
    public static void Pick(BagInfo entry)
    {
        Log.log("附近物品netId：" + entry.netID);
        if (entry.itemType == ItemType.Clothes) BagModel.Instance.PickClothesItem(entry.netID);
        else EventCenter.fire(Events.BAG_PICK_UP_ITEM, entry.netID, entry.itemNum);
    }

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        row = new(sceneObject);
    }

    public override void Render(int canIndex, BagInfo canData)
    {
        row.Render(canData, countsFood: true);
        // Without the list component this compares null with an index, so no row is marked.
        row.HasCursor = ((ControlMainUI)_Mono).GetComp<CtrlUI_NearItemInfo>()?.ShownCursor == canIndex;
    }

    public override void OnClick(int canIndex, BagInfo canData) => Pick(canData);
}
