namespace Tavrin.Character;

/// <summary>A main state of a character, on either side. Leaving it removes no listeners, unless its own exit does.</summary>
public abstract class CharStateBase() : CharStateObject<EStateType>(EStateType.None);
