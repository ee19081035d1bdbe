namespace Tavrin.Net;

/// <summary>A player cannot return to his battle any more.</summary>
public sealed class RequestClearPlayerSessionData
{
    public string? PlayerId;
}
