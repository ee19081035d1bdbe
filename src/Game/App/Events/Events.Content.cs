namespace Tavrin.App;

public static partial class Events
{
    /// <summary>string text.</summary>
    public static readonly EventName<string> ON_GAME_INIT_ERROR = new();
}
