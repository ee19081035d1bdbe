using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Plays a show-off action. The simulating client tells the server when it is through.</summary>
public sealed class ClientSubStateDisplay : ClientSubStateBase
{
    const float HolsterSeconds = 0.3f;

    /// <summary>The row of <c>Expression_Action</c> to play.</summary>
    public int DisplayId;

    Routine? delay;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        Actor.BeginAction(AgentActionFactory.AgentState.Display);
        delay = Do(Play, isDelayed: Weapons is { CurWeaponType: not CurWeaponType.Riot }, HolsterSeconds);
        if (Actor.IsLocal) Weapons?.GetOffCurWeapon_Req();
    }

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        base.onExitState(newState, SubStateIsSuccess);
        delay?.Stop();
        if (Actor.avatar.IsAlive()) Actor.avatar.Stop();
        if (Actor.IsLocal) Weapons?.GetOnCurWeapon_Req();
    }

    /// <summary>Begins anew, with the action that <see cref="DisplayId"/> names now.</summary>
    public void RefreshDisplayAction()
    {
        Log.log("炫耀动作刷新!");
        delay?.Stop();
        Play();
    }

    void Play()
    {
        if (Actor.avatar.IsAlive()) Actor.avatar.Play(DisplayId, OnPlayed, canIsUI: false, isLoop: false);
    }

    void OnPlayed()
    {
        if (!Actor.IsAlive() || !Actor.IsLocal) return;
        Log.log("动画播放完成回调执行!");
        charCore.SyncNetComp.Cmd_FinishAction(ESubStateType.Display);
    }
}
