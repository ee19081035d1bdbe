namespace Tavrin.App;

public static partial class Events
{
    /// <summary>The player chose a language. Also for the scripts.</summary>
    public static readonly EventName LANGUAGE_CHANGE = new();
}
