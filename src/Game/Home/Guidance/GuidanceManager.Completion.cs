using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Home;

// What the player must do for each hint to go, and which hint follows it.
public sealed partial class GuidanceManager
{
    readonly Dictionary<GuideType, Subscriptions> completions = [];

    /// <summary>Listens for what completes a hint. Those that end by their time or by a look have no listener.</summary>
    public void AddOneListener(GuideType type)
    {
        RemoveOneListener(type);
        var completion = completions[type] = new();
        switch (type)
        {
            case GuideType.Move: completion.Add(() => target.OnMoved += OnMoveHandler, () => target.OnMoved -= OnMoveHandler); break;
            case GuideType.Rotate: completion.Add(Events.MSG_GUIDE_ROTATE, OnRotateHandler); break;
            case GuideType.Parachuting: completion.Add(Events.ON_LOCAL_AIRSHIP_JUMP, OnParachutingHandler); break;
            case GuideType.ParachutingOp: completion.Add(Events.SWITCH_OPEN_PARACHUTING_CTRL, OnParachutingOpHandler); break;
            case GuideType.AirshipAllow: completion.Add(Events.SWITCH_CTRL_VIEW, OnAirshipSlowHandler); break;
            case GuideType.Fire: completion.Add(Events.MSG_GUIDE_FIRE, OnFireHandler); break;
            case GuideType.KilledBox: completion.Add(Events.MSG_GUIDE_KILLEDBOXBTN_SHOW, OnKilledBoxHandler); break;
            case GuideType.PickupBox: completion.Add(Events.MSG_GUIDE_KILLEDBOXBTN_CLICK, OnPickupBoxHandler); break;
            case GuideType.UseItem: completion.Add(Events.MSG_GUIDE_USEITEM, OnUseItemHandler); break;
            case GuideType.Rescue: completion.Add(Events.MSG_RESCUE_SHOW, OnRescueHandler); break;
            case GuideType.RescueOp: completion.Add(Events.MSG_GUIDE_RESCUE_ENTER, OnRescueOpHandler); break;
            case GuideType.Pickup: completion.Add(Events.MSG_GUIDE_PICKUP_ITEM, OnPickupHandler); break;
            case GuideType.ActiveSkill: completion.Add(Events.MSG_GUIDE_ACTIVESKILL_USE, OnActiveSkillHandler); break;
            case GuideType.EnergyCharge: completion.Add(Events.MSG_GUIDE_CHARGE_ATTACK, OnEnergyChargeHandler); break;
            case GuideType.ChangeWeapon when target.m_WeaponsManger is { } weapons:
                completion.Add(() => weapons.onSwitchedToWeapon += OnSwitchWeaponHandler, () => weapons.onSwitchedToWeapon -= OnSwitchWeaponHandler);
                break;
            case GuideType.GetOffWeapon when target.m_WeaponsManger is { } weapons:
                completion.Add(() => weapons.onGetOffWeapon += OnGetOffWeaponHandler, () => weapons.onGetOffWeapon -= OnGetOffWeaponHandler);
                break;
        }
    }

    public void RemoveOneListener(GuideType type)
    {
        if (completions.Remove(type, out var completion)) completion.Clear();
    }

    /// <summary>The next is asked for even if the first was not showing.</summary>
    void Proceed(GuideType done, GuideType next, uint netId = 0)
    {
        OnCompletedBase(done);
        OnGuideStartHandler(next, netId);
    }

    bool PointsAt(GuideType type, uint netId) => m_GuidanceDic.GetValueOrDefault(type)?.CaseNetId == netId;

    /// <summary>Whoever walks only after the hint has gone can walk all the same.</summary>
    void OnMoveHandler()
    {
        m_GuidanceDic[GuideType.Move].Remember();
        Proceed(GuideType.Move, GuideType.Rotate);
        OnGuideStartHandler(GuideType.GetOffWeapon);
    }

    void OnRotateHandler()
    {
        OnCompletedBase(GuideType.Rotate);
        m_GuidanceDic[GuideType.Rotate].Spare();
    }

    /// <summary>Who follows a mate can't steer.</summary>
    void OnParachutingHandler()
    {
        if (target.Get<ParachutingTeamInteraction>() is { IsFollowing: true }) OnCompletedBase(GuideType.Parachuting);
        else Proceed(GuideType.Parachuting, GuideType.ParachutingOp);
    }

    void OnParachutingOpHandler(bool mayOpen)
    {
        if (mayOpen) Proceed(GuideType.ParachutingOp, GuideType.AirshipAllow);
    }

    void OnAirshipSlowHandler(bool isOpen)
    {
        if (isOpen) OnCompletedBase(GuideType.AirshipAllow);
    }

    /// <summary>A blow counts, too, for whoever is told how to use his weapon.</summary>
    void OnFireHandler()
    {
        hasFired |= ActiveWeapon?.weaponPos == WeaponPos.Main;
        OnCompletedBase(GuideType.Fire);
    }

    void OnSwitchWeaponHandler(WeaponController weapon) => OnCompletedBase(GuideType.ChangeWeapon);

    void OnKilledBoxHandler(uint netId)
    {
        if (!PointsAt(GuideType.KilledBox, netId)) return;
        OnCompletedBase(GuideType.KilledBox);
        if (!BagModel.Instance.isAutoPickPlayerBoo) OnGuideStartHandler(GuideType.PickupBox, netId);
    }

    void OnPickupBoxHandler(uint netId)
    {
        if (PointsAt(GuideType.PickupBox, netId)) OnCompletedBase(GuideType.PickupBox);
    }

    void OnUseItemHandler() => OnCompletedBase(GuideType.UseItem);

    void OnGetOffWeaponHandler(WeaponController weapon) => OnCompletedBase(GuideType.GetOffWeapon);

    void OnRescueHandler(bool isInReach)
    {
        if (!isInReach) return;
        Log.log("救援事件结束！");
        Proceed(GuideType.Rescue, GuideType.RescueOp);
    }

    void OnRescueOpHandler() => OnCompletedBase(GuideType.RescueOp);

    /// <summary>He has picked something up, or nothing is near any more.</summary>
    void OnPickupHandler()
    {
        wishes.Remove(GuideType.Pickup);
        OnCompletedBase(GuideType.Pickup);
    }

    void OnOilDrumHandler() => OnCompletedBase(GuideType.OilDrum);

    void OnActiveSkillHandler() => OnCompletedBase(GuideType.ActiveSkill);

    void OnBananaTreeHandler() => OnCompletedBase(GuideType.BananaTree);

    void OnEnergyChargeHandler() => OnCompletedBase(GuideType.EnergyCharge);
}
