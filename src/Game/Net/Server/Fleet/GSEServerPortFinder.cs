using Tavrin.Engine;

namespace Tavrin.Net;

/// <summary>Where this process's battle server listens.</summary>
public static class GSEServerPortFinder
{
    public const int DefaultPort = 7777;

    static GSEServerPortFinder() => Statics.OnReset(() => Port = DefaultPort);

    /// <summary>The command line may name another; 0 takes a free one.</summary>
    public static int Port { private get; set; } = DefaultPort;

    public static int GetFirstAvailablePort() => Port;
}
