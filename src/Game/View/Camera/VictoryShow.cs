using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Home;

namespace Tavrin.View;

/// <summary>The winner's moment, on his control rig: the camera turns round to his face, he dances, and fireworks fly behind him.</summary>
public sealed class VictoryShow : Component
{
    const int DanceId = 80101002;
    const float TurnSeconds = 1.4f, HalfTurn = 180;
    /// <summary>Before his face, and a little below it, so that the sky is behind him.</summary>
    const float FaceMetres = 3.4f, FaceLift = -0.15f, FacePitch = -8;
    /// <summary>From above the water, which would hide a swimmer's head from a camera below it.</summary>
    const float SwimmersLift = 0.3f, SwimmersPitch = 10;
    const float FireworksMetres = 16, FireworksDepth = 2;
    /// <summary>His cry of victory takes so long, and the dance brings a shout of its own.</summary>
    const float CrySeconds = 1;
    /// <summary>The server's answer starts the dance, and each further request would start it anew, with another shout.</summary>
    const float AnswerSeconds = 1;

    readonly PooledEffect fireworks = new(HomeDesign.fireEffectPath);
    CharacterActor winner = null!;
    int? soundId;
    double nextRequest;

    public void Begin(CharacterActor actor, CameraController camera)
    {
        winner = actor;
        nextRequest = Time.Now + CrySeconds;
        actor.LeaveAim();
        actor.ResetSpeed();
        actor.ActionCenter?.ShutDownCurrent();
        EventCenter.fire(Events.SWITCH_FREEZE_VIEW, true);
        if (actor.PoseState == eActorState.Swimming) TurnToFace(camera, SwimmersLift, SwimmersPitch);
        else TurnToFace(camera, FaceLift, FacePitch);
        var sky = actor.Transform.Position - actor.Transform.Forward * FireworksMetres - Vector3.UnitY * FireworksDepth;
        fireworks.Load(effect => effect.Transform.SetPositionAndRotation(sky, actor.Transform.Rotation));
        soundId = AudioMgr.instance?.PlayAudio(HomeDesign.FireworksSound);
    }

    protected override void OnFrame()
    {
        // He may have been on his way down when he won.
        if (winner.PoseState is eActorState.Squat or eActorState.Prone) winner.ChangePoseState(eActorState.Stand);
        var mayDance = winner is { AgentState: AgentActionFactory.AgentState.Idle, PoseState: eActorState.Stand, IsGrounded: true, IsStandingStill: true, IsAim: false };
        if (!mayDance || Time.Now < nextRequest) return;
        nextRequest = Time.Now + AnswerSeconds;
        EventCenter.fire(Events.MSG_MOTION_SHOW, DanceId);
    }

    protected override void OnDestroyed()
    {
        fireworks.Remove();
        if (soundId is { } id && AudioMgr.instance.IsAlive()) AudioMgr.instance.StopAudio(id);
    }

    void TurnToFace(CameraController camera, float faceLift, float facePitch)
    {
        var (behind, right, up) = (camera.distFromOrigin, camera.rightOffsetAmmount, camera.upOffsetAmmount);
        var (pitch, yaw) = (facePitch - camera.m_CurPitch - camera.freeViewPitch, HalfTurn - Maths.DeltaAngle(0, camera.freeViewYaw));
        var done = 0f;
        Tweens.Value(0, 1, TurnSeconds, share =>
        {
            camera.DoFreeView(pitch * (share - done), yaw * (share - done));
            done = share;
            camera.distFromOrigin = float.Lerp(behind, FaceMetres, share);
            camera.rightOffsetAmmount = float.Lerp(right, 0, share);
            camera.upOffsetAmmount = float.Lerp(up, faceLift, share);
        }, camera).SetEase(EEase.InOutSine);
    }
}
