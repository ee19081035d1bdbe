using Tavrin.Net;

namespace Tavrin.Social;

/// <summary>Analytics events that say on which map and in which mode they happened.</summary>
public static class MatchReport
{
    public static void Send(eDotEvent name, params (string Key, string Value)[] values)
    {
        if (TavrinNetworkManager.Instance is not { } network) return;
        var pairs = values.ToDictionary();
        pairs["mapId"] = $"{network.mapID}";
        pairs["modeId"] = $"{network.modelID}";
        DotHelper.Event(name, pairs);
    }
}
