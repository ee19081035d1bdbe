namespace Tavrin.App;

/// <summary>
/// Every event name, with its arguments. One file a subsystem, by who fires it. Players, characters and objects are
/// named by their network ids, which are uint.
/// </summary>
public static partial class Events
{
    /// <summary>The scripts' machine has loaded. Fired by the scripts. No arguments.</summary>
    public const string LUA_MGR_INIT_COMPLETE = nameof(LUA_MGR_INIT_COMPLETE);

    /// <summary>The game's start is over. No arguments.</summary>
    public const string ON_GAME_LOAD_OVER = nameof(ON_GAME_LOAD_OVER);

    /// <summary>Once a minute: float level from 0 to 1, int status.</summary>
    public const string CLIENT_BATTERY_LEVEL = nameof(CLIENT_BATTERY_LEVEL);

    /// <summary>Once a minute: int reachability.</summary>
    public const string CLIENT_NETWORK_STATUS = nameof(CLIENT_NETWORK_STATUS);
}
