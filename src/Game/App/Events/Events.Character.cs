namespace Tavrin.App;

public static partial class Events
{
    /// <summary>A blast throws the local player's character. No arguments.</summary>
    public const string MSG_SELF_REPELLED = nameof(MSG_SELF_REPELLED);
}
