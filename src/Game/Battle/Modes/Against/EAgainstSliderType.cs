namespace Tavrin.Battle;

/// <summary>The banners of a battle of two teams.</summary>
public enum EAgainstSliderType
{
    ownerWillWin = 1,
    enemyWillWin = 2,
    ownerAdvanced = 3,
    enemyAdvanced = 4,
    oneMinute = 5,
}
