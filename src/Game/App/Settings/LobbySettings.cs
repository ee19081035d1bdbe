using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>The lobby that a build belongs to. Unlike <see cref="ClientConfig"/>, this is neither logged nor shown to the scripts.</summary>
[Saved]
public sealed class LobbySettings : Asset
{
    /// <summary>Where the scripts connect, unless they name another host.</summary>
    public string Host = "127.0.0.1";
    /// <summary>Part of each login's signature: 16 characters of the Base64 alphabet, which the login service knows too.</summary>
    public string Salt = "";
    /// <summary>What a client shows to a test server, having no session from a lobby.</summary>
    public string TestPlayerSession = "";

    static LobbySettings? instance;

    static LobbySettings() => Statics.OnReset(() => instance = null);

    public static LobbySettings Instance => instance ??= Assets.LoadBuiltIn<LobbySettings>(nameof(LobbySettings)) ?? new LobbySettings();
}
