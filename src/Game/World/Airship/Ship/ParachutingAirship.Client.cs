using Tavrin.App;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.World;

public sealed partial class ParachutingAirship
{
    const string CameraPath = "Assets/GameAssets/Config/ParachutingAirshipCamera.prefab";
    const string airshipModelUrl = "Assets/GameAssets/Env/BattleScene/AirShips/AirshipBase1.prefab";

    public Transform cameraParentTr = null!;
    public Transform airshipParentTr = null!;
    /// <summary>Swings the camera round the ship as it sets off.</summary>
    public Animator animator = null!;

    readonly Subscriptions listeners = new();
    readonly PooledEffect airshipObj = new(airshipModelUrl);
    FreeLookCam? freeLookCam;

    public override void onClientAddListener()
    {
        listeners.Add(Events.LOCAL_CLIENT_BORADING, LocalClientBoarding);
        listeners.Add(Events.ON_LOCAL_AIRSHIP_JUMP, LocalAirshipJump);
        listeners.Add(Events.AIRPLANE_PARACHTING_OVER, ParachutingOver);
        listeners.Add(() => animator.Finished += onTakeOffFinished, () => animator.Finished -= onTakeOffFinished);
    }

    public override void onClientRemoveListener() => listeners.Clear();

    public override void onClientClear() => airshipObj.Remove();

    void LocalClientBoarding()
    {
        LoadCamera();
        LoadBigAirship();
        DoStartAnimation();
    }

    void LoadCamera()
    {
        if (freeLookCam.IsAlive()) return;
        freeLookCam = ResHelper.LoadGameObject(CameraPath, cameraParentTr)?.Get<FreeLookCam>();
        freeLookCam?._target = Transform;
    }

    void LoadBigAirship() => airshipObj.LoadAt(airshipParentTr);

    void DoStartAnimation()
    {
        animator.Enabled = true;
        freeLookCam?.FrozenRotation = true;
        animator.SetTrigger("TakeOff");
    }

    void onTakeOffFinished(AnimationClip clip)
    {
        freeLookCam?.FrozenRotation = false;
        animator.Enabled = false;
    }

    void LocalAirshipJump() => cameraParentTr.SceneObject.Active = false;

    void ParachutingOver() => airshipObj.Remove();
}
