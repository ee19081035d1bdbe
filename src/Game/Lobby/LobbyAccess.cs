using System.Security.Cryptography;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Lobby;

/// <summary>Where the scripts find the lobby, and how they tell it who plays.</summary>
public static class LobbyAccess
{
    const string SecretKey = "PlayerSecret";
    const int SecretDigits = 32;

    static LobbyAccess() => Statics.OnReset(() => Set("", 0));

    /// <summary>Empty for the host of the build's settings.</summary>
    public static string Host { get; private set; } = "";

    /// <summary>0 while there is no lobby: the client's own is still starting, or has failed.</summary>
    public static int Port { get; private set; }

    /// <summary>Whoever starts the client says so, and again when its own lobby had to start anew.</summary>
    public static void Set(string host, int port)
    {
        Host = host;
        Port = port;
    }

    /// <summary>Made once on this machine. Whoever knows it is this player, so no log shows it.</summary>
    public static string Secret()
    {
        if (Cache.GetString(SecretKey) is { Length: SecretDigits } known) return known;
        var secret = RandomNumberGenerator.GetHexString(SecretDigits, lowercase: true);
        Cache.SetString(SecretKey, secret);
        return secret;
    }
}
