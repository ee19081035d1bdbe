using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Character;

public sealed partial class CharacterActor
{
    /// <summary>The camera is so near the head that the body is hidden.</summary>
    public bool NearWall;

    /// <summary>The control rig of a character that this client simulates.</summary>
    public CharaController? playerController { get; private set; }

    SceneObject? playerControllerObj { get; set; }

    /// <summary>What the rig hangs on. It rises and sinks with the pose.</summary>
    public Transform? m_AttachNode { get; private set; }

    /// <summary>The heights, above the feet, of the point that the camera follows.</summary>
    float StandHeight { get; set; }

    float SquatHeight { get; set; }

    public float ProneHeight { get; private set; }

    public float CurrentHeight => (IsLocalPlayer ? PoseState : Server_PoseState) switch
    {
        eActorState.Prone => ProneHeight,
        eActorState.Squat => SquatHeight,
        _ => StandHeight,
    };

    /// <summary>The height of <see cref="m_AttachNode"/> as somebody else's client shows it. A swimmer's lies as low as he does.</summary>
    public float AttachHeight => Server_PoseState == eActorState.Swimming ? ProneHeight : CurrentHeight;

    /// <summary>The owner's camera as the server last heard of it, for spectators.</summary>
    public Vector3 cameraLocalPosition { get; private set; }

    public Quaternion cameraLocalRotation { get; private set; } = Quaternion.Identity;

    public Quaternion freeViewRotation { get; private set; } = Quaternion.Identity;

    /// <summary>His client reports only while he is watched, and a bot never does.</summary>
    public bool HasReportedCamera { get; private set; }

    public bool renderAble { get; private set; } = true;

    public float renderAlpha { get; private set; } = 1;

    void LocalPlayerCreateController()
    {
        if (playerControllerObj.IsAlive()) return;
        playerControllerObj = ResHelper.LoadGameObject(BATTLE_RES_PATH.PLAYER_CONTROLLER);
        playerController = playerControllerObj?.Get<CharaController>();
        if (playerController != null) AttachController(playerController);
    }

    public void LocalPlayerDestroyController()
    {
        CommonExtension.Destroy(playerControllerObj);
        playerControllerObj = null;
        playerController = null;
    }

    public void OnAttach(Transform rig)
    {
        rig.SetParent(m_AttachNode ?? Transform);
        rig.LocalPosition = Vector3.Zero;
        rig.LocalRotation = Quaternion.Identity;
    }

    public Vector3 GetCameraFolloPoint() => (m_AttachNode ?? Transform).Position;

    /// <summary>Raising the aim lets the aim assist act once.</summary>
    public void SetIsAim(bool isAim)
    {
        if (IsLocalPlayer) playerController?.m_CamControl?.OnAimStateChange(IsAim, isAim);
        IsAim = isAim;
    }

    /// <summary>The local player aims no more, until he asks for it again. A button that he still holds does so at once.</summary>
    public void LeaveAim()
    {
        if (!IsLocalPlayer) return;
        playerController?.AimState = false;
        if (IsAim) EventCenter.fire(Events.AimBtnClick);
    }

    /// <summary>Whoever looks through his sights on this client sees him fall instead: the player himself, or who watches him.</summary>
    void LowerSights()
    {
        LeaveAim();
        if (!Core.CharData.isBeWatchByLocal) return;
        CharacterManager.GetLocalCharacterSoul()?.playerController?.ChangeAimStateForWatch(false);
        SetRenderAlpha(1);
        SetRenderable(true);
    }

    void AttachController(CharaController rig)
    {
        rig.Init(isWatch: false);
        rig.AttachToTargetActor(this);
    }

    void uploadCameraParsUpdate()
    {
        if (!IsLocalPlayer || !playerController.IsAlive() || !Core.CharData.IsBeWatch) return;
        if (playerController.m_CamControl is not { FreeViewNode: { } freeView, Transform: var camera }) return;
        Cmd_SetCameraPars(camera.LocalPosition, camera.LocalRotation, freeView.LocalRotation, clientAvatarRenderable, clientavatarAlpha);
    }

    [Command]
    void OnCmd_SetCameraPars(Vector3 localPosition, Quaternion localRotation, Quaternion freeView, bool renderable, float alpha)
    {
        // His spectators' cameras take these values.
        if (!float.IsFinite(localPosition.LengthSquared() + localRotation.LengthSquared() + freeView.LengthSquared() + alpha)) return;
        HasReportedCamera = true;
        cameraLocalPosition = localPosition;
        cameraLocalRotation = localRotation;
        freeViewRotation = freeView;
        renderAble = renderable;
        renderAlpha = alpha;
    }
}
