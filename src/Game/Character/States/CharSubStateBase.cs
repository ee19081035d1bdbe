namespace Tavrin.Character;

/// <summary>A sub-state of a character, on either side.</summary>
public abstract class CharSubStateBase() : CharStateObject<ESubStateType>(ESubStateType.None)
{
    public override void onExitState(ESubStateType newState, bool SubStateIsSuccess) => onRemoveListener();
}
