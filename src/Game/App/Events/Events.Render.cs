namespace Tavrin.App;

public static partial class Events
{
    /// <summary>Another quality level is in force. No arguments.</summary>
    public const string CLIENT_QUALITY_CHANGE = nameof(CLIENT_QUALITY_CHANGE);
}
