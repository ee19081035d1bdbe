namespace Tavrin.App;

public static partial class Events
{
    /// <summary>The game cannot start: string why.</summary>
    public const string ON_GAME_INIT_ERROR = nameof(ON_GAME_INIT_ERROR);
}
