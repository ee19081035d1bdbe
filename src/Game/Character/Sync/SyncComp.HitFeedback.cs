using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Render;
using Tavrin.Settings;
using Tavrin.View;

namespace Tavrin.Character;

// What attacker, victim and their spectators are told of a hit.
public sealed partial class SyncComp
{
    const int HitAnimationLayer = 3;

    /// <summary>On a client that sees him.</summary>
    public double LastHitTime { get; private set; } = double.NegativeInfinity;

    /// <summary>Server: shows an attacker his damage number. Props and targets call it on the attacker's own component.</summary>
    public void targetDamageCallClient(CharacterNetCore? targetCore, float damage, bool crit, DamagePart canPart, bool canIsDieBoo)
    {
        if (ServerOff() || targetCore == null) return;
        if (State.CheckCurSubState(ESubStateType.Invincible)) damage = 0;

        // Through the attacker's own object: his client need not see the victim's.
        targetCore.SyncNetComp.TargetDamageHandler(targetCore.PlayedBy, targetCore.Identity, Identity, damage, crit, canPart, canIsDieBoo);
        targetCore.SyncNetComp.ForeachAllWatchSelfPlayer(
            (damage, crit, canPart, canIsDieBoo),
            static (soul, hit) => soul.SyncTakeDamageMsg(hit.damage, hit.crit, hit.canPart, hit.canIsDieBoo));
    }

    /// <summary>Server: lets a victim feel how much a hit took, and from the direction of its causer; 0 is nobody.</summary>
    public void CallClientPlayBeDamageInfo(CharacterNetCore targetCore, uint causerId, int damage)
    {
        TargetHitHandler(targetCore.SimulatedBy, causerId, damage);
        targetCore.SyncNetComp.ForeachAllWatchSelfPlayer((causerId, damage), static (soul, hit) => soul.SyncBeHitInfoMsg(hit.causerId, hit.damage));
    }

    /// <summary>Server: breaks off whatever he is doing, or is being done to him.</summary>
    public void ShutDownCurState()
    {
        Target_ShutDownCurrent(Core.SimulatedBy);
        if (IsAlive && !State.CheckCurSubState(ESubStateType.Normal)) EndAction();
        else if (IsDown && !State.CheckCurSubState(ESubStateType.Weak)) Weak();
    }

    [TargetCall]
    void OnTargetDamageHandler(NetworkIdentity? attacker, NetworkIdentity? victim, float damage, bool crit, DamagePart canPart, bool canIsDieBoo)
    {
        if (attacker is { IsLocalPlayer: true }) BattleHelper.ShowTakeDamageInfo(damage, crit, canPart, canIsDieBoo);
    }

    [TargetCall]
    void OnTargetHitHandler(uint causerId, int damage)
    {
        if (causerId != 0)
        {
            if (!Core.Actor.Over && !IsDown) Core.Actor.PlayAnimation("Hit", HitAnimationLayer);
            if (CharacterManager.GetCharacterClient(causerId) is { } causer) Core.Actor.OnHit(causer.Transform.Position);
        }
        if (IsLocalPlayer) BattleHelper.ShowHitDamageInfo(causerId, damage);
    }

    [ClientCall]
    void OnRpc_OnHit(Vector3 hitPos, uint canNetID, BattleDamageType damageType)
    {
        LastHitTime = Time.Now;
        var strikesBody = damageType is BattleDamageType.MeleeDamage or BattleDamageType.GunDamage or BattleDamageType.TrueDamage;
        if (strikesBody && !Core.EffectComp.CoverSights) BattleResManager.PlayEffectHitFx(hitPos, Quaternion.Identity);
        if (damageType == BattleDamageType.MeleeDamage) Core.Actor.PlaySound(AudioConst.MeleeHit);
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, canNetID, AudioTriggerType.BE_HIT);
    }

    [TargetCall]
    void OnTarget_OilDrumBomb(Vector3 pos)
    {
        Core.Actor.AddExplosionForce(pos, GameSettings.Instance.BattleSetting.OilDrumRadius);
        ShakeCamera(ShakeType.CameraBoom);
    }

    [TargetCall]
    void OnTargetBeBoomAudioChange() => Core.Actor.m_AudioMono?.StarBeBoomAudioChange();

    [TargetCall]
    void OnTarget_ShutDownCurrent()
    {
        if (Core.Actor.AgentState == AgentActionFactory.AgentState.Hold) Core.Actor.m_WeaponsManger?.StopThrowGrenade();
    }

    [ClientCall]
    void OnRpc_PoisonHitDamage()
    {
        EventCenter.targetFire(this, Events.ON_POISON_DAMAGE);
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, NetId, AudioTriggerType.IN_LINE);
    }

    [ClientCall]
    void OnRpc_TestLog(string? canStr)
    {
        if (AppConst.DebugModelBoo) Log.log("测试LOG：" + canStr);
    }

    void ShakeCamera(ShakeType shake)
    {
        if (Data.IsRealPlayer && Core.Actor.playerController.IsAlive()) Core.Actor.playerController.m_FpCamera?.SceneObject.Shake(shake);
    }
}
