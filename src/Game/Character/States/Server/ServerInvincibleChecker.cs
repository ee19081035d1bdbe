using System.Collections;
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Sits on a reborn character, and calls back at his first shot or throw, when he has walked off, or when his time is up.</summary>
public sealed class ServerInvincibleChecker : Component
{
    const float MoveCheckSeconds = 1;

    Vector3 originPos;
    Action? _callback;

    /// <param name="maxDuration">Seconds.</param>
    /// <param name="moveInterupt">Metres.</param>
    /// <param name="callback">Runs once at most.</param>
    public void StartCheck(int maxDuration, int moveInterupt, Action? callback)
    {
        if (callback == null) return;
        _callback = callback;
        originPos = Transform.Position;
        EventCenter.targetRegister(this, Events.ON_SERVER_THORW_GRENADE, StopCheck);
        EventCenter.targetRegister(this, Events.ON_SERVER_GUN_FIRE, StopCheck);
        StartRoutine(WatchMovement(moveInterupt));
        After(maxDuration, StopCheck);
    }

    public void StopCheck()
    {
        var callback = _callback;
        Abort();
        callback?.Invoke();
    }

    /// <summary>Ends the check without calling back.</summary>
    public void Abort()
    {
        _callback = null;
        StopAllRoutines();
        Destroy();
    }

    protected override void OnDestroyed()
    {
        EventCenter.targetUnregister(this, Events.ON_SERVER_THORW_GRENADE, StopCheck);
        EventCenter.targetUnregister(this, Events.ON_SERVER_GUN_FIRE, StopCheck);
    }

    IEnumerator WatchMovement(int metres)
    {
        do
        {
            yield return Wait.Seconds(MoveCheckSeconds);
        }
        while (Vector3.Distance(Transform.Position, originPos) <= metres);
        StopCheck();
    }
}
