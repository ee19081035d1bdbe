namespace Tavrin.Social;

/// <summary>Counts what players do, for the analytics service.</summary>
public static class DotHelper
{
    public static void Event(eDotEvent name, string parameterName, int parameterValue) { }
}
