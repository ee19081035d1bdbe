using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>A player's jump from the airship.</summary>
public sealed partial class ParachutingPlayerInteraction : CharacterNetCompoentBase
{
    /// <summary>He is on board, and the airship has come to where one may jump.</summary>
    [Synced(nameof(OnCanJump))] public partial bool IsCanJump { get; set; }

    TeamSurvivalModel? Team => Core.teamModel as TeamSurvivalModel;

    /// <summary>Server: lets him fall from the airship, whether he may or not.</summary>
    public void Jump()
    {
        if (ServerOff() || BattleHelper.GetNetManager<ParachutingManager>() is not { } manager) return;
        var wasOnBoard = manager.CheckJump(Core);
        Team?.OnMemberJump(NetId);
        if (!wasOnBoard) return;
        IsCanJump = false;
        // One who has gone down or died on board falls as he is.
        if (Core.StateComp.CheckCurState(EStateType.ParachutingState)) Core.StateComp.ChangeCharState(EStateType.ParachutingState, ESubStateType.AirshipJump);
        else Core.GetNetComponent<AirshipInteraction>()?.StartFly();
    }

    /// <summary>Server: from now on he may jump, or no longer. Those who would jump with him do not wait for one whose line is lost.</summary>
    public void LetJump(bool canJump)
    {
        IsCanJump = canJump;
        if (canJump && Core.CharData is { IsRealPlayer: true, isOffline: true }) Team?.OnMemberAwayAtJump(NetId);
    }

    public void SwitchPlayerController(bool playerCtrl)
    {
        if (IsLocalPlayer) Core.Actor.Controller?.Enabled = playerCtrl;
    }

    public void SwitchPlayerCamera(bool enable)
    {
        if (!IsLocalPlayer) return;
        foreach (var camera in SceneObject.GetAllInChildren<Camera>(hidden: true)) camera.Enabled = enable;
    }

    public override void onServerPlayerDisconnect()
    {
        if (IsCanJump) Team?.OnMemberAwayAtJump(NetId);
    }

    public override void onServerPlayerDied() => Team?.OnMemberDied(NetId);

    public override void onClientAddListenerLocal() => EventCenter.register(Events.JUMP_PARADROP, CmdJump);

    public override void onClientRemoveListenerLocal() => EventCenter.unRegister(Events.JUMP_PARADROP, CmdJump);

    public override void onClientCreateOver() => OnCanJump(false, IsCanJump);

    void OnCanJump(bool old, bool now)
    {
        if (!IsLocalPlayer) return;
        if (now) EventCenter.fire(Events.CAN_JUMP_PARACHUTING);
        else EventCenter.fire(Events.SWITCH_JUMP_PARACHUTING_CTRL, false);
    }

    [Command]
    void OnCmdJump()
    {
        if (IsCanJump) Jump();
    }
}
