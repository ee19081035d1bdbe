namespace Tavrin.Net;

// Shell: what the modes ask of the network manager and the backend. Delete this file when the real classes come.
public sealed class RunServerDataModel
{
    public string? roundId { get; set; }
    public int minPlayer { get; set; }
}

public static class ServerHttpManager
{
    public static void SendBattleStart(string roundId) { }
    public static void SendFinishBattle(string roundId) { }
}

public sealed partial class TavrinNetworkManager
{
    public RunServerDataModel? runServerData { get; set; }
    public int modelID { get; set; }
}
