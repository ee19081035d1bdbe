using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Items;

namespace Tavrin.Ui;

/// <summary>Two buttons for one tap each: the chosen throwable or melee weapon, and the medicine that suits the player's health.</summary>
public sealed class CtrlUI_QuickItemBox : CtrlUI_Base
{
    const int HealthyEnoughText = 301, ChoiceSound = 31;

    QuickBox<GrenadeSelectScroItem> grenades = null!;
    QuickBox<ControlSelectScroItem> consumables = null!;
    SceneObject _GrenadeHight = null!;
    /// <summary>The recommendation that was applied last, and how many medicines could be taken then.</summary>
    (List<string> Recommended, int Usable)? applied;
    bool isShowCtrlBtnTemp = true;

    /// <summary>The chosen throwable, or the melee weapon, is in hand.</summary>
    public bool IsThrowableInHand => _GrenadeHight.ActiveInScene;

    static BagModel Bag => BagModel.Instance;

    public override void onCreate()
    {
        base.onCreate();
        grenades = new(this, Find("RecGrenade/GrenadeBox"), "GrenadeScro");
        consumables = new(this, Find("RecConsume/ConsumeBox"), "ConsumeScro");
        _GrenadeHight = grenades.UseButton.Node("Hight");
    }

    public override void onStart()
    {
        base.onStart();
        RefreshBoth();
    }

    public override void setRecInfo()
    {
        setRecInfo(eCustomSelectType.Cast, Find("RecGrenade").Rect!);
        setRecInfo(eCustomSelectType.Medicine, Find("RecConsume").Rect!);
    }

    public override void onLocalPlayerCreated() => updateUIForStateChange();

    public override void onLocalPlayerStateChange(EStateType type, ESubStateType subType) => updateUIForStateChange();

    public override void onLocalPlayerClientStateChange(eActorState state)
    {
        if (checkLocalPlayerState(EStateType.Died)) return;
        if (state.BindsHands()) grenades.Box.Active = consumables.Box.Active = false;
        else RefreshBoth();
    }

    public override void hideViewCompOnPlayerDied() => ShowBoxes(false);

    public override void ShowViewCompOnPlayerReborn() => ShowBoxes(true);

    public override void onAddListener()
    {
        base.onAddListener();
        UIEventListener.Get(grenades.UseButton).onDown = _OnClickGrenadeUseBtn;
        UIEventListener.Get(consumables.UseButton).onDown = _OnClickConsumeUseBtn;
        Listen(Events.BAG_GRENADE_LIST_UPDATE, RefreshSelectInfo);
        Listen(Events.MSG_ACTIVE_GRENADE, _ShowGrenadHightEvent);
        Listen(Events.BAG_CONSUME_LIST_UPDATE, _RefreshConsumeScroll);
        Listen(Events.BAG_CONSUME_LIST_UPDATE, _RefreshSelectConsumeForListUpdate);
        Listen(Events.CLIENT_HP_CHANGE_EVENT, (_, ratio) => _RefreshSelectConsume(ratio));
        Listen(Events.SWITCH_CONSUME_USE, isOn => consumables.Box.Transform.LocalScale = isOn ? Vector3.One : Vector3.Zero);
        ListenToGuide(GuideType.UseItem, () => consumables.UseButton.Transform);
    }

    /// <summary>Offers what is in hand, else what was chosen, else the first throwable.</summary>
    public void RefreshSelectInfo()
    {
        var entries = Bag.GetBagGrenadeInfoList();
        grenades.Box.Active = entries.Count > 0 && player is { } actor && !actor.PoseState.BindsHands();
        if (entries.Count == 0 || player?.m_WeaponsManger is not { } weapons) return;
        var heldId = weapons.GetActiveWeapon() is { weaponType: WeaponType.Melee } melee ? melee.NetId : weapons.ActiveGrenade?.NetId;
        var inHand = entries.Find(entry => entry.netID == heldId);
        SelectGrenadeItem(inHand ?? grenades.FindSelected(entries) ?? entries[0]);
        if (inHand != null) ShowGrenadeHight(true);
    }

    public void ShowGrenadeHight(bool show) => _GrenadeHight.Active = show;

    public void SelectGrenadeItem(BagInfo info) => grenades.Select(info, GrenadeSelectScroItem.CountOf(info), Bag.GetBagGrenadeInfoList());

