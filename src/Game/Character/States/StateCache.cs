namespace Tavrin.Character;

/// <summary>The state objects of one character, each made when it is first asked for.</summary>
/// <param name="create">Gives null for a type that has no class.</param>
sealed class StateCache<TType, TState>(Func<TType, TState?> create)
    where TType : struct, Enum
    where TState : CharStateObject<TType>
{
    readonly Dictionary<TType, TState> states = [];

    public TState Get(TType type, CharacterNetCore owner)
    {
        if (states.TryGetValue(type, out var state)) return state;
        state = create(type) ?? throw new ArgumentOutOfRangeException(nameof(type));
        state.SetData(owner, type);
        state.onStateCreate();
        return states[type] = state;
    }
}
