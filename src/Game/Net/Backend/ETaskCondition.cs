namespace Tavrin.Net;

/// <summary>What counts for the tasks that players have outside the battle.</summary>
public enum ETaskCondition
{
    killOther = 1001,
    useMotion = 1013,
    collectItem = 1021,
    useItem = 1022,
}