    public void SelectConsumeItem(BagInfo? info) => consumables.Select(info, $"{info?.itemNum}", Bag._BagConsumeList);

    /// <summary>The player picks a throwable from the list, and takes it in hand.</summary>
    public void ChooseGrenade(BagInfo entry)
    {
        Log.log("HUD界面，选择投掷物：" + entry.netID);
        SelectGrenadeItem(entry);
        EventCenter.fire(Events.BAG_SELECT_GRENADE, entry.netID);
        HudFeedback.PlaySound(ChoiceSound);
    }

    /// <summary>The player picks a medicine from the list, without using it.</summary>
    public void ChooseConsume(BagInfo entry)
    {
        Log.log("HUD界面，选择物品：" + entry.netID);
        SelectConsumeItem(entry);
        HudFeedback.PlaySound(ChoiceSound);
    }

    /// <returns>Whether he has another one.</returns>
    public bool ChooseNextGrenade()
    {
        // It may still offer one that he was refused.
        RefreshSelectInfo();
        // To choose what is in hand puts it away.
        if (grenades.FindNext(Bag.GetBagGrenadeInfoList()) is not { } next) return false;
        ChooseGrenade(next);
        return true;
    }

    public void ChooseNextConsume()
    {
        if (consumables.FindNext(Bag._BagConsumeList) is { } next) ChooseConsume(next);
    }

    /// <summary>What a dead player had is listed for a while yet, so the boxes themselves would come back.</summary>
    void ShowBoxes(bool areShown) => Find("RecGrenade").Active = Find("RecConsume").Active = areShown;

    void RefreshBoth()
    {
        _RefreshConsumeScroll();
        RefreshSelectInfo();
    }

    void updateUIForStateChange()
    {
        var notParachuting = !checkLocalPlayerState(EStateType.ParachutingState);
        if (player == null || notParachuting == isShowCtrlBtnTemp) return;
        isShowCtrlBtnTemp = notParachuting;
        RefreshBoth();
    }

    void _ShowGrenadHightEvent(bool isInHand)
    {
        if (isInHand) RefreshSelectInfo();
        else ShowGrenadeHight(false);
    }

    void _OnClickGrenadeUseBtn(SceneObject button)
    {
        if (!Waits(EBinding.Throwable) && grenades.Selected is { itemID: not 0 } entry) EventCenter.fire(Events.BAG_SELECT_GRENADE, entry.netID);
    }

    void _OnClickConsumeUseBtn(SceneObject button)
    {
        if (Waits(EBinding.Medicine) || consumables.Selected is not { itemID: not 0 } entry) return;
        if (!Bag.CheckCureInfoUseBoo(entry))
        {
            player?.ShowRefusal(HealthyEnoughText);
            return;
        }
        // What he has clicked for before has not come, and would follow once he breaks this off.
        Panel<CtrlUI_PlayerControl>().ForgetPress();
        Log.log("点击使用药物，触发事件，使用药物的netid为：" + entry.netID);
        EventCenter.fire(Events.BAG_USE_ITEM, entry.netID, entry.itemID);
    }

    void _RefreshConsumeScroll()
    {
        var entries = Bag._BagConsumeList;
        consumables.Box.Active = entries.Count > 0 && player?.PoseState.BindsHands() != true;
        SelectConsumeItem(consumables.FindSelected(entries) ?? entries.FirstOrDefault());
    }

    void _RefreshSelectConsumeForListUpdate()
    {
        if (player?.Core.CharDataOwner is not { } data) return;
        applied = null;
        _RefreshSelectConsume((float)data.currentHealth / data.maxHealth);
    }

    /// <summary>The player's own choice lasts until his health enters another band or makes another medicine useless, or the bag changes.</summary>
    void _RefreshSelectConsume(float healthRatio)
    {
        var recommended = ConfigsHelper.Instance.GetDrugRecommendationByValue(healthRatio);
        var now = (recommended, Bag._BagConsumeList.Count(Bag.CheckCureInfoUseBoo));
        if (now == applied) return;
        applied = now;
        SelectConsumeItem(Bag._BagConsumeList.MinBy(entry => (!Bag.CheckCureInfoUseBoo(entry), recommended.IndexOf($"{entry.itemID}") is >= 0 and var place ? place : int.MaxValue)));
    }
}
