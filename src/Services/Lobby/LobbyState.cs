using System.Net;

namespace Tavrin.Services.Lobby;

/// <summary>What all visitors share. One visitor at a time may use it, under its lock.</summary>
sealed class LobbyState(IPEndPoint battle)
{
    public readonly Lock Gate = new();
    public readonly Dictionary<string, LobbyPlayer> Players = [];

    /// <summary>The one battle server's session and round.</summary>
    public readonly string GameServerSessionId = NewId(), RoundId = NewId();

    public IPEndPoint Battle => battle;

    public bool IsNameTaken(string name) => Players.Values.Any(player => player.Role?.RoleName == name);

    public static string NewId() => Guid.NewGuid().ToString("N");

    public static int Now() => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();
}
