namespace Tavrin.Character;

/// <summary>A sub-state of a character, on either side. One object serves every stay, and keeps its fields between them.</summary>
public abstract class CharSubStateBase
{
    public CharacterNetCore charCore = null!;
    public ESubStateType StateType = ESubStateType.None;

    public void SetData(CharacterNetCore owner, ESubStateType type)
    {
        charCore = owner;
        StateType = type;
    }

    /// <summary>Once, when the object is made.</summary>
    public virtual void onStateCreate() { }

    public virtual void onEnterState(ESubStateType oldState) => onAddListener();

    public virtual void onAddListener() { }

    /// <summary>Each frame, while it is the current sub-state.</summary>
    public virtual void onStateUpdate() { }

    public virtual void onRemoveListener() { }

    /// <summary><paramref name="SubStateIsSuccess"/> says that its work was finished, not cut off.</summary>
    public virtual void onExitState(ESubStateType newState, bool SubStateIsSuccess) => onRemoveListener();
}
