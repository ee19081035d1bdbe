/*
 * Shows the name of a piece of clothing; unlike a row of the bag's list, a click on it only writes
 * to the log and opens no tips.
 */
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the list of clothes: only a name.</summary>
public sealed class ClothesScroItem : ScrollItemBase<BagInfo, int>
{
    Text _Name = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        _Name = sceneObject.Node<Text>("Name");
    }

    public override void Render(int canIndex, BagInfo canData) => _Name.Value = canData.itemName;

    public override void OnClick(int canIndex, BagInfo canData) => EngineLog.Info("时装物品：" + canData.itemName);
}
