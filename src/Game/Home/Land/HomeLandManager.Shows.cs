using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Home;

// The camera shows. Each is a flight around the land and then one to the door; the clips are made to fit these times.
public sealed partial class HomeLandManager
{
    const string ArrivalClip = "Camera01", CelebrationClip = "Camera02", DoorClip = "Camera03";
    const int ArrivalMilliseconds = 3500, CelebrationMilliseconds = 19800;
    /// <summary>These count from the start of the flight to the door.</summary>
    const int DoorOpensMilliseconds = 3300, FirstEnterEndsMilliseconds = 7000, BuildOverEndsMilliseconds = 5000;

    Camera animCamera = null!;
    ClipPlayer? cameraAnimation;
    /// <summary>The end of the show that runs.</summary>
    CallBack? animOverCallBack;

    public void playFirstEnterEffect()
    {
        if (StartShow(ArrivalClip, then: null)) After(ArrivalMilliseconds, FlyToDoorAfterArrival);
    }

    /// <summary>Fireworks for a home that is complete.</summary>
    public void playBuildOverEffect(CallBack? callBack)
    {
        if (!StartShow(CelebrationClip, callBack)) return;
        homeDesign?.playFireEffect();
        After(CelebrationMilliseconds, FlyToDoorAfterCelebration);
    }

    public void DebugFistEnterEffect() => playFirstEnterEffect();

    public void DebugBuildOverEffect() => playBuildOverEffect(null);

    public void openDoor() => homeDesign?.OpenDoor();

    public void CloseDoor() => homeDesign?.CloseDoor();

    /// <summary>No further step of a show runs, nor its end.</summary>
    public void clearCameraAnim()
    {
        foreach (var step in (CallBack[])[FlyToDoorAfterArrival, FlyToDoorAfterCelebration, openDoor, EndCelebration, EndShow])
            TimerManager.instance.ClearTimer(step);
        animOverCallBack = null;
    }

    static void After(int milliseconds, CallBack step) => TimerManager.instance.Once(milliseconds, step, coverBefore: true);

    /// <summary>False when it is over already, since the scene has no clips to play.</summary>
    bool StartShow(string clip, CallBack? then)
    {
        clearCameraAnim();
        EventCenter.fire(Events.HOMElAND_ENABLE_MAIN_VIEW, false);
        player?.DisablePlayer();
        if (cameraAnimation == null)
        {
            ReturnToPlayer();
            return false;
        }
        animOverCallBack = ReturnToPlayer;
        animCamera.SceneObject.Active = true;
        cameraAnimation.Play(clip);
        return true;

        void ReturnToPlayer()
        {
            EventCenter.fire(Events.HOMElAND_ENABLE_MAIN_VIEW, true);
            player?.EnablePlayer();
            then?.Invoke();
        }
    }

    void FlyToDoorAfterArrival() => FlyToDoor(FirstEnterEndsMilliseconds, EndShow);

    void FlyToDoorAfterCelebration() => FlyToDoor(BuildOverEndsMilliseconds, EndCelebration);

    void FlyToDoor(int milliseconds, CallBack end)
    {
        cameraAnimation!.Play(DoorClip);
        After(DoorOpensMilliseconds, openDoor);
        After(milliseconds, end);
    }

    void EndCelebration()
    {
        CallResetPlayer();
        EndShow();
    }

    /// <summary>The completion comes last: it may start another show, or leave.</summary>
    void EndShow()
    {
        homeDesign?.stopFireEffect();
        animCamera.SceneObject.Active = false;
        CloseDoor();
        var completion = animOverCallBack;
        animOverCallBack = null;
        completion?.Invoke();
    }
}
