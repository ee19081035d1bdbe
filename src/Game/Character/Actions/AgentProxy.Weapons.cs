using System.Collections;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Skills;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

public sealed partial class AgentProxy
{
    /// <summary>How long the server may take to let a charge begin.</summary>
    const float AnswerSeconds = 1;

    /// <summary>Runs until the charge that was asked for begins.</summary>
    Routine? chargeAnswer;
    /// <summary>How long it was held, if he has let go before it began.</summary>
    float? earlyRelease;

    /// <summary>He has let go before the server's answer, and his arrow leaves, or he rushes, as soon as it is there.</summary>
    public bool HasReleaseToCome => AwaitsCharge && earlyRelease != null;

    bool AwaitsCharge => chargeAnswer is { IsDone: false };

    /// <summary>The weapon in hand, unless it is for melee.</summary>
    WeaponController? Gun => weapons.GetActiveWeapon() is { IsGun: true } gun ? gun : null;

    void ListenToWeapons()
    {
        weapons.onAddedWeapon += OnAddWeapon;
        weapons.onSwitchedToWeapon += OnSwitchWeapon;
        weapons.onRemovedWeapon += OnRemoveWeapon;
        weapons.onGetOffWeapon += OnGetoffWeapon;
        // Who is reborn may have been handed another gun while nobody listened.
        if (weapons.GetActiveWeapon() is not { } held) return;
        TakeUp(held);
        OnWeaponChanged();
    }

    void StopListeningToWeapons()
    {
        weapons.onAddedWeapon -= OnAddWeapon;
        weapons.onSwitchedToWeapon -= OnSwitchWeapon;
        weapons.onRemovedWeapon -= OnRemoveWeapon;
        weapons.onGetOffWeapon -= OnGetoffWeapon;
    }

    void OnReloadHandler()
    {
        if (actor.AgentState is AgentState.ManualReload or AgentState.Repelled || Gun is not { } gun || !Configs.Weapon.TryGetValue(gun.ConfigId, out var row)) return;
        var partsRate = weapons.m_ItemParts.ReloadRate;
        var change = Data.GetWeaponReloadTimeChange(gun.weaponType);
        var plan = ReloadPlan.For(row, gun.CurAmmo, partsRate + change);
        if (AppConst.DebugModelBoo)
            Log.log($"测试LOG：基础换弹时间：{row.ReloadTime}，配件换弹时间影响系数：{partsRate}， 其他换弹时间影响系数 = {change}， 最总换弹时间 = {plan.Seconds}");
        Commands.Cmd_Reload(plan.Seconds, plan.IsSingle, plan.Animation);
        // Whoever holds the aim button would look down his sights until the server has answered, if he has only just stopped crawling or taken out his gun.
        if (actor is { IsAim: false, AgentState: not AgentState.Reload }) actor.playerController?.PauseAim();
        if (actor.PoseState == eActorState.Prone) actor.ResetSpeed();
    }

    void OnManualReloadHandler()
    {
        if (weapons.GetActiveWeapon() != null) Commands.Cmd_ManualReload();
    }

    void OnPickupAmmoHandler(int ammoId)
    {
        if (CharacterManager.GetLocalCharacterSoul() == null && Gun is { CurAmmo: 0 } gun && gun.GetAmmoId() == ammoId) weapons.ReloadByItself();
    }

    void OnPickedReloadHandler()
    {
        if (Gun is not { CurAmmo: <= 0 } gun) return;
        // He has broken off his bandage to take it, and still reaches for the gun that he had before.
        if (actor.ChangeWeapon || EndsWithFire(actor.AgentState)) LoadAfterwards(gun);
        else weapons.ReloadByItself();
    }

