using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>The role of this process: client, dedicated server, or both in one.</summary>
public static class CommonConst
{
    /// <summary>Set for good when the dedicated server has its settings.</summary>
    public static bool isServer;
    /// <summary>Set for good when the client has its settings.</summary>
    public static bool isClient;
    /// <summary>The client runs the battle itself. It changes with each battle.</summary>
    public static bool isHost;

    static CommonConst() => Statics.OnReset(() => isServer = isClient = isHost = false);
}
