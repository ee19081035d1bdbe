namespace Tavrin.Net;

/// <summary>How the fleet reaches a server that is ready. It calls on a thread of its own.</summary>
/// <param name="StartSession">Takes the session's id and its game properties.</param>
public sealed record FleetCallbacks(
    Action<string, IReadOnlyList<KeyValuePair<string, string>>> StartSession,
    Action Terminate,
    Func<bool> IsHealthy);
