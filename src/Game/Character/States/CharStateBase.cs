namespace Tavrin.Character;

/// <summary>A main state of a character, on either side. One object serves every stay in that state.</summary>
public abstract class CharStateBase
{
    public CharacterNetCore charCore = null!;
    public EStateType StateType = EStateType.None;

    public void SetData(CharacterNetCore owner, EStateType type)
    {
        charCore = owner;
        StateType = type;
    }

    /// <summary>Once, when the object is made.</summary>
    public virtual void onStateCreate() { }

    public virtual void onEnterState(EStateType oldState) => onAddListener();

    public virtual void onAddListener() { }

    /// <summary>Each frame, while it is the current state.</summary>
    public virtual void onStateUpdate() { }

    /// <summary>Not called for a main state, unless its own exit does.</summary>
    public virtual void onRemoveListener() { }

    public virtual void onExitState(EStateType newState, bool SubStateIsSuccess) { }
}
