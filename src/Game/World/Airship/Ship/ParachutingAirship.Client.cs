/*
 * Shows the airship to the local player. Boarding loads the camera, the ship and the strangers and
 * starts the take-off animation, during which the camera cannot be turned; onTakeOffFinished hands
 * it over to the player. His jump switches the camera off, and the end of the parachuting removes
 * the ship.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.World;

public sealed partial class ParachutingAirship
{
    const string CameraPath = "Assets/GameAssets/Config/ParachutingAirshipCamera.prefab";
    const string airshipModelUrl = "Assets/GameAssets/Env/BattleScene/AirShips/AirshipBase1.prefab";
    const string StrangersPath = "Assets/GameAssets/Env/BattleScene/AirShips/Strangers/Strangers.prefab";

    public Transform cameraParentTr = null!;
    public Transform airshipParentTr = null!;
    /// <summary>Swings the camera round the ship as it sets off.</summary>
    public Animator animator = null!;

    readonly Subscriptions listeners = new();
    /// <summary>
    /// Created with this object but loaded only at boarding.
    /// </summary>
    readonly PooledEffect airshipObj = new(airshipModelUrl);
    FreeLookCam? freeLookCam;
    Strangers? strangers;

    public override void onClientAddListener()
    {
        listeners.Add(Events.LOCAL_CLIENT_BORADING, LocalClientBoarding);
        listeners.Add(Events.ON_LOCAL_AIRSHIP_JUMP, LocalAirshipJump);
        listeners.Add(Events.AIRPLANE_PARACHTING_OVER, ParachutingOver);
        // A plain event joins the list as a pair of add and remove, so Clear drops it with the
        // rest.
        listeners.Add(() => animator.Finished += onTakeOffFinished, () => animator.Finished -= onTakeOffFinished);
    }

    public override void onClientRemoveListener() => listeners.Clear();

    public override void onClientClear() => airshipObj.Remove();

    void LocalClientBoarding()
    {
        // The camera must be there before DoStartAnimation, which freezes it; loaded later, it
        // would turn freely during take-off.
        LoadCamera();
        LoadBigAirship();
        DoStartAnimation();
        LoadStrangers();
    }

    void LoadCamera()
    {
        // A second boarding keeps the camera that is still alive.
        if (freeLookCam.IsAlive()) return;
        freeLookCam = ResHelper.LoadGameObject(CameraPath, cameraParentTr)?.Get<FreeLookCam>();
        freeLookCam?._target = Transform;
    }

    void LoadBigAirship() => airshipObj.LoadAt(airshipParentTr);

    /// <summary>Whoever comes in mid-flight sees none: he may have seen them already.</summary>
    void LoadStrangers()
    {
        // Needs a flight whose state is no later than Parachuting; strangers already loaded are
        // not loaded twice.
        if (strangers.IsAlive() || BattleHelper.GetNetManager<ParachutingManager>() is not { parachutingState: <= ParachutingState.Parachuting } flight) return;
        strangers = ResHelper.LoadGameObject(StrangersPath, flight.Transform)?.Get<Strangers>();
        strangers?.Ship = Transform;
    }

    void DoStartAnimation()
    {
        // onTakeOffFinished leaves the animator off, so it has to be on again before the trigger.
        animator.Enabled = true;
        freeLookCam?.FrozenRotation = true;
        animator.SetTrigger("TakeOff");
    }

    void onTakeOffFinished(AnimationClip clip)
    {
        freeLookCam?.FrozenRotation = false;
        animator.Enabled = false;
    }

    /// <summary>
    /// The camera hangs below this object and goes dark with it; it is hidden, not destroyed.
    /// </summary>
    void LocalAirshipJump() => cameraParentTr.SceneObject.Active = false;

    void ParachutingOver() => airshipObj.Remove();
}
