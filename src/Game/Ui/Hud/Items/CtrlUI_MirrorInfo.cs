/*
 * Shows the scope of the weapon in hand on a button, and lists the scopes that can replace it.
 * Choose sends the wish as an event and notes the gun, the scope and a deadline, because the
 * weapon's data changes only later. Until then IsChanging is true, and ChooseNext just remembers
 * where the wheel was turned to; onUpdate carries that out once the change has come or the
 * deadline has passed. A change in the bag's scopes refreshes the list, the button and its text.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Settings;

namespace Tavrin.Ui;

/// <summary>The scope switcher: tells the magnification of the weapon in hand, and lists the scopes that would fit it.</summary>
public sealed class CtrlUI_MirrorInfo : CtrlUI_Base
{
    const int IronsText = 346, IronSightText = 347;
    /// <summary>
    /// After this time an unanswered wish no longer holds up the next one.
    /// </summary>
    const float AnswerSeconds = 0.5f;

    SceneObject _MirrorBtn = null!, _MirrorCloseImg = null!, _MirrorScroObj = null!;
    Text _MirrorTxt = null!;
    CScrollView<BagInfo, int, ControlMirrorScroItem> _MirrorScro = null!;

    /// <summary>Where he has turned the wheel to while the server was still changing the scope.</summary>
    int? turnedTo;
    /// <summary>The scope that it was last asked for, and the gun that is to have it.</summary>
    int asked;
    /// <summary>
    /// By net id, so that a second gun of the same kind is not mistaken for it.
    /// </summary>
    uint changedGun;
    double answerIsDueBy;

    static BagModel Bag => BagModel.Instance;

    static bool IsWanted => GameSettings.Instance.SwitchSetting.MirrorSelectOpenBoo;

    public static BagMirrorType PlaceOf(BagInfo scope) => (BagMirrorType)Bag.CheckIsActiveWeaponMirror(scope.netID);

    public override void onCreate()
    {
        base.onCreate();
        _MirrorBtn = Find("MirrorBtn");
        _MirrorCloseImg = Find("MirrorBtn/CloseImg");
        _MirrorTxt = Find<Text>("MirrorBtn/Text");
        _MirrorScroObj = Find("MirrorBtn/MirrorScro");
        _MirrorScro = new(mainUI, Find<ScrollView>("MirrorBtn/MirrorScro"), 0);
    }

    public override void onStart()
    {
        base.onStart();
        ResetMirrorSelect();
    }

    public override void hideViewCompOnPlayerDied() => ResetMirrorSelect();

    public override void setRecInfo() => setRecInfo(eCustomSelectType.MirrorSelect, _MirrorBtn.Rect!);

    public override void onAddListener()
    {
        base.onAddListener();
        UIEventListener.Get(_MirrorBtn).onDown = _OnClickMirrorBtn;
        Listen(Events.BAG_MIRROR_LIST_UPDATE, OnRefreshMirrorScro);
        Listen(Events.LANGUAGE_CHANGE, OnRefreshMirrorScro);
    }

    /// <summary>
    /// Carries out a remembered turn of the wheel, once, as soon as no change is under way.
    /// </summary>
    public override void onUpdate()
    {
        if (turnedTo is not { } id) return;
        var weapon = Bag.GetActiveWeaponInfo();
        if (weapon != null && IsChanging(weapon)) return;
        turnedTo = null;
        // The turn is dropped if he now holds another gun or none, if the gun already has that
        // scope, or if the scope has left the list.
        if (weapon?.weaponNetID == changedGun && id != weapon.mirrorID && _MirrorScro.dataSource.Find(scope => scope.itemID == id) is { } wanted) Choose(wanted);
    }

    /// <summary>
    /// A fitted scope is enough to show the button; otherwise there must be one to choose.
    /// </summary>
    public override void onLocalPlayerClientStateChange(eActorState state)
    {
        var weapon = checkLocalPlayerState(EStateType.Alive) && !state.BindsHands() ? Bag.GetActiveWeaponInfo() : null;
        updateMirrorBtn(IsWanted && weapon != null && (weapon.mirrorID != 0 || HasChoice(weapon)));
    }

    /// <summary>
    /// Closes the list rather than hiding the button for good: the refresh finds the list closed,
    /// and shows the button again with its text if there is a choice.
    /// </summary>
    public void ResetMirrorSelect()
    {
        HideAll();
        OnRefreshMirrorScro();
    }

    public void OnRefreshMirrorScro()
    {
        var weapon = Bag.GetActiveWeaponInfo();
        _MirrorScro.dataSource = weapon == null ? [] : Bag.GetBagMirrorInfoList().FindAll(scope => Bag.CheckSlotUseBooById(scope.itemID, weapon));
        // As high as all its rows together.
        _MirrorScroObj.Rect!.Height = _MirrorScro.GetDataCount * ControlConst.CONSUME_HEIGHT;
        _MirrorScro.RefreshSize();
        _MirrorScro.RefreshAll();
        // HasChoice counts the rows of the list, so the data source must be set before this.
        if (weapon == null || !HasChoice(weapon)) HideAll();
        else if (_MirrorScroObj.Active) _MirrorTxt.Value = "";
        else
        {
            updateMirrorBtn(IsWanted);
            _MirrorTxt.Value = weapon.mirrorID == 0 ? LanguageUtil.GetDescTextByKey(IronSightText) : MagnificationOf(weapon.mirrorID);
        }
    }

    /// <summary>Fits a scope to the weapon in hand, or takes the fitted one off. Parts do not change while one aims, so the aim pauses.</summary>
    public void Choose(BagInfo scope)
    {
        Log.log("HUD界面，选择倍镜：" + scope.itemName);
        player?.playerController?.PauseAim();
        if (Bag.GetActiveWeaponInfo() is not { } weapon) return;
        var place = PlaceOf(scope);
        (changedGun, asked, answerIsDueBy) = (weapon.weaponNetID, place == BagMirrorType.ACTIVE_WEAPON ? 0 : scope.itemID, Time.Now + AnswerSeconds);
        ResetMirrorSelect();
        // The last argument is the slot that the scope comes from: none for the bag, otherwise
        // that of the other weapon.
        if (place == BagMirrorType.ACTIVE_WEAPON) EventCenter.fire(Events.BAG_DIS_TAKE_ITEM, scope.EqpItemType, scope.netID);
        else EventCenter.fire(Events.BAG_TAKE_ITEM, weapon.EqpItemType, scope.netID, scope.itemID, place == BagMirrorType.BAG ? CharEqpItemType.None : scope.EqpItemType);
    }

    /// <summary>Fits the scope with the next item id, upwards for a positive step, round the ends.</summary>
    public void ChooseNext(int step)
    {
        if (!KeyPointer.CanPress(_MirrorBtn) || Bag.GetActiveWeaponInfo() is not { } weapon) return;
        // Counts from the scope that he is heading for, not the one still fitted, so quick turns
        // add up.
        var last = turnedTo ?? (IsChanging(weapon) ? asked : weapon.mirrorID);
        // Multiplying by the step turns the order round for a negative one. With the ids 10, 20
        // and 30, a step of 1 from 20 gives 30, and from 30 finds nothing higher and takes the
        // first, 10. A step of -1 from 10 gives 30.
        var others = _MirrorScro.dataSource.Where(scope => scope.itemID != last).OrderBy(scope => scope.itemID * step).ToList();
        if ((others.Find(scope => scope.itemID * step > last * step) ?? others.FirstOrDefault()) is not { } next) return;
        // A further turn replaces the one remembered.
        if (IsChanging(weapon)) turnedTo = next.itemID;
        else Choose(next);
    }

    /// <summary>
    /// At least x1, also for a scope without a row. The invariant culture keeps the decimal point
    /// in every language.
    /// </summary>
    static string MagnificationOf(int scopeId) =>
        string.Create(CultureInfo.InvariantCulture, $"x{MathF.Max(1, Configs.Slot_Properties.GetValueOrDefault(scopeId)?.Magnification ?? 1)}");

    /// <summary>
    /// Ends when the gun has the scope asked for, when he holds another gun, or at the deadline.
    /// </summary>
    bool IsChanging(WeaponInfo weapon) => weapon.weaponNetID == changedGun && weapon.mirrorID != asked && Time.Now < answerIsDueBy;

    /// <summary>
    /// A gun with a scope needs only a list that is not empty; one without must also be able to
    /// take a scope.
    /// </summary>
    bool HasChoice(WeaponInfo weapon) => _MirrorScro.GetDataCount > 0 && (weapon.mirrorID != 0 || Bag.CheckMirrorShow(weapon.weaponID));

    /// <summary>
    /// Hiding always works, but the button is shown only to the local player, not for one whom he
    /// watches.
    /// </summary>
    void updateMirrorBtn(bool show)
    {
        if (!show || player is { IsLocalPlayer: true }) _MirrorBtn.Active = show;
    }

    void HideAll()
    {
        _MirrorBtn.Active = _MirrorScroObj.Active = _MirrorCloseImg.Active = false;
        _MirrorTxt.Value = "";
    }

    /// <summary>
    /// Opening clears the text. Closing tells the scope's name, translated if it has a key, or the
    /// irons' text if no scope is known.
    /// </summary>
    void _OnClickMirrorBtn(SceneObject button)
    {
        var opens = !_MirrorScroObj.Active;
        _MirrorScroObj.Active = _MirrorCloseImg.Active = opens;
        if (opens) _MirrorTxt.Value = "";
        else if (!Configs.Slot_Properties.TryGetValue(Bag.GetActiveWeaponInfo()?.mirrorID ?? 0, out var scope))
            _MirrorTxt.Value = LanguageUtil.GetDescTextByKey(IronsText);
        else _MirrorTxt.Value = scope.NameKey != 0 ? LanguageUtil.GetLanguageByKey(scope.NameKey) : scope.Name;
    }
}
