namespace Tavrin.Character;

/// <summary>What main states and sub-states have in common. One object serves every stay, and keeps its fields between them.</summary>
public abstract class CharStateObject<TType>(TType none) where TType : struct, Enum
{
    public CharacterNetCore charCore = null!;
    public TType StateType = none;

    public void SetData(CharacterNetCore owner, TType type)
    {
        charCore = owner;
        StateType = type;
    }

    /// <summary>Once, when the object is made.</summary>
    public virtual void onStateCreate() { }

    public virtual void onEnterState(TType oldState) => onAddListener();

    public virtual void onAddListener() { }

    /// <summary>Each frame, while it is the current one.</summary>
    public virtual void onStateUpdate() { }

    public virtual void onRemoveListener() { }

    /// <summary><paramref name="SubStateIsSuccess"/> says that the sub-state's work was finished, not cut off.</summary>
    public virtual void onExitState(TType newState, bool SubStateIsSuccess) { }
}
