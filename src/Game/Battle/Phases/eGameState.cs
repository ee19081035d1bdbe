namespace Tavrin.Battle;

/// <summary>The phase of a battle.</summary>
public enum eGameState
{
    Undefined = 0,
    GameStatePreBattle = 1,
    GameStateBattle = 2,
    GameStateTraining = 3,
    GameStateAgainstPreBattle = 4,
    GameStateAgainstBattle = 5,
}
