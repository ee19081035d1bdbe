using System.Numerics;
using Tavrin.Net;

namespace Tavrin.Social;

/// <summary>Analytics events that say on which map and in which mode they happened. All their values are texts.</summary>
public static class MatchReport
{
    public static void Send(eDotEvent name, params (string Key, object Value)[] values)
    {
        if (TavrinNetworkManager.Instance is { } network) SendOnMap(name, [.. values, ("modeId", network.modelID)]);
    }

    /// <summary>For what happens in one mode only.</summary>
    public static void SendOnMap(eDotEvent name, params (string Key, object Value)[] values)
    {
        if (TavrinNetworkManager.Instance is not { } network) return;
        var pairs = values.ToDictionary(static pair => pair.Key, static pair => Write(pair.Value));
        pairs["mapId"] = Write(network.mapID);
        DotHelper.Event(name, pairs);
    }

    static string Write(object value) => value switch
    {
        Vector3 place => FormattableString.Invariant($"({place.X:F1}, {place.Y:F1}, {place.Z:F1})"),
        float number => FormattableString.Invariant($"{number:0.##}"),
        _ => FormattableString.Invariant($"{value}"),
    };
}
