using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The contents of the airdrops and death boxes within reach, in groups, and what lies loose beside them.</summary>
public sealed partial class CtrlUI_ItemBoxInfo() : LootList(new(keepsGuns: true))
{
    /// <summary>Canvas units at the bottom of the screen that the list leaves free.</summary>
    const float RoomForWeapons = 262;
    /// <summary>Of the bar at the right. It is as wide as the list only while that is open, since it reaches towards the crosshair.</summary>
    const float ClosedBarWidth = 500;

    SceneObject _BoxBtn = null!, _BoxScroBox = null!, bar = null!;
    /// <summary>The button's looks while the list is open, and closed.</summary>
    SceneObject _BoxCloseImg = null!, _BoxOpenImg = null!;
    SceneObject wheelHint = null!;

    protected override SceneObject Button => _BoxBtn;

    protected override SceneObject Rows => _BoxScroBox;

    static BagModel Bag => BagModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        _BoxBtn = Find("BoxBtn");
        _BoxCloseImg = Find("BoxBtn/CloseImg");
        _BoxOpenImg = Find("BoxBtn/OpenImg");
        wheelHint = Find("BoxBtn/CloseImg/Hint");
        _BoxScroBox = Find("BoxBtn/BoxScroBox");
        bar = Find("BoxBtn/Bar");
        _BoxConten = Find("BoxBtn/BoxScroBox/BoxScro/Viewport/content").Rect!;
        _BoxRecycleBox = Find("BoxBtn/BoxScroBox/BoxRecycleBox");
    }

    public override void setRecInfo()
    {
        setRecInfo(eCustomSelectType.Box, _BoxBtn.Rect!);
        var list = HudDesign.BoxOf("BoxBtn/BoxScroBox", Canvas.Size);
        _BoxBtn.Rect!.Width = HudDesign.BoxOf("BoxBtn", Canvas.Size).Size.X;
        _BoxScroBox.Rect!.Size = new(_BoxBtn.Rect!.Width, list.Max.Y - MathF.Max(list.Min.Y, RoomForWeapons));
        if (!_BoxBtn.Active) return;
        ShowBarWidth();
        _RefreshBoxList();
    }

    public override void onAddListener()
    {
        base.onAddListener();
        UIEventListener.Get(_BoxBtn).onDown = _OnClickBoxBtn;
        Listen(Events.AIR_LIST_PLAYER_DIC_UPDATE, ShowBoxList);
        Listen(Events.BAG_LIST_UPDATE, () =>
        {
            if (_BoxBtn.Active) _RefreshBoxList();
        });
        Listen(Events.UpdateAimState, isAiming =>
        {
            if (isAiming) ResetBoxList();
            else ShowBoxList();
        });
        Listen(Events.HUD_START_FIRE, FoldBoxList);
        Listen(Events.HUD_HIT_DAMAGE_TXT, (_, _) => FoldBoxList());
        Listen(Events.SHOT_FIRED, shooterId =>
        {
            if (player is { } me && CharacterManager.GetCharacterClient(shooterId)?.Actor is { } shooter && shooter.FacesNearly(me)) FoldBoxList();
        });
        ListenToGuide(GuideType.PickupBox, () => _BoxBtn.Transform);
    }

    protected override void Show() => ShowBoxList();

    protected override void Hide() => ResetBoxList();

    public void ResetBoxList()
    {
        _BoxBtn.Active = _BoxScroBox.Active = false;
        Bag.SetAutoPickPlayerBoo(false);
    }

    public void ShowBoxList()
    {
        if (!checkLocalPlayerState(EStateType.Alive)) return;
        if (!Bag.CheckBoxShow())
        {
            ResetBoxList();
            return;
        }
        if (!_BoxBtn.Active)
        {
            _BoxBtn.Active = true;
            Open(Bag.CheckAirBoxShow() && Bag.isAutoPickBoo);
        }
        _RefreshBoxList();
    }

    /// <summary>He fires, or is fired at. The list is wide, and would hide from him the enemy whom he fights.</summary>
    void FoldBoxList()
    {
        if (_BoxBtn.Active && _BoxScroBox.Active) Open(false);
    }

    void _OnClickBoxBtn(SceneObject button)
    {
        var opens = !_BoxCloseImg.Active;
        Open(opens);
        if (!opens) return;
        ShowCursor();
        foreach (var box in Bag._PlayerBoxUintList.ToArray()) EventCenter.fire(Events.MSG_GUIDE_KILLEDBOXBTN_CLICK, box);
    }

    void Open(bool isOpen)
    {
        _BoxCloseImg.Active = _BoxScroBox.Active = isOpen;
        _BoxOpenImg.Active = !isOpen;
        ShowBarWidth();
        Bag.SetAutoPickPlayerBoo(isOpen);
    }

    void ShowBarWidth() => bar.Rect!.Width = _BoxScroBox.Active ? _BoxBtn.Rect!.Width : ClosedBarWidth;
}
