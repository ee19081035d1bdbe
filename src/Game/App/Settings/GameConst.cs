using System.Numerics;

namespace Tavrin.App;

public static class GameConst
{
    /// <summary>The port of the lobby, unless somebody names another.</summary>
    public const int SocketPort = 9800;

    /// <summary>The size for which the screen adapter counts.</summary>
    public static readonly Vector2 ReferenceResolution = new(640, 1140);

    /// <summary>The host of the lobby, unless somebody names another.</summary>
    public static string SocketAddress => LobbySettings.Instance.Host;
}
