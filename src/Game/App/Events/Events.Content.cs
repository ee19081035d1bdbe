namespace Tavrin.App;

public static partial class Events
{
    /// <summary>string text.</summary>
    public const string ON_GAME_INIT_ERROR = nameof(ON_GAME_INIT_ERROR);
}
