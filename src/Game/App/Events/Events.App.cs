namespace Tavrin.App;

/// <summary>Every event name, with the types of its arguments. One file a subsystem.</summary>
public static partial class Events
{
    /// <summary>The scripts' machine has loaded. Fired by the scripts. No arguments.</summary>
    public const string LUA_MGR_INIT_COMPLETE = nameof(LUA_MGR_INIT_COMPLETE);
}
