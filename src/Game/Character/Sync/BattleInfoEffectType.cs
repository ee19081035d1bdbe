namespace Tavrin.Character;

/// <summary>What the owner of a kill counter is told about.</summary>
public enum BattleInfoEffectType
{
    Down = 0,
    NormalKill = 1,
    HeadKill = 2,
    Assist = 3,
}
