namespace Tavrin.Net;

/// <summary>A player of a simulated round.</summary>
public sealed class DebugRoundPlayerData
{
    public string? PlayerId;
}
