/*
 * Shows one of two icons by the tab's index and reports a click as an event that carries that
 * index. The click changes nothing in the row itself; the highlight follows isSelectBoo at the
 * next Render.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The tab of the bag or of the clothes.</summary>
public sealed class BagTabScroItem : ScrollItemBase<BagTabInfo, int>
{
    SceneObject _BagImg = null!, _ClothesImg = null!, _Hight = null!, _BagImg2 = null!, _ClothesImg2 = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        _BagImg = sceneObject.Node("BagIcon");
        _ClothesImg = sceneObject.Node("ClothesIcon");
        _Hight = sceneObject.Node("Hight");
        _BagImg2 = sceneObject.Node("Hight/BagIcon2");
        _ClothesImg2 = sceneObject.Node("Hight/ClothesIcon2");
    }

    public override void Render(int canIndex, BagTabInfo canData)
    {
        // Each icon has a twin under Hight, so both are set together, or the highlighted tab would
        // show the wrong picture.
        _BagImg.Active = _BagImg2.Active = canData.index == BagShowType.Bag;
        _ClothesImg.Active = _ClothesImg2.Active = canData.index == BagShowType.Clothes;
        _Hight.Active = canData.isSelectBoo;
    }

    public override void OnClick(int canIndex, BagTabInfo canData) => EventCenter.fire(Events.BAG_CHANGE_BAG_OR_CLOTHES_LIST, canData.index);
}
