namespace Tavrin.App;

public static partial class Events
{
    /// <summary>uint bot.</summary>
    public static readonly EventName<uint> AGAINST_AI_GRANT = new();
    /// <summary>uint bot.</summary>
    public static readonly EventName<uint> AGAINST_AI_REVOKE = new();
    /// <summary>uint shooter. On each client that sees him.</summary>
    public static readonly EventName<uint> SHOT_FIRED = new();
}
