namespace Tavrin.Character;

/// <summary>Showing off. His client says when it is done; the time-out is for a client that has left.</summary>
public sealed class ServerSubStateDisplay : ServerTimedSubState
{
    const float TimeOutSeconds = 30;

    DisplayData timed;

    public override void onEnterState(ESubStateType oldState)
    {
        base.onEnterState(oldState);
        StartTimeOut();
    }

    void StartTimeOut()
    {
        timed = charCore.StateComp.CurDisplayData;
        After(TimeOutSeconds, OnTimeOut);
    }

    /// <summary>One action can follow another without the sub-state being left.</summary>
    void OnTimeOut()
    {
        if (timed == charCore.StateComp.CurDisplayData) Cancel();
        else StartTimeOut();
    }
}
