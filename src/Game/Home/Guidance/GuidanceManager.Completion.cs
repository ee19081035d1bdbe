using Tavrin.App;
using Tavrin.Combat;

namespace Tavrin.Home;

// What the player must do for each hint to go, and which hint follows it.
public sealed partial class GuidanceManager
{
    void AddOneListener(GuideType type)
    {
        void Complete() => OnCompletedBase(type);
        void CompleteByWeapon(WeaponController weapon) => OnCompletedBase(type);

        switch (type)
        {
            case GuideType.Move: listeners.Add(() => target.OnMoved += OnMoveHandler, () => target.OnMoved -= OnMoveHandler); break;
            case GuideType.Rotate: listeners.Add(Events.MSG_GUIDE_ROTATE, Complete); break;
            case GuideType.Parachuting: listeners.Add(Events.ON_LOCAL_AIRSHIP_JUMP, OnParachutingHandler); break;
            case GuideType.ParachutingOp: listeners.Add(Events.SWITCH_OPEN_PARACHUTING_CTRL, OnParachutingOpHandler); break;
            case GuideType.AirshipAllow: listeners.Add(Events.SWITCH_CTRL_VIEW, OnAirshipSlowHandler); break;
            case GuideType.Fire: listeners.Add(Events.MSG_GUIDE_FIRE, Complete); break;
            case GuideType.KilledBox: listeners.Add(Events.MSG_GUIDE_KILLEDBOXBTN_SHOW, OnKilledBoxHandler); break;
            case GuideType.PickupBox: listeners.Add(Events.MSG_GUIDE_KILLEDBOXBTN_CLICK, OnPickupBoxHandler); break;
            case GuideType.UseItem: listeners.Add(Events.MSG_GUIDE_USEITEM, Complete); break;
            case GuideType.Rescue: listeners.Add(Events.MSG_RESCUE_SHOW, OnRescueHandler); break;
            case GuideType.RescueOp: listeners.Add(Events.MSG_GUIDE_RESCUE_ENTER, Complete); break;
            case GuideType.Pickup: listeners.Add(Events.MSG_GUIDE_PICKUP_ITEM, Complete); break;
            case GuideType.ActiveSkill: listeners.Add(Events.MSG_GUIDE_ACTIVESKILL_USE, Complete); break;
            case GuideType.EnergyCharge: listeners.Add(Events.MSG_GUIDE_CHARGE_ATTACK, Complete); break;
            case GuideType.ChangeWeapon when target.m_WeaponsManger is { } weapons:
                listeners.Add(() => weapons.onSwitchedToWeapon += CompleteByWeapon, () => weapons.onSwitchedToWeapon -= CompleteByWeapon);
                break;
            case GuideType.GetOffWeapon when target.m_WeaponsManger is { } weapons:
                listeners.Add(() => weapons.onGetOffWeapon += CompleteByWeapon, () => weapons.onGetOffWeapon -= CompleteByWeapon);
                break;
        }
    }

    /// <summary>The next is asked for even if the first was not showing.</summary>
    void Proceed(GuideType done, GuideType next, uint netId = 0)
    {
        OnCompletedBase(done);
        OnGuideStartHandler(next, netId);
    }

    bool PointsAt(GuideType type, uint netId) => m_GuidanceDic[type].CaseNetId == netId;

    void OnMoveHandler()
    {
        var holdsGun = target.m_WeaponsManger?.GetActiveWeapon()?.weaponPos == WeaponPos.Main;
        Proceed(GuideType.Move, holdsGun ? GuideType.GetOffWeapon : GuideType.Rotate);
    }

    void OnParachutingHandler() => Proceed(GuideType.Parachuting, GuideType.ParachutingOp);

    void OnParachutingOpHandler(bool mayOpen)
    {
        if (mayOpen) Proceed(GuideType.ParachutingOp, GuideType.AirshipAllow);
    }

    void OnAirshipSlowHandler(bool isOpen)
    {
        if (isOpen) OnCompletedBase(GuideType.AirshipAllow);
    }

    void OnKilledBoxHandler(uint netId)
    {
        if (PointsAt(GuideType.KilledBox, netId)) Proceed(GuideType.KilledBox, GuideType.PickupBox, netId);
    }

    void OnPickupBoxHandler(uint netId)
    {
        if (PointsAt(GuideType.PickupBox, netId)) OnCompletedBase(GuideType.PickupBox);
    }

    void OnRescueHandler(bool isInReach)
    {
        if (!isInReach) return;
        Log.log("救援事件结束！");
        Proceed(GuideType.Rescue, GuideType.RescueOp);
    }
}
