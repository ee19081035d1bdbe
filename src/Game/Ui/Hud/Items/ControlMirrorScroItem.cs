/*
 * Draws one scope in the scope switcher's list, with one of two highlights if a weapon carries it,
 * and hands a click to CtrlUI_MirrorInfo, which fits the scope or takes it off.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>A row of the scopes' list.</summary>
public sealed class ControlMirrorScroItem : ItemIconRow
{
    SceneObject _HightImg = null!, _OtherHight = null!;

    public override void Init(Component host, SceneObject sceneObject, int itemParam)
    {
        base.Init(host, sceneObject, itemParam);
        _HightImg = sceneObject.Node("SelectHight");
        _OtherHight = sceneObject.Node("OtherHight");
    }

    public override void Render(int canIndex, BagInfo canData)
    {
        base.Render(canIndex, canData);
        // Both highlights are set on each render, so that a reused row loses its old one. A scope
        // that lies in the bag gets neither.
        var place = CtrlUI_MirrorInfo.PlaceOf(canData);
        _HightImg.Active = place == BagMirrorType.ACTIVE_WEAPON;
        _OtherHight.Active = place == BagMirrorType.NO_ACTIVE_WEAPON;
    }

    public override void OnClick(int canIndex, BagInfo canData) => Hud.GetComp<CtrlUI_MirrorInfo>()?.Choose(canData);

    /// <summary>
    /// Empty if the item has no base data.
    /// </summary>
    protected override string Label(BagInfo entry) => ItemConfigUtils.GetItemBaseData(entry.itemID)?.Name ?? "";
}
