namespace Tavrin.App;

public static partial class Events
{
    /// <summary>int frames a second.</summary>
    public static readonly EventName<int> GAME_FPS_INFO = new();
}
