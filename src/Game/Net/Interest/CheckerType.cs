namespace Tavrin.Net;

/// <summary>What a <see cref="GameNetworkServerGridChecker"/> stands on.</summary>
public enum CheckerType
{
    Goods = 0,
    Player = 1,
    AI = 2,
    Soul = 3,
}
