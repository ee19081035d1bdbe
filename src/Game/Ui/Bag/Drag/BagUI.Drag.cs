/*
 * Carries an item from press to drop. A source's begin handler finds the item and _SetDragInfo
 * stores it; Drag waits until the pointer is outside dragThreshold, then shows the icon and lights
 * the area below; EndDrag passes the item and area to _CheckEndDragPoint. Thus a stored
 * _DragBagInfo means only that a drag may start, while isDragging means that it is visible.
 * CancelDrag ends both states and is also called when a new drag begins or the screen is hidden.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Ui;

// Dragging. One item is dragged at a time, and only once the pointer has left its source: inside, a list scrolls.
public sealed partial class BagUI
{
    BagInfo? _DragBagInfo;
    BagDragCheckType dragOrigin;
    /// <summary>What the pointer has to leave; null where the drag begins at once.</summary>
    UiRect? dragThreshold;
    /// <summary>
    /// The pointer that began the drag. Moves and releases of another one are ignored, so a second
    /// finger can't steer or drop the item.
    /// </summary>
    int dragPointer;
    bool isDragging;
    Image _DragIcon = null!;

    void InitDrags()
    {
        _DragIcon = SceneObject.Node<Image>("DragIcon");
        // The functions passed here decide what may be dragged: null refuses. UnCombat items can't
        // be dragged from the near list, and from the bag only rows that CheckBagNonCombatBag
        // accepts.
        MakeDraggable(_NearScrollObj, BagDragCheckType.NearScroll, e => RowUnder(_NearScrollView, e) is { itemType: not ItemType.UnCombat } row ? row : null);
        MakeDraggable(_BagScrollObj, BagDragCheckType.BagScroll, e => RowUnder(_BagScrollView, e) is { } row && Bag.CheckBagNonCombatBag(row) ? row : null);
        MakeDraggable(_ClothesScroObj, BagDragCheckType.ClothesScroll, e => RowUnder(_ClothesScrollView, e));
        MakeDraggable(head.Rect.SceneObject, BagDragCheckType.Head, _ => head.Row());
        MakeDraggable(body.Rect.SceneObject, BagDragCheckType.Body, _ => body.Row());
        MakeDraggable(pack.Rect.SceneObject, BagDragCheckType.Bag, _ => pack.Row());
        // A bound special item stays where it is, in keeping with WearSpecial, which refuses to
        // put one on.
        MakeDraggable(special.Rect.SceneObject, BagDragCheckType.SPECIAL, _ => special.Row() is var row && !row.IsBound() ? row : null);
        MakeDraggable(mainGun, BagDragCheckType.MainWeapon, BagDragCheckType.MainParts);
        MakeDraggable(reserveGun, BagDragCheckType.ReserveWeapon, BagDragCheckType.ReserveParts);
        MakeDraggable(assistantGun, BagDragCheckType.AssistantWeapon, BagDragCheckType.AssistantParts);
        OnDragOf(melee._NearWeaponBoxTRF.SceneObject, e => _SetDragInfo(e, Bag.GetNearWeaponBagInfo(), BagDragCheckType.NearWeapon, threshold: null));
    }

    /// <summary>A list also names its last row for the room below it, so a row's button must have been pressed.</summary>
    static BagInfo? RowUnder<T>(CScrollView<BagInfo, int, T> list, PointerEvent e) where T : ScrollItemBase<BagInfo, int>, new() =>
        e.Pressed?.Get<Button>() != null ? list.GetItemDataByPosition(e.PressPosition, e.Camera) : null;

    void MakeDraggable(SceneObject source, BagDragCheckType origin, Func<PointerEvent, BagInfo?> take) =>
        OnDragOf(source, e => _SetDragInfo(e, take(e), origin, source.Rect));

    /// <summary>
    /// The press position decides between part and gun. A part has to be dragged out of its own
    /// rectangle first; the gun follows from the first move.
    /// </summary>
    void MakeDraggable(GunCard card, BagDragCheckType asGun, BagDragCheckType asPart) => OnDragOf(card.Box.SceneObject, e =>
    {
        if (card.PartAt(e.PressPosition) is { } part) _SetDragInfo(e, card.RowOf(part), asPart, part.Rect);
        else _SetDragInfo(e, card.GunRow(), asGun, threshold: null);
    });

    void OnDragOf(SceneObject source, VectorDelegate begin)
    {
        // The handlers are assigned, not added, so a second call for the same object replaces its
        // begin handler.
        var listener = UIEventListener.Get(source);
        listener.onBeginDrag = begin;
        listener.onDrag = Drag;
        listener.onEndDrag = EndDrag;
    }

    void _SetDragInfo(PointerEvent e, BagInfo? item, BagDragCheckType origin, UiRect? threshold)
    {
        // Comes before the test for an empty item, so a press on an empty slot also ends a drag
        // that another pointer had going.
        CancelDrag();
        if (item is null or { itemID: 0 }) return;
        // The lists can be updated while the drag lasts, so it keeps a copy rather than the row
        // itself.
        _DragBagInfo = item.Copy();
        dragOrigin = origin;
        dragThreshold = threshold;
        dragPointer = e.PointerId;
        if (item.BaseData() is { } data) _DragIcon.Show(item.IconPath(data));
        else EngineLog.Error("拖拽了不存在Configs表中的item数据， itemid==" + item.itemID);
    }

    void Drag(PointerEvent e)
    {
        if (_DragBagInfo is not { } item || e.PointerId != dragPointer) return;
        if (!isDragging)
        {
            // Still inside the source: nothing is shown yet, and letting go here drops nothing.
            // With a null threshold the comparison is false, and the drag starts at once.
            if (dragThreshold?.ContainsScreenPoint(e.Position) == true) return;
            CloseBoxes();
            SetDragging(true);
            foreach (var gun in Guns) gun._CheckDragBeginHight(item.itemID);
        }
        _SetDragShow(e);
    }

    void EndDrag(PointerEvent e)
    {
        if (e.PointerId != dragPointer) return;
        // Taken before CancelDrag, which clears both fields. The item is null if the pointer never
        // left its source.
        var dropped = isDragging ? _DragBagInfo : null;
        CancelDrag();
        // Without a target the pointer was taken away, not let go.
        if (dropped != null && e.Target != null) _CheckEndDragPoint(dropped, AreaUnder(e));
    }

    void CancelDrag()
    {
        // Cleared even when nothing is visible yet, so that a drag still waiting at its threshold
        // can't start later.
        _DragBagInfo = null;
        if (!isDragging) return;
        SetDragging(false);
        _SwitchHightLight(BagHightLightType.None);
        foreach (var gun in Guns) gun._ResetDragBeginHight();
    }

    /// <summary>
    /// The lists must not scroll under a dragged item, so scrolling is off exactly as long as the
    /// icon is shown.
    /// </summary>
    void SetDragging(bool isOn)
    {
        isDragging = _DragIcon.SceneObject.Active = isOn;
        _NearScrollView.SetScrollEnabled(!isOn);
        _BagScrollView.SetScrollEnabled(!isOn);
        _ClothesScrollView.SetScrollEnabled(!isOn);
    }

    void _SetDragShow(PointerEvent e)
    {
        if (_GameRectTransform.ScreenToWorld(e.Position, out var point)) _DragIcon.Transform.Position = point;
        // Uses the same AreaUnder as the drop, so the lit area is the one that the drop would
        // count for. The space between the weapon boxes lights nothing.
        _SwitchHightLight(AreaUnder(e) switch
        {
            EDropArea.Abandon => BagHightLightType.AbandonBox,
            EDropArea.NearList => BagHightLightType.NearScroll,
            EDropArea.BagList => BagHightLightType.BagScroll,
            EDropArea.MainGun => BagHightLightType.MainWeapon,
            EDropArea.ReserveGun => BagHightLightType.ReserveWeapon,
            EDropArea.AssistantGun => BagHightLightType.AssistantWeapon,
            EDropArea.Melee => BagHightLightType.NearWeapon,
            _ => BagHightLightType.None,
        });
    }

    /// <summary>
    /// The first match wins. The abandon box is recognised by the object under the pointer, the
    /// rest by their rectangles. The bag and weapon boxes count only while their page is shown,
    /// because a hidden box still has a rectangle. Inside the weapon box but on none of its cards,
    /// the result is Weapons.
    /// </summary>
    EDropArea AreaUnder(PointerEvent e)
    {
        if (e.Target == _AbandonBox) return EDropArea.Abandon;
        if (IsOver(_NearBoxRTF)) return EDropArea.NearList;
        if (_BagBox.Active && IsOver(_BagBoxRTF)) return EDropArea.BagList;
        if (!_MiddelWeaponBoxRTF.SceneObject.Active || !IsOver(_MiddelWeaponBoxRTF)) return EDropArea.None;
        if (IsOver(mainGun.Box)) return EDropArea.MainGun;
        if (IsOver(reserveGun.Box)) return EDropArea.ReserveGun;
        if (IsOver(assistantGun.Box)) return EDropArea.AssistantGun;
        return IsOver(melee._NearWeaponBoxTRF) ? EDropArea.Melee : EDropArea.Weapons;

        bool IsOver(UiRect rect) => rect.ContainsScreenPoint(e.Position);
    }
}
