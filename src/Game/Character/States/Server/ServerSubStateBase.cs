namespace Tavrin.Character;

/// <summary>A sub-state on the server. It does the timed work of an action, and asks for the next state when that is done.</summary>
public class ServerSubStateBase : CharSubStateBase
{
    public virtual void onCharacterDisconnect() { }

    public virtual void onCharacterReconnect() { }

    /// <summary>Ends the action unfinished.</summary>
    protected void Cancel() => charCore.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal);

    /// <summary>Ends the action as a success.</summary>
    protected void Finish() => charCore.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.Normal, SubStateIsSuccess: true);
}
