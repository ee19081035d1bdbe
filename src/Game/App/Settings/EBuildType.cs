namespace Tavrin.App;

public enum EBuildType
{
    Debug = 0,
    Release = 1,
    /// <summary>For players: no logs, no debug buttons.</summary>
    Master = 2,
}
