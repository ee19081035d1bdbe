using Tavrin.Battle;

namespace Tavrin.Net;

// Shell: what the player's components ask of the server. Delete this file when the real classes come.
public static class ServerConst
{
    public static bool enableTestCommands { get; set; }
}

public static partial class RequestDataManager
{
    public static void ReqReportKill(uint netId) { }
}

public sealed partial class TavrinNetworkManager
{
    public bool IsSingleMode { get; set; }
    public EPlayMode curPlayMode { get; set; }
}