    void OnActiveMeleeOrGrenade(uint netId)
    {
        if ((actor.ChangeWeapon && !weapons.IsRearming) || actor.RefuseBySkill(SkillOperationLimitConditionType.USE_WEAPON_TYPE)) return;
        actor.LeaveAim();
        actor.ActionCenter?.ShutDownCurrent();
        if (Data.GetBagData(netId) != null) weapons.SwitchGrenade_Req(netId);
        else if (weapons.GetWeaponByNetId(netId) is { weaponType: WeaponType.Melee } melee) weapons.SwitchWeapon_Req(melee.WeaponIndex);
        else Log.logError("Vesktest the itemNetId:", netId, " is NULL!");
    }

    void OnChargeState(bool isOn)
    {
        if (isOn && !PrepareCharge()) return;
        Commands.Cmd_ChargeState(isOn);
        if (!isOn || AwaitsCharge) return;
        earlyRelease = null;
        chargeAnswer = actor.StartRoutine(AwaitCharge());
    }

    IEnumerator AwaitCharge()
    {
        var giveUp = Time.Now + AnswerSeconds;
        while (actor.AgentState == AgentState.Idle && Time.Now < giveUp) yield return null;
        if (earlyRelease is { } chargeSeconds) Burst(chargeSeconds);
    }

    bool PrepareCharge()
    {
        // The bow has only just come into his hand.
        actor.LeaveGround();
        if (actor.PoseState is not (eActorState.Stand or eActorState.Squat) || actor.AgentState != AgentState.Idle) return false;
        if (weapons.GetActiveWeapon() is not { } weapon)
        {
            actor.Core.TellPlayer(Events.MSG_ACTION_EXIT_CHARGE);
            return false;
        }
        if (weapon.ConfigId == Const.EnergySwordId && actor.PoseState == eActorState.Squat) actor.ChangePoseState(eActorState.Stand);
        if (!weapon.IsBowSpecialType() || weapon.HasAmmo()) return true;
        CombatSounds.Play(WeaponBase.DryFireSound);
        return false;
    }

    void OnBurstHandler(float chargeSeconds)
    {
        if (actor.HoldsBow) Gun!.LastShotTime = Time.Now;
        // The sword may be let go in the very frame in which its charge would begin.
        if (actor.AgentState == AgentState.Idle && !AwaitsCharge && weapons.GetActiveWeapon()?.ConfigId == Const.EnergySwordId) OnChargeState(true);
        if (actor.AgentState == AgentState.Idle) earlyRelease = chargeSeconds;
        else Burst(chargeSeconds);
    }

    void Burst(float chargeSeconds)
    {
        if (actor.AgentState != AgentState.Charge || weapons.GetActiveWeapon() is not { } weapon) return;
        if (weapon.ConfigId == Const.EnergySwordId) weapons.OnEnergyBurst(chargeSeconds);
        else if (weapon.IsBowSpecialType())
        {
            weapons.OnBowBurst(chargeSeconds);
            weapon.UseAmmo();
            actor.OnAmmoFire();
            actor.Core.ItemNetComp.CallUseAmmo(weapon.NetId);
            OnPickedReloadHandler();
        }
    }

    void OnAddWeapon(WeaponController weapon)
    {
        OnSwitchWeapon(weapon);
        Data.UpdateGoods();
    }

    void OnSwitchWeapon(WeaponController weapon)
    {
        if (weapon == weapons.GetActiveWeapon())
        {
            TakeUp(weapon);
            OnPickedReloadHandler();
            actor.m_GuidanceManager?.AskForWeapon(weapon);
        }
        OnWeaponChanged();
    }

    /// <summary>From now on he shoots as this weapon does.</summary>
    void TakeUp(WeaponController weapon)
    {
        rig.m_Weapon?.SetWeaponData(weapon.ConfigId);
        rig.m_Weapon?.SwitchFireMode(weapon.CurFireType);
    }

    void OnGetoffWeapon(WeaponController weapon) => OnWeaponChanged();

    void OnRemoveWeapon(int slot) => OnWeaponChanged();

    void OnWeaponChanged()
    {
        if (!actor.IsRealPlayer) return;
        actor.Core.TellPlayer(Events.MSG_WEAPON_CHANGED, actor);
        rig.SetAutoRecoil();
    }
}
