namespace Tavrin.Net;

/// <summary>The process's battle network manager.</summary>
public sealed partial class TavrinNetworkManager
{
    public static TavrinNetworkManager? Instance { get; private set; }

    /// <summary>The id of the current battle map.</summary>
    public int mapID;
}
