namespace Tavrin.Character;

/// <summary>The first level of a character's state.</summary>
public enum EStateType
{
    None = 1000,
    Ready = 1001,
    ParachutingState = 1002,
    Alive = 1003,
    FallDown = 1004,
    Died = 1005,
    Over = 1006,
}
