namespace Tavrin.App;

/// <summary>
/// Every event name, with its arguments. One file a subsystem, by who fires it. Players, characters and objects are
/// named by their network ids, which are uint.
/// </summary>
public static partial class Events
{
    /// <summary>The scripts' machine has loaded. Fired by the scripts.</summary>
    public static readonly EventName LUA_MGR_INIT_COMPLETE = new();

    /// <summary>The game's start is over.</summary>
    public static readonly EventName ON_GAME_LOAD_OVER = new();

    /// <summary>Once a minute: float level from 0 to 1, int status.</summary>
    public static readonly EventName<float, int> CLIENT_BATTERY_LEVEL = new();

    /// <summary>Once a minute: int reachability.</summary>
    public static readonly EventName<int> CLIENT_NETWORK_STATUS = new();
}
