using System.Runtime.CompilerServices;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.App;

/// <summary>
/// The scripts' end of the bus: their table "LuaEventCenter", and the members that scripts can call. Program code uses
/// the typed forms.
/// </summary>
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

    public static void register(string eventType, EventCallBack<object> handler) => _eventController.addEventListener(eventType, handler);

    public static void register(string eventType, EventCallBack<object, object> handler) => _eventController.addEventListener(eventType, handler);

    public static void unRegister(string eventType, EventCallBack<object> handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister(string eventType, EventCallBack<object, object> handler) => _eventController.removeEventListener(eventType, handler);

    [OverloadResolutionPriority(-1)]
    public static void fire(string eventType, object arg1, bool canIsTriggerLuaBoo = false) => fire<object>(eventType, arg1, canIsTriggerLuaBoo);

    [OverloadResolutionPriority(-1)]
    public static void fire(string eventType, object arg1, object arg2, bool canIsTriggerLuaBoo = false) =>
        fire<object, object>(eventType, arg1, arg2, canIsTriggerLuaBoo);

    public static void targetRegister(SceneObject target, string eventType, EventCallBack<object> handler) =>
        targetRegister<object>(target, eventType, handler);

    public static void targetRegister(Component target, string eventType, EventCallBack<object> handler) =>
        targetRegister<object>(target, eventType, handler);

    public static void targetRegister(SceneObject target, string eventType, EventCallBack<object, object> handler) =>
        targetRegister<object, object>(target, eventType, handler);

    public static void targetRegister(Component target, string eventType, EventCallBack<object, object> handler) =>
        targetRegister<object, object>(target, eventType, handler);

    public static void targetUnregister(SceneObject target, string eventType, EventCallBack<object> handler) =>
        targetUnregister<object>(target, eventType, handler);

    public static void targetUnregister(Component target, string eventType, EventCallBack<object> handler) =>
        targetUnregister<object>(target, eventType, handler);

    public static void targetUnregister(SceneObject target, string eventType, EventCallBack<object, object> handler) =>
        targetUnregister<object, object>(target, eventType, handler);

    public static void targetUnregister(Component target, string eventType, EventCallBack<object, object> handler) =>
        targetUnregister<object, object>(target, eventType, handler);

    [OverloadResolutionPriority(-1)]
    public static void targetFire(SceneObject target, string eventType, object arg1) => targetFire<object>(target, eventType, arg1);

    [OverloadResolutionPriority(-1)]
    public static void targetFire(Component target, string eventType, object arg1) => targetFire<object>(target, eventType, arg1);

    [OverloadResolutionPriority(-1)]
    public static void targetFire(SceneObject target, string eventType, object arg1, object arg2) =>
        targetFire<object, object>(target, eventType, arg1, arg2);

    [OverloadResolutionPriority(-1)]
    public static void targetFire(Component target, string eventType, object arg1, object arg2) =>
        targetFire<object, object>(target, eventType, arg1, arg2);

    /// <summary>Lets scripts reach the program's typed listeners. The event does not come back to the scripts.</summary>
    public static void fireForLua(string eventType) => fire(eventType);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, int arg1) => fire(eventType, arg1);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, string arg1) => fire(eventType, arg1);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, int arg1, string arg2) => fire(eventType, arg1, arg2);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, string arg1, string arg2) => fire(eventType, arg1, arg2);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, string arg1, string arg2, string arg3) => fire(eventType, arg1, arg2, arg3);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, int arg1, int arg2, string arg3, string arg4) => fire(eventType, arg1, arg2, arg3, arg4);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, ScriptTable arg1) => fire(eventType, arg1);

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
