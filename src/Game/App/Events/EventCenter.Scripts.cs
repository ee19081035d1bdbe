namespace Tavrin.App;

public sealed partial class EventCenter
{
    /// <summary>Binds the scripts' event table as soon as their machine is ready.</summary>
    public void init() => register(Events.LUA_MGR_INIT_COMPLETE, afterInit);

    public void afterInit() { }

    static void FireScripts(string eventType, params ReadOnlySpan<object?> arguments) { }

    static void ForgetScripts() { }
}
