/*
 * Switches twelve light widgets to match one BagHightLightType. FindHighlights looks the widgets
 * up once, from OnCreated; after that _SwitchHightLight writes the state of each of them on every
 * call, so no caller has to put out the previous light first. While an item is dragged,
 * _SetDragShow calls it with the area under the pointer, and CancelDrag calls it with None.
 */
using Tavrin.Engine;

namespace Tavrin.Ui;

// One area is lit at a time: that under a drag, or the slot whose tips are open.
public sealed partial class BagUI
{
    SceneObject _NearHightLight = null!, _BagHightLight = null!, _ClothesHightLight = null!, _AbandonHightLight = null!;
    /// <summary>
    /// _NearWLight belongs to the melee box, Weapons/Melee. The list of things lying near has its
    /// own light, _NearHightLight.
    /// </summary>
    SceneObject _MainWLight = null!, _ReserveWLight = null!, _AssistantWLight = null!, _NearWLight = null!;
    SceneObject _HeadWHightLight = null!, _BodyWHightLight = null!, _BagWHightLight = null!, _SpecialWHightLight = null!;

    BagHightLightType _HightLightType { get; set; }

    /// <summary>
    /// None equals none of the values compared here, so it puts all the lights out. A new value
    /// needs its own line here and a widget in FindHighlights, or choosing it looks the same as
    /// None.
    /// </summary>
    public void _SwitchHightLight(BagHightLightType type)
    {
        _HightLightType = type;
        _NearHightLight.Active = type == BagHightLightType.NearScroll;
        _BagHightLight.Active = type == BagHightLightType.BagScroll;
        _ClothesHightLight.Active = type == BagHightLightType.ClothesScroll;
        _AbandonHightLight.Active = type == BagHightLightType.AbandonBox;
        _MainWLight.Active = type == BagHightLightType.MainWeapon;
        _ReserveWLight.Active = type == BagHightLightType.ReserveWeapon;
        _AssistantWLight.Active = type == BagHightLightType.AssistantWeapon;
        _NearWLight.Active = type == BagHightLightType.NearWeapon;
        _HeadWHightLight.Active = type == BagHightLightType.HeadWeapon;
        _BodyWHightLight.Active = type == BagHightLightType.BodyWeapon;
        _BagWHightLight.Active = type == BagHightLightType.BagWeapon;
        _SpecialWHightLight.Active = type == BagHightLightType.SpecialWeapon;
    }

    /// <summary>
    /// Needs columns, which FindWidgets sets, because Widget resolves these paths below it.
    /// </summary>
    void FindHighlights()
    {
        _NearHightLight = Widget("Near/Light");
        _BagHightLight = Widget("Bag/Light");
        _ClothesHightLight = Widget("Clothes/Light");
        _AbandonHightLight = Widget("Abandon/Light");
        _MainWLight = Widget("Weapons/Main/Light");
        _ReserveWLight = Widget("Weapons/Reserve/Light");
        _AssistantWLight = Widget("Weapons/Assistant/Light");
        _NearWLight = Widget("Weapons/Melee/Light");
        _HeadWHightLight = Widget("Head/Light");
        _BodyWHightLight = Widget("Body/Light");
        _BagWHightLight = Widget("Pack/Light");
        _SpecialWHightLight = Widget("Special/Light");
    }
}
