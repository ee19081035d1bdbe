namespace Tavrin.App;

public static partial class Events
{
    /// <summary>uint bot.</summary>
    public static readonly EventName<uint> AGAINST_AI_GRANT = new();
    /// <summary>uint bot.</summary>
    public static readonly EventName<uint> AGAINST_AI_REVOKE = new();
}
