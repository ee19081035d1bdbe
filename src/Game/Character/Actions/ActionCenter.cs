using Tavrin.App;
using Tavrin.Settings;
using static Tavrin.Character.AgentActionFactory;

namespace Tavrin.Character;

/// <summary>Ends the local player's timed action when he does something that must interrupt it.</summary>
public sealed class ActionCenter(CharacterActor actor)
{
    public const int NotNowText = 298;

    readonly Subscriptions listeners = new();

    /// <summary>The energy sword that the player would draw.</summary>
    public uint CurrentItemNetId { get; private set; }

    /// <summary>He has broken his action off. The server may have finished it before it hears of that.</summary>
    public bool HasBrokenOff { get; private set; }

    public void SetCurrentNetId(uint netId) => CurrentItemNetId = netId;

    public void AddListener()
    {
        if (!actor.IsLocalPlayer || !actor.IsRealPlayer || !listeners.IsEmpty) return;
        listeners.Add(() => actor.OnMoved += OnPersonMoved, () => actor.OnMoved -= OnPersonMoved);
        listeners.Add(() => actor.OnJumpStart += OnPersonJump, () => actor.OnJumpStart -= OnPersonJump);
        listeners.Add(Events.HUD_TIME_TWEEN_ON_CLICK_CANCEL, ShutDownCurrent);
        listeners.Add(Events.MSG_ACTION_CHANGE_POSE, OnStateChangeHandler);
        listeners.Add(Events.MSG_ACTION_DRAW, OnDrawHandler);
        listeners.Add(Events.MSG_MOTION_SHOW, OnDisplayHandler);
        listeners.Add(actor, Events.ACTION_STOP_FIRE, OnStopFireHandler);
    }

    public void RemoveListener() => listeners.Clear();

    /// <summary>Cancels the action that runs, if it is one that can be cancelled.</summary>
    public void ShutDownCurrent()
    {
        if (actor.AgentState == AgentState.Hold) actor.m_WeaponsManger?.StopThrowGrenade();
        else if (actor.AgentState is not (AgentState.Idle or AgentState.Attack or AgentState.Burst or AgentState.Repelled))
        {
            HasBrokenOff = true;
            actor.Core.SyncNetComp.Cmd_CancelAction(actor.AgentState);
        }
    }

    public void OnActionBegun() => HasBrokenOff = false;

    void OnPersonJump()
    {
        if (actor.AgentState is AgentState.UseItem or AgentState.Draw or AgentState.Rescue or AgentState.Display) ShutDownCurrent();
    }

    void OnPersonMoved()
    {
        if (actor.AgentState is AgentState.Display or AgentState.Draw) ShutDownCurrent();
    }

    void OnStateChangeHandler(eActorState pose)
    {
        if (pose is not (eActorState.Squat or eActorState.Prone)) return;
        if (actor.AgentState is AgentState.Draw or AgentState.Rescue or AgentState.Display) ShutDownCurrent();
    }

    void OnDrawHandler()
    {
        if (actor.AgentState is AgentState.Draw or AgentState.Repelled) return;
        actor.playerController?.PauseAim();
        ShutDownCurrent();
        actor.Core.SyncNetComp.Cmd_DrawEnergySword(CurrentItemNetId, GameSettings.Instance.BattleSetting.PullOutSword);
    }

    void OnDisplayHandler(int displayId)
    {
        var isOnFeet = actor.PoseState is not (eActorState.Prone or eActorState.Swimming or eActorState.Weak)
            && !actor.IsJumping && !actor.Core.StateComp.CheckCurState(EStateType.ParachutingState);
        if (!isOnFeet || !actor.IsStandingStill || actor.IsAim || actor.AgentState == AgentState.Repelled)
        {
            actor.ShowRefusal(NotNowText);
            return;
        }
        if (actor.PoseState == eActorState.Squat) actor.ChangePoseState(eActorState.Stand);
        actor.Core.SyncNetComp.Cmd_DisplayAction(displayId);
    }

    void OnStopFireHandler()
    {
        if (actor.m_WeaponsManger?.GetActiveWeapon()?.IsChargeWeapon() == true) EventCenter.targetFire(actor, Events.ACTION_CHARGE, false);
    }
}
