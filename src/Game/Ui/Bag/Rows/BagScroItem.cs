/*
 * Draws a bag item through a LootRow and opens its tips on a click, with the BagUI that hosts the
 * list as the owner of those tips.
 */
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the bag's list. A click opens its tips.</summary>
public sealed class BagScroItem : ScrollItemBase<BagInfo, int>
{
    LootRow row = null!;

    BagUI Owner => (BagUI)_Mono;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        row = new(sceneObject);
    }

    public override void Render(int canIndex, BagInfo canData)
    {
        row.Render(canData, countsFood: true);
        // Marks the open item too. ShowTips refreshes the list after it changes _TipsBagInfo,
        // which moves the cursor.
        row.HasCursor = canData.isSelectBoo || Owner._TipsBagInfo == canData;
    }

    public override void OnClick(int canIndex, BagInfo canData)
    {
        EngineLog.Info("背包物品：" + canData.itemName);
        Owner.ShowTips(_Obj, TipsShowType.LEFT, canData, TackBoo: false);
    }
}
