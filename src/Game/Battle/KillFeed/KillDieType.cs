namespace Tavrin.Battle;

/// <summary>Whether somebody was downed or killed, and whether by a hit to the head.</summary>
public enum KillDieType
{
    DOWN = 0,
    HEAD_DOWN = 1,
    DIE = 2,
    HEAD_DIE = 3,
}
