namespace Tavrin.App;

public static partial class Events
{
    /// <summary>uint bot.</summary>
    public const string AGAINST_AI_GRANT = nameof(AGAINST_AI_GRANT);
    /// <summary>uint bot.</summary>
    public const string AGAINST_AI_REVOKE = nameof(AGAINST_AI_REVOKE);
}
