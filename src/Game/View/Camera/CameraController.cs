using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>
/// The battle's camera, on the camera node of a control rig. It pitches and rolls; turning is the actor's, on which the
/// rig hangs. A positive pitch looks down.
/// </summary>
public sealed partial class CameraController : Component
{
    const float MAX_PITCH_ANGLE_NORMAL = 80;
    const float MAX_PITCH_ANGLE_PARACHUT = 90;
    const float ProneMaxAngle = 30;
    const float SquatMaxAngle = 45;
    /// <summary>Looking around, at home too: how far up and down, and until the view is back.</summary>
    public const float FreeViewMaxAngle = 70, FreeViewReturnSeconds = 1.5f;

    const float CullMetres = 400;
    const float DamageableCullMetres = 500;
    const float TerrainCullMetres = 1000;

    const float WatchFollowRate = 15;
    const int WatchRenderFrames = 10;
    /// <summary>Degrees by which a spectator looks down on a body, and how far before it the box of what he carried may stand.</summary>
    const float BodyPitch = 30, BoxMetres = 1;

    readonly Subscriptions listeners = new();
    double recoverStartTime;
    Vector3 watchLocalPosition;
    Quaternion watchLocalRotation = Quaternion.Identity;
    Quaternion freeViewNodeRotation = Quaternion.Identity;
    bool hasWatchReport;
    bool avatarEnable = true;
    float avatarAlpha = 1;

    /// <summary>Whom the camera follows. Without one it stays as it is, and others may move it.</summary>
    public CharacterActor? m_Actor { get; set; }

    /// <summary>The camera replays what the followed player's own client reports.</summary>
    public bool isWatch { get; private set; }

    public Camera? FPCamera { get; private set; }

    /// <inheritdoc cref="FPCamera"/>
    public Camera? m_FpCamera => FPCamera;

    public Transform? CameraTrans => FPCamera?.Transform;

    public Transform? FreeViewNode => Transform.Parent;

    public float m_CurPitch { get; private set; }

    public float MaxPitchAngle { get; private set; } = MAX_PITCH_ANGLE_NORMAL;

    public float MinPitchAngle => -MaxPitchAngle;

    /// <summary>Free look is being dragged.</summary>
    public bool doFreeView { get; private set; }

    public float freeViewYaw { get; private set; }

    public float freeViewPitch { get; private set; }

    /// <summary>Follows an actor from behind.</summary>
    public void Init(CharacterActor? actor, bool isWatch)
    {
        if (actor != m_Actor) hasWatchReport = false;
        m_Actor = actor;
        this.isWatch = isWatch;
        renderIsEnabled = true;
        changeToTpp();
        if (!isWatch) LookAhead();
        if (!isWatch && actor != null && listeners.IsEmpty) listeners.Add(Events.SWITCH_CHECK_CAMERA_FOLLOW, SwitchCameraSmooth);
    }

    /// <summary>Pitches around a point, as far as the pose allows. An angle of 0 only brings the view inside the limits.</summary>
    public void PitchArround(Vector3 tgtPoint, float angle)
    {
        if (!m_Actor.IsAlive()) return;
        var current = Maths.Angle(Transform.Forward, Vector3.UnitY) - 90;
        MaxPitchAngle = PitchLimit(m_Actor);
        if ((angle > 0 && current >= MaxPitchAngle) || (angle < 0 && current <= MinPitchAngle)) return;
        angle = Math.Clamp(angle, MinPitchAngle - current, MaxPitchAngle - current);
        AddPitch(angle);
        Transform.RotateAround(tgtPoint, m_Actor.Transform.Right, angle);
    }

    /// <summary>Looks around without turning the character.</summary>
    public void FreeView(float pitch, float yaw)
    {
        freeViewPitch = Math.Clamp(freeViewPitch + pitch, -FreeViewMaxAngle - m_CurPitch, FreeViewMaxAngle - m_CurPitch);
        freeViewYaw += yaw;
    }

    /// <summary>Looks around, and stays so until <see cref="StopFreeView"/>.</summary>
    public void DoFreeView(float pitch, float yaw)
    {
        doFreeView = true;
        recoverStartTime = Time.Now;
        FreeView(pitch, yaw);
    }

    /// <summary>The view swings back.</summary>
    public void StopFreeView() => doFreeView = false;

    public void StopFreeViewDirectly()
    {
        doFreeView = false;
        freeViewPitch = freeViewYaw = 0;
        ApplyFreeView();
    }

    public bool IsFreeViewing() => freeViewPitch != 0 || freeViewYaw != 0;

    /// <summary>What the watched player's client has reported of its camera and avatar.</summary>
    public void SetWatchCameraPars(Vector3 localPosition, Quaternion localRotation, Quaternion freeViewRotation, bool renderable, float alpha)
    {
        hasWatchReport = true;
        watchLocalPosition = localPosition;
        watchLocalRotation = localRotation;
        freeViewNodeRotation = freeViewRotation;
        avatarEnable = renderable;
        avatarAlpha = alpha;
    }

