using Tavrin.Content;
using Tavrin.Scripting;

namespace Tavrin.App;

/// <summary>The scripts' end of the bus: their table "LuaEventCenter".</summary>
public sealed partial class EventCenter
{
    static ScriptTable? _LEventTable;

    /// <summary>Binds the scripts' event table as soon as their machine is ready.</summary>
    public void init() => register(Events.LUA_MGR_INIT_COMPLETE, afterInit);

    public void afterInit()
    {
        _LEventTable?.Dispose();
        _LEventTable = LuaManager.instance?.lua?.FindTable("LuaEventCenter");
    }

    static ScriptFunction? FindFire() => _LEventTable is { IsValid: true } table ? table.GetFunction("fire") : null;

    static void FireScripts(string eventType)
    {
        using var fire = FindFire();
        fire?.Call(eventType);
    }

    static void FireScripts<T1>(string eventType, T1 arg1)
    {
        using var fire = FindFire();
        fire?.Call(eventType, arg1);
    }

    static void FireScripts<T1, T2>(string eventType, T1 arg1, T2 arg2)
    {
        using var fire = FindFire();
        fire?.Call(eventType, arg1, arg2);
    }

    static void FireScripts<T1, T2, T3>(string eventType, T1 arg1, T2 arg2, T3 arg3)
    {
        using var fire = FindFire();
        fire?.Call(eventType, arg1, arg2, arg3);
    }

    static void FireScripts<T1, T2, T3, T4>(string eventType, T1 arg1, T2 arg2, T3 arg3, T4 arg4)
    {
        using var fire = FindFire();
        fire?.Call(eventType, arg1, arg2, arg3, arg4);
    }

    static void ForgetScripts() => _LEventTable = null;
}
