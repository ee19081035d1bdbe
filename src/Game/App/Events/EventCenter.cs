using System.Runtime.CompilerServices;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// The process-wide event bus. Look up an event's name and argument types in <see cref="Events"/> before you register
/// or fire: only listeners of exactly these types hear it.
/// </summary>
public sealed partial class EventCenter
{
    static readonly EventController _eventController = new();
    static EventCenter? instance;

    static EventCenter() => Statics.OnReset(() =>
    {
        _eventController.Clear();
        instance = null;
        ForgetScripts();
    });

    public static EventCenter Instance => instance ??= new EventCenter();

    public static IReadOnlyDictionary<string, Delegate[]> theRouter => _eventController.theRouter;

    public static void markAsPermanent(string eventType) => _eventController.markAsPermanent(eventType);

    /// <summary>Drops all listeners but those of permanent names.</summary>
    public static void cleanUp() => _eventController.cleanUp();

    public static void register(string eventType, EventCallBack handler) => _eventController.addEventListener(eventType, handler);

    public static void register<T1>(string eventType, EventCallBack<T1> handler) => _eventController.addEventListener(eventType, handler);

    public static void register<T1, T2>(string eventType, EventCallBack<T1, T2> handler) => _eventController.addEventListener(eventType, handler);

    public static void register<T1, T2, T3>(string eventType, EventCallBack<T1, T2, T3> handler) => _eventController.addEventListener(eventType, handler);

    public static void register<T1, T2, T3, T4>(string eventType, EventCallBack<T1, T2, T3, T4> handler) => _eventController.addEventListener(eventType, handler);

    public static void unRegister(string eventType, EventCallBack handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister<T1>(string eventType, EventCallBack<T1> handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister<T1, T2>(string eventType, EventCallBack<T1, T2> handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister<T1, T2, T3>(string eventType, EventCallBack<T1, T2, T3> handler) => _eventController.removeEventListener(eventType, handler);

    public static void unRegister<T1, T2, T3, T4>(string eventType, EventCallBack<T1, T2, T3, T4> handler) => _eventController.removeEventListener(eventType, handler);

    /// <summary>
    /// Calls the listeners, then the scripts where <paramref name="canIsTriggerLuaBoo"/> says so. Always pass that one
    /// by name: without it, a last bool is an argument of the event.
    /// </summary>
    [OverloadResolutionPriority(0)]
    public static void fire(string eventType, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(eventType);
        if (canIsTriggerLuaBoo) FireScripts(eventType);
    }

    /// <inheritdoc cref="fire(string, bool)"/>
    [OverloadResolutionPriority(1)]
    public static void fire<T1>(string eventType, T1 arg1, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(eventType, arg1);
        if (canIsTriggerLuaBoo) FireScripts(eventType, arg1);
    }

    /// <inheritdoc cref="fire(string, bool)"/>
    [OverloadResolutionPriority(2)]
    public static void fire<T1, T2>(string eventType, T1 arg1, T2 arg2, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(eventType, arg1, arg2);
        if (canIsTriggerLuaBoo) FireScripts(eventType, arg1, arg2);
    }

    /// <inheritdoc cref="fire(string, bool)"/>
    [OverloadResolutionPriority(3)]
    public static void fire<T1, T2, T3>(string eventType, T1 arg1, T2 arg2, T3 arg3, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(eventType, arg1, arg2, arg3);
        if (canIsTriggerLuaBoo) FireScripts(eventType, arg1, arg2, arg3);
    }

    /// <inheritdoc cref="fire(string, bool)"/>
    [OverloadResolutionPriority(4)]
    public static void fire<T1, T2, T3, T4>(string eventType, T1 arg1, T2 arg2, T3 arg3, T4 arg4, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(eventType, arg1, arg2, arg3, arg4);
        if (canIsTriggerLuaBoo) FireScripts(eventType, arg1, arg2, arg3, arg4);
    }
}