    protected override void OnCreated()
    {
        FPCamera = Transform.Find("FpCamera")?.Get<Camera>();
        CameraLayerCullController.SetDefaultCullingDistance(FPCamera, CullMetres);
        CameraLayerCullController.ChangeLayerCullingDistance(FPCamera, ELayer.Damageable, DamageableCullMetres);
        CameraLayerCullController.ChangeLayerCullingDistance(FPCamera, ELayer.Terrain, TerrainCullMetres);
        CameraLayerCullController.ChangeLayerCullingDistance(FPCamera, ELayer.PoisonCircle, TerrainCullMetres);
        aimConfig = AimAssistConfig.Read();
    }

    protected override void OnDisabled() => listeners.Clear();

    protected override void OnFixedStep()
    {
        if (!isWatch && m_Actor.IsAlive() && m_Actor is { IsLocalPlayer: true, Over: false }) updateCheckAim(m_Actor);
    }

    protected override void OnLateFrame()
    {
        if (!m_Actor.IsAlive())
        {
            ClearGaze();
            return;
        }
        if (isWatch)
        {
            if (m_Actor.Died) WatchBody(m_Actor);
            else if (hasWatchReport && !m_Actor.Core.CharData.isOffline) ReplayWatchedCamera(m_Actor);
            else WatchFromBehind(m_Actor);
            return;
        }
        Rotate(m_Actor);
        FadeRoll(m_Actor);
        ApplyFreeView();
        Follow(m_Actor);
        ReturnFromFreeView();
        m_Actor.playerController?.ComputerShootDirection();
    }

    static float PitchLimit(CharacterActor actor)
    {
        if (actor.Core.StateComp.CheckCurState(EStateType.ParachutingState)) return MAX_PITCH_ANGLE_PARACHUT;
        return actor.PoseState switch
        {
            eActorState.Prone => ProneMaxAngle,
            eActorState.Squat => SquatMaxAngle,
            _ => MAX_PITCH_ANGLE_NORMAL,
        };
    }

    /// <summary>A kill-cam may have left it looking anywhere.</summary>
    void LookAhead()
    {
        m_CurPitch = 0;
        Transform.LocalRotation = Quaternion.Identity;
        StopFreeViewDirectly();
    }

    void AddPitch(float angle) => m_CurPitch = Math.Clamp(m_CurPitch + angle, MinPitchAngle, MaxPitchAngle);

    void ApplyFreeView() => FreeViewNode?.LocalRotation = Maths.Euler(freeViewPitch, freeViewYaw, 0);

    void ReturnFromFreeView()
    {
        if (doFreeView) recoverStartTime = Time.Now;
        if (doFreeView || !IsFreeViewing()) return;
        var progress = (float)(Time.Now - recoverStartTime) / FreeViewReturnSeconds;
        var kept = 1 - FrameBlend.Share(progress, Time.Delta);
        freeViewPitch = Maths.DeltaAngle(0, freeViewPitch) * kept;
        freeViewYaw = Maths.DeltaAngle(0, freeViewYaw) * kept;
    }

    /// <summary>For a bot, who has no camera, and for a human until his first report and while his line is lost.</summary>
    void WatchFromBehind(CharacterActor actor)
    {
        TurnAhead(pitch: 0);
        Follow(actor);
    }

    /// <summary>
    /// The dead report no more, and the last may have come from the eyes of one who aimed. The body is in the middle of the picture,
    /// however near a wall brings the camera to it.
    /// </summary>
    void WatchBody(CharacterActor actor)
    {
        TurnAhead(BodyPitch);
        var chest = actor.Transform.Position + Vector3.UnitY * ChestMetres;
        Transform.Position = boom.Step(chest, Transform, (ThirdPerson.Behind, 0, 0), camPosLerp2, Time.Delta);
        ClearView(actor, chest, MathF.Max(CameraBoom.LeastMetres, boom.Metres - BoxMetres));
    }

    void TurnAhead(float pitch)
    {
        var share = FrameBlend.AtRate(WatchFollowRate, Time.Delta);
        Transform.LocalRotation = Maths.Slerp(Transform.LocalRotation, Maths.Euler(pitch, 0, 0), share);
        FreeViewNode?.LocalRotation = Maths.Slerp(FreeViewNode.LocalRotation, Quaternion.Identity, share);
    }

    void ReplayWatchedCamera(CharacterActor actor)
    {
        var share = FrameBlend.AtRate(WatchFollowRate, Time.Delta);
        // His own client moves that node with his pose, and reports the camera from there.
        actor.m_AttachNode?.LocalPosition = Maths.Lerp(actor.m_AttachNode.LocalPosition, Vector3.UnitY * actor.AttachHeight, share);
        Transform.LocalPosition = Maths.Lerp(Transform.LocalPosition, watchLocalPosition, share);
        Transform.LocalRotation = Maths.Slerp(Transform.LocalRotation, watchLocalRotation, share);
        FreeViewNode?.LocalRotation = Maths.Slerp(FreeViewNode.LocalRotation, freeViewNodeRotation, share);
        var head = HeadPoint(actor);
        ClearView(actor, head, Vector3.Dot(head - Transform.Position, Transform.Forward));
        // He has lowered his sights, and this camera still comes out of his head.
        var isShown = avatarEnable && Vector3.Distance(Transform.Position, head) >= disFadeout;
        var isDue = !actor.IsAim && isShown != actor.clientAvatarRenderable;
        if (!isDue && Time.Frame % WatchRenderFrames != 0) return;
        actor.SetRenderAlpha(avatarAlpha);
        actor.SetRenderable(isShown);
    }
}
