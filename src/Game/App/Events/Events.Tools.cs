namespace Tavrin.App;

public static partial class Events
{
    /// <summary>int frames a second.</summary>
    public const string GAME_FPS_INFO = nameof(GAME_FPS_INFO);
}
