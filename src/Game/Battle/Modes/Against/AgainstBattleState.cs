namespace Tavrin.Battle;

/// <summary>How the local player's team stands.</summary>
public enum AgainstBattleState
{
    Win = 0,
    Lose = 1,
    Draw = 2,
}
