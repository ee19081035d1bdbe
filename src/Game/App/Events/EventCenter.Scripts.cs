/*
 * Joins scripts, which know events as text, to the typed event system. Text registrations go to
 * the event controller, while firing wraps the text in an EventName whose type arguments say what
 * the listeners take. In the other direction, init waits for the script machine, afterInit keeps
 * the scripts' table, and FindScriptsFire gets its fire function for each call.
 */
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.App;

// For the scripts alone, which know events as text: their table "LuaEventCenter", and the forms that they can call.
public sealed partial class EventCenter
{
    /// <summary>
    /// Null until afterInit has found the table, and tested for IsValid before each use.
    /// </summary>
    static ScriptTable? _LEventTable;

    /// <summary>Binds the scripts' event table as soon as their machine is ready.</summary>
    public void init() => register(Events.LUA_MGR_INIT_COMPLETE, afterInit);

    /// <summary>
    /// Can run again for a new machine: the old table is released before the new one is looked up.
    /// Without a manager or machine the field becomes null, and FindScriptsFire then finds nothing.
    /// </summary>
    public void afterInit()
    {
        _LEventTable?.Dispose();
        _LEventTable = LuaManager.instance?.lua?.FindTable("LuaEventCenter");
    }

    /// <summary>
    /// The caller owns the function and disposes of it, as fireWithMore does. Null means that there
    /// is no usable table or function.
    /// </summary>
    static ScriptFunction? FindScriptsFire() => _LEventTable is { IsValid: true } table ? table.GetFunction("fire") : null;

    public static void register(string eventType, EventCallBack handler) => _eventController.addEventListener(eventType, handler);

    /// <summary>
    /// The argument arrives as object. EventCallBack&lt;int&gt; is an unrelated delegate type and
    /// does not fit here, so a handler casts the value itself.
    /// </summary>
    public static void register(string eventType, EventCallBack<object> handler) => _eventController.addEventListener(eventType, handler);

    public static void register(string eventType, EventCallBack<object, object> handler) => _eventController.addEventListener(eventType, handler);

    /// <summary>
    /// Pass the delegate that was registered; a lambda written out anew is a different one.
    /// </summary>
    public static void unRegister(string eventType, EventCallBack handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister(string eventType, EventCallBack<object> handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister(string eventType, EventCallBack<object, object> handler) => _eventController.removeEventListener(eventType, handler);

    public static void fire(string eventType, bool canIsTriggerLuaBoo = false) => fire(new EventName(eventType), canIsTriggerLuaBoo);

    /// <summary>
    /// A bool given alone after the text binds to the flag of the overload above. To send it as
    /// arg1, cast it to object.
    /// </summary>
    public static void fire(string eventType, object arg1, bool canIsTriggerLuaBoo = false) =>
        fire(new EventName<object>(eventType), arg1, canIsTriggerLuaBoo);

    /// <summary>
    /// Likewise, a bool as the second argument is taken as the flag of the one-argument form unless
    /// it is cast to object.
    /// </summary>
    public static void fire(string eventType, object arg1, object arg2, bool canIsTriggerLuaBoo = false) =>
        fire(new EventName<object, object>(eventType), arg1, arg2, canIsTriggerLuaBoo);

    /// <summary>Fires an event for both, and tells the scripts one thing more. The listeners take exactly what the name says.</summary>
    public static void fireWithMore<T1, T2, TMore>(EventName<T1, T2> name, T1 arg1, T2 arg2, TMore moreForScripts)
    {
        // The typed listeners come first, with just the two arguments of the name; the scripts are
        // called afterwards with a third.
        fire(name, arg1, arg2);
        // Looked up for each call and disposed of when the method ends. If it is null, only the
        // extra call to the scripts is skipped.
        using var scripts = FindScriptsFire();
        scripts?.Call(name.Text, arg1, arg2, moreForScripts);
    }

    /// <summary>
    /// Builds the EventName that matches the handler's arguments and leaves the rest to the typed
    /// overload.
    /// </summary>
    public static void targetRegister(IHasSceneObject target, string eventType, EventCallBack handler) =>
        targetRegister(target, new EventName(eventType), handler);

    public static void targetRegister(IHasSceneObject target, string eventType, EventCallBack<object> handler) =>
        targetRegister(target, new EventName<object>(eventType), handler);

    public static void targetRegister(IHasSceneObject target, string eventType, EventCallBack<object, object> handler) =>
        targetRegister(target, new EventName<object, object>(eventType), handler);

    /// <summary>
    /// Builds its name just as targetRegister does, so give it the same target, text and handler.
    /// </summary>
    public static void targetUnregister(IHasSceneObject target, string eventType, EventCallBack handler) =>
        targetUnregister(target, new EventName(eventType), handler);

    public static void targetUnregister(IHasSceneObject target, string eventType, EventCallBack<object> handler) =>
        targetUnregister(target, new EventName<object>(eventType), handler);

    public static void targetUnregister(IHasSceneObject target, string eventType, EventCallBack<object, object> handler) =>
        targetUnregister(target, new EventName<object, object>(eventType), handler);

    public static void targetFire(IHasSceneObject target, string eventType) => targetFire(target, new EventName(eventType));

    /// <summary>
    /// An int passed here travels boxed under EventName&lt;object&gt;, not under
    /// EventName&lt;int&gt;; a listener for the latter needs the typed overload.
    /// </summary>
    public static void targetFire(IHasSceneObject target, string eventType, object arg1) =>
        targetFire(target, new EventName<object>(eventType), arg1);

    public static void targetFire(IHasSceneObject target, string eventType, object arg1, object arg2) =>
        targetFire(target, new EventName<object, object>(eventType), arg1, arg2);

    /// <summary>Lets scripts reach the program's typed listeners. The event does not come back to the scripts.</summary>
    public static void fireForLua(string eventType) => fire(eventType);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, int arg1) => fire(new EventName<int>(eventType), arg1);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, string arg1) => fire(new EventName<string>(eventType), arg1);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, int arg1, string arg2) => fire(new EventName<int, string>(eventType), arg1, arg2);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, string arg1, string arg2) => fire(new EventName<string, string>(eventType), arg1, arg2);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, string arg1, string arg2, string arg3) =>
        fire(new EventName<string, string, string>(eventType), arg1, arg2, arg3);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, int arg1, int arg2, string arg3, string arg4) =>
        fire(new EventName<int, int, string, string>(eventType), arg1, arg2, arg3, arg4);

    /// <inheritdoc cref="fireForLua(string)"/>
    public static void fireForLua(string eventType, ScriptTable arg1) => fire(new EventName<ScriptTable>(eventType), arg1);
}
