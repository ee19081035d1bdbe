namespace Tavrin.Net;

/// <summary>The server's answer to a player who wants to join.</summary>
public enum ServerErrorCode
{
    OK = 0,
    Error = 1,
    BattleHasBegin = 2,
    BattleHasEnd = 3,
    ReConnect = 4,
    HasDied = 5,
    ServerNotReady = 6,
    NotConnectBeforeBattleStart = 7,
    NoPlayerIdentity = 8,
    ServerDisableConnect = 9,
    /// <summary>Another connection has taken over the player.</summary>
    PlayedElsewhere = 10,
    /// <summary>To those who are in already.</summary>
    ServerCloses = 11,
}
