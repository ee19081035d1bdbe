using Tavrin.App;

namespace Tavrin.Net;

// Shell: hosts no session.
/// <summary>The dedicated server's own component.</summary>
public sealed class ServerMain : MonoSingleton<ServerMain>
{
    /// <summary>The text of the config tables; null until it was read.</summary>
    public string? ServerCommonConfig;
}
