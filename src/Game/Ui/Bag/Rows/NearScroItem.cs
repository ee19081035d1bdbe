using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the bag screen's list of goods within reach. A click picks them up.</summary>
public sealed class NearScroItem : ScrollItemBase<BagInfo, int>
{
    LootRow row = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        row = new(sceneObject);
    }

    public override void Render(int canIndex, BagInfo canData) => row.Render(canData, countsFood: true);

    public override void OnClick(int canIndex, BagInfo canData)
    {
        EngineLog.Info("附近物品：" + canData.itemName);
        ControlNearScroItem.Pick(canData);
    }
}
