namespace Tavrin.Battle;

/// <summary>The way a battle is played.</summary>
public enum EPlayMode
{
    None = -1,
    SurvivalMode = 0,
    TrainingMode = 1,
    AgainstMode = 2,
}
