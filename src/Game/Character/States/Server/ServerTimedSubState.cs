using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>A sub-state with one running timer, which ends when the sub-state is left.</summary>
public abstract class ServerTimedSubState : ServerSubStateBase
{
    Routine? timer;

    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess)
    {
        timer?.Stop();
        base.onExitState(newState, SubStateIsSuccess);
    }

    protected void After(float seconds, Action action) => timer = charCore.StateComp.After(seconds, action);
}
