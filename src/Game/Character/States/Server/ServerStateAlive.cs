namespace Tavrin.Character;

/// <summary>On the ground, and able to act.</summary>
public sealed class ServerStateAlive : ServerStateBase
{
    public override ESubStateType GetFirstSubState() => ESubStateType.Normal;

    public override void onStateCreate()
    {
        base.onStateCreate();
        addSubSateType(
            ESubStateType.Normal, ESubStateType.Rescue, ESubStateType.Reload, ESubStateType.ManualReload, ESubStateType.UseItem,
            ESubStateType.Draw, ESubStateType.Display, ESubStateType.Charge, ESubStateType.Invincible);
    }

    /// <summary>Whatever he was doing is cut off.</summary>
    public override void onExitState(EStateType newState, bool SubStateIsSuccess) => base.onExitState(newState, SubStateIsSuccess: false);
}
