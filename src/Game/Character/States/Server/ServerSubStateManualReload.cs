namespace Tavrin.Character;

/// <summary>Working the bolt. His client says when it is done; the time-out is for a client that has left.</summary>
public sealed class ServerSubStateManualReload : ServerTimedSubState
{
    const float TimeOutSeconds = 5;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        After(TimeOutSeconds, Cancel);
    }
}
