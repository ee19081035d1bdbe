namespace Tavrin.Battle;

/// <summary>The class of the mode object of a battle.</summary>
public enum eGameModel
{
    GameModelSurvival = 0,
    GameModelTraning = 1,
    GameModeAgainst = 2,
}
