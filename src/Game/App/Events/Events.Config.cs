namespace Tavrin.App;

public static partial class Events
{
    /// <summary>The player chose a language. Also for the scripts. No arguments.</summary>
    public const string LANGUAGE_CHANGE = nameof(LANGUAGE_CHANGE);
}
