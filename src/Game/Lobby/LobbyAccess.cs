using System.Net;
using System.Security.Cryptography;
using System.Text;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Lobby;

/// <summary>Where the scripts find the lobby, and how they tell it who plays.</summary>
public static class LobbyAccess
{
    const string SecretKey = "OwnSecret", SharedSecretKey = "PlayerSecret", SharedWithKey = "PlayerSecretLobby", SharedUntilKey = "PlayerSecretUntil";
    /// <summary>Time enough to go to all lobbies again in which one is known.</summary>
    const int DaysOfReturn = 30;
    const int SecretDigits = 32;

    /// <summary>How the lobby's machine calls itself. Others may reach it by another address alone.</summary>
    static string ownHost = "";

    static LobbyAccess() => Statics.OnReset(() =>
    {
        Set("", 0);
        ownHost = "";
    });

    /// <summary>Empty for the host of the build's settings.</summary>
    public static string Host { get; private set; } = "";

    /// <summary>0 while there is no lobby: the client's own is still starting, or has failed.</summary>
    public static int Port { get; private set; }

    /// <summary>The client has started it itself.</summary>
    public static bool IsOwn { get; private set; }

    /// <summary>The lobby by which its secret is made: two lobbies on one machine may be two people's.</summary>
    static string Name => IsOwn ? "own" : $"{Host.ToLowerInvariant()}:{Port}";

    /// <summary>Whoever starts the client says so, and again when its own lobby had to start anew.</summary>
    public static void Set(string host, int port, bool isOwn = false)
    {
        Host = host;
        Port = port;
        IsOwn = isOwn;
    }

    /// <summary>
    /// The backend is at the port that the lobby names, on the machine where the client has found the lobby. Whoever runs a
    /// lobby could otherwise send the client to any machine or file that the player can reach. Empty where it names none.
    /// </summary>
    public static string Backend(string? told)
    {
        if (!Uri.TryCreate(told, UriKind.Absolute, out var url) || url.Port <= 0) return "";
        ownHost = url.DnsSafeHost;
        return $"http://{new IPEndPoint(TcpSocketClient.GetInstance().ServerAddress, url.Port)}";
    }

    /// <summary>A battle on the lobby's own machine is found where the lobby was.</summary>
    public static string BattleHost(string told) => told == ownHost ? TcpSocketClient.GetInstance().ServerAddress.ToString() : told;

    /// <summary>
    /// Whoever knows it is this player in this lobby, so no log shows it. Each lobby gets another one: who runs a lobby
    /// cannot pass for its players elsewhere.
    /// </summary>
    public static string Secret()
    {
        if (!IsOwn && Cache.GetString(SharedSecretKey) is { Length: SecretDigits } shared && KnowsShared()) return shared;
        if (Cache.GetString(SecretKey) is not { Length: SecretDigits } secret)
        {
            secret = RandomNumberGenerator.GetHexString(SecretDigits, lowercase: true);
            Cache.SetString(SecretKey, secret);
        }
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(Name)), 0, SecretDigits / 2);
    }

    /// <summary>
    /// The first versions showed all lobbies the same secret, and noted none of them. So those to which he goes in the time
    /// after count as known: there his friends find him.
    /// </summary>
    static bool KnowsShared()
    {
        var known = Cache.GetString(SharedWithKey) ?? "";
        if (known.Split(' ').Contains(Name)) return true;
        var today = (int)(DateTimeOffset.UtcNow.ToUnixTimeSeconds() / 86400);
        if (!DeviceStore.Has(SharedUntilKey)) Cache.SetInt(SharedUntilKey, today + DaysOfReturn);
        if (today > Cache.GetInt(SharedUntilKey)) return false;
        Cache.SetString(SharedWithKey, $"{known} {Name}".Trim());
        return true;
    }
}
