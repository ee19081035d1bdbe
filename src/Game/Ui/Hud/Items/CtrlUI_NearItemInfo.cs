using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>The loose items within reach. Its button switches the automatic pick-up, and with it the list.</summary>
public sealed class CtrlUI_NearItemInfo() : LootList(new())
{
    /// <summary>Who only runs past could not read the hint.</summary>
    const float HintDelaySeconds = 0.5f;

    SceneObject _NearBtn = null!, _NearScroBox = null!;
    /// <summary>The button's looks while the list is shown, and hidden.</summary>
    SceneObject _AutoPickCloseImg = null!, _AutoPickOpenImg = null!;
    SceneObject wheelHint = null!;
    CScrollView<BagInfo, int, ControlNearScroItem> _NearScro = null!;
    /// <summary>The list was shown when the aiming began.</summary>
    bool m_SaveActiveType;
    /// <summary>The row that the hint is to tell of.</summary>
    uint? hinted;

    protected override SceneObject Button => _NearBtn;

    protected override SceneObject Rows => _NearScroBox;

    static BagModel Bag => BagModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        _NearBtn = Find("NearBtn");
        _AutoPickCloseImg = Find("NearBtn/CloseImg");
        _AutoPickOpenImg = Find("NearBtn/OpenImg");
        wheelHint = Find("NearBtn/CloseImg/Hint");
        _NearScroBox = Find("NearBtn/NearScroBox");
        _NearScro = new(mainUI, Find<ScrollView>("NearBtn/NearScroBox/NearScro"), 0);
    }

    public override void setRecInfo() => setRecInfo(eCustomSelectType.Pick, _NearBtn.Rect!);

    public override void onAddListener()
    {
        base.onAddListener();
        UIEventListener.Get(_NearBtn).onDown = _OnClickNearBtn;
        Listen(Events.NEAR_LIST_UPDATE, ShowNearItem);
        Listen(Events.BAG_LIST_UPDATE, ShowNearItem);
        Listen(Events.MAIN_WEAPON_INFO_UPDATE, ShowNearItem);
        Listen(Events.RESERVE_WEAPON_INFO_UPDATE, ShowNearItem);
        Listen(Events.ASSISTANT_WEAPON_INFO_UPDATE, ShowNearItem);
        Listen(Events.UpdateAimState, OnAimChanged);
        Listen(Events.MSG_AUTOPICKUP_LIST, OfferHint);
        ListenToGuide(GuideType.Pickup, () => _NearScroBox.Transform);
    }

    public void ResetNear() => _NearBtn.Active = _NearScroBox.Active = false;

    public void ShowNearItem() => Refresh(isAiming: player is { IsAim: true });

    protected override void Pick(BagInfo entry) => ControlNearScroItem.Pick(entry);

    protected override void Show() => ShowNearItem();

    protected override void Hide() => ResetNear();

    /// <summary>An open list is away while he aims.</summary>
    void OnAimChanged(bool isAiming)
    {
        if (isAiming)
        {
            m_SaveActiveType |= _AutoPickCloseImg.Active;
            ResetNear();
            return;
        }
        Refresh(isAiming: false);
        m_SaveActiveType = false;
    }

    void _OnClickNearBtn(SceneObject button)
    {
        Bag.SetAutoPickBoo(!Bag.isAutoPickBoo);
        ShowNearItem();
    }

    void Refresh(bool isAiming)
    {
        if (!checkLocalPlayerState(EStateType.Alive)) return;
        var hasLoot = Bag.CheckNearShow();
        // What he comes to after that has not slipped under the key.
        if (!hasLoot) Cursor.Follow([]);
        if (!hasLoot || Bag.CheckBoxShow() || isAiming)
        {
            ResetNear();
            return;
        }
        var showsList = Bag.isAutoPickBoo || m_SaveActiveType;
        _NearBtn.Active = true;
        _AutoPickCloseImg.Active = _NearScroBox.Active = showsList;
        _AutoPickOpenImg.Active = !showsList;
        if (!showsList) return;
        // A copy: the model refills its list while the rows still scroll.
        _NearScro.dataSource = [.. Bag._NearInfoList];
        Cursor.Follow(_NearScro.dataSource);
        ShowCursor();
    }

    /// <summary>It tells of the key, so it comes while that stands on a row that he does not get by himself.</summary>
    void OfferHint(List<Item> wanted)
    {
        if (OfferedRows == 0 || Cursor.Entry is not { } entry || entry.netID == hinted || wanted.Exists(item => item.NetId == entry.netID)) return;
        hinted = entry.netID;
        After(HintDelaySeconds, GiveHint);
    }

    /// <summary>As soon as he stands at it.</summary>
    void GiveHint()
    {
        var isAtIt = OfferedRows > 0 && Cursor.Entry?.netID == hinted;
        if (isAtIt && player is { IsStandingStill: false })
        {
            After(HintDelaySeconds, GiveHint);
            return;
        }
        hinted = null;
        if (isAtIt) EventCenter.fire(Events.MSG_GUIDE_START_INDEX, GuideType.Pickup);
    }

    protected override void ShowCursor()
    {
        if (Cursor.Entry == null) player?.m_GuidanceManager?.Withdraw(GuideType.Pickup);
        wheelHint.Active = Cursor.HasChoice && !IsKeyTaken;
        _NearScro.RefreshAll();
        _NearScro.ShowIndex(Math.Max(0, Cursor.Index));
    }
}
