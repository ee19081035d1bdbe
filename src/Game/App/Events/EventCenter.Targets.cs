/*
 * Carries events addressed to a single SceneObject, with the event named by plain text.
 * Registration asks ObjectEventDispatcher.Get for the object's dispatcher, while removal and
 * firing ask Find and do nothing when it returns null. The Component forms only pass on their
 * SceneObject, so listening through a component is the same as listening on the object it belongs
 * to. The generic forms follow the same path and differ in the delegate type, which carries up to
 * four argument types.
 */
using Tavrin.Engine;

namespace Tavrin.App;

public sealed partial class EventCenter
{
    /// <summary>
    /// The result of Get is used without a null check, so registering relies on it to return a
    /// dispatcher, unlike Find below.
    /// </summary>
    public static void targetRegister(SceneObject target, string eventType, EventCallBack handler) =>
        ObjectEventDispatcher.Get(target).register(eventType, handler);

    /// <summary>
    /// SceneObject is read at the moment of the call, and a null component throws here, before a
    /// dispatcher is looked up.
    /// </summary>
    public static void targetRegister(Component target, string eventType, EventCallBack handler) =>
        targetRegister(target.SceneObject, eventType, handler);

    /// <summary>
    /// T1 comes from the handler: an EventCallBack of uint makes it uint. The compiler cannot
    /// compare that with a name given as text.
    /// </summary>
    public static void targetRegister<T1>(SceneObject target, string eventType, EventCallBack<T1> handler) =>
        ObjectEventDispatcher.Get(target).register(eventType, handler);

    public static void targetRegister<T1>(Component target, string eventType, EventCallBack<T1> handler) =>
        targetRegister(target.SceneObject, eventType, handler);

    public static void targetRegister<T1, T2>(SceneObject target, string eventType, EventCallBack<T1, T2> handler) =>
        ObjectEventDispatcher.Get(target).register(eventType, handler);

    public static void targetRegister<T1, T2>(Component target, string eventType, EventCallBack<T1, T2> handler) =>
        targetRegister(target.SceneObject, eventType, handler);

    /// <summary>
    /// The order of the types counts too: a callback of uint, float, int is another delegate type
    /// than one of float, uint, int.
    /// </summary>
    public static void targetRegister<T1, T2, T3>(SceneObject target, string eventType, EventCallBack<T1, T2, T3> handler) =>
        ObjectEventDispatcher.Get(target).register(eventType, handler);

    public static void targetRegister<T1, T2, T3>(Component target, string eventType, EventCallBack<T1, T2, T3> handler) =>
        targetRegister(target.SceneObject, eventType, handler);

    public static void targetRegister<T1, T2, T3, T4>(SceneObject target, string eventType, EventCallBack<T1, T2, T3, T4> handler) =>
        ObjectEventDispatcher.Get(target).register(eventType, handler);

    public static void targetRegister<T1, T2, T3, T4>(Component target, string eventType, EventCallBack<T1, T2, T3, T4> handler) =>
        targetRegister(target.SceneObject, eventType, handler);

    /// <summary>
    /// If Find returns null there is no dispatcher to remove from and the call ends quietly, so
    /// clean-up code need not check first.
    /// </summary>
    public static void targetUnregister(SceneObject target, string eventType, EventCallBack handler) =>
        ObjectEventDispatcher.Find(target)?.unRegister(eventType, handler);

    /// <summary>
    /// The component must still give the SceneObject it gave at registration, or the removal is
    /// sent to another object.
    /// </summary>
    public static void targetUnregister(Component target, string eventType, EventCallBack handler) =>
        targetUnregister(target.SceneObject, eventType, handler);

    public static void targetUnregister<T1>(SceneObject target, string eventType, EventCallBack<T1> handler) =>
        ObjectEventDispatcher.Find(target)?.unRegister(eventType, handler);

    public static void targetUnregister<T1>(Component target, string eventType, EventCallBack<T1> handler) =>
        targetUnregister(target.SceneObject, eventType, handler);

    public static void targetUnregister<T1, T2>(SceneObject target, string eventType, EventCallBack<T1, T2> handler) =>
        ObjectEventDispatcher.Find(target)?.unRegister(eventType, handler);

    public static void targetUnregister<T1, T2>(Component target, string eventType, EventCallBack<T1, T2> handler) =>
        targetUnregister(target.SceneObject, eventType, handler);

    public static void targetUnregister<T1, T2, T3>(SceneObject target, string eventType, EventCallBack<T1, T2, T3> handler) =>
        ObjectEventDispatcher.Find(target)?.unRegister(eventType, handler);

    public static void targetUnregister<T1, T2, T3>(Component target, string eventType, EventCallBack<T1, T2, T3> handler) =>
        targetUnregister(target.SceneObject, eventType, handler);

    public static void targetUnregister<T1, T2, T3, T4>(SceneObject target, string eventType, EventCallBack<T1, T2, T3, T4> handler) =>
        ObjectEventDispatcher.Find(target)?.unRegister(eventType, handler);

    public static void targetUnregister<T1, T2, T3, T4>(Component target, string eventType, EventCallBack<T1, T2, T3, T4> handler) =>
        targetUnregister(target.SceneObject, eventType, handler);

    /// <summary>
    /// With no dispatcher the event is simply dropped; this call keeps nothing for listeners that
    /// register later.
    /// </summary>
    public static void targetFire(SceneObject target, string eventType) =>
        ObjectEventDispatcher.Find(target)?.fire(eventType);

    public static void targetFire(Component target, string eventType) =>
        targetFire(target.SceneObject, eventType);

    /// <summary>
    /// Unless spelled out, T1 is the static type of the argument: 5 gives int and 5u gives uint. A
    /// network id therefore has to be passed as a uint here, since the text name cannot correct it.
    /// </summary>
    public static void targetFire<T1>(SceneObject target, string eventType, T1 arg1) =>
        ObjectEventDispatcher.Find(target)?.fire(eventType, arg1);

    public static void targetFire<T1>(Component target, string eventType, T1 arg1) =>
        targetFire(target.SceneObject, eventType, arg1);

    public static void targetFire<T1, T2>(SceneObject target, string eventType, T1 arg1, T2 arg2) =>
        ObjectEventDispatcher.Find(target)?.fire(eventType, arg1, arg2);

    public static void targetFire<T1, T2>(Component target, string eventType, T1 arg1, T2 arg2) =>
        targetFire(target.SceneObject, eventType, arg1, arg2);

    /// <summary>
    /// The caller evaluates the arguments before Find runs, so costly ones are paid for even when
    /// there is no dispatcher.
    /// </summary>
    public static void targetFire<T1, T2, T3>(SceneObject target, string eventType, T1 arg1, T2 arg2, T3 arg3) =>
        ObjectEventDispatcher.Find(target)?.fire(eventType, arg1, arg2, arg3);

    public static void targetFire<T1, T2, T3>(Component target, string eventType, T1 arg1, T2 arg2, T3 arg3) =>
        targetFire(target.SceneObject, eventType, arg1, arg2, arg3);

    public static void targetFire<T1, T2, T3, T4>(SceneObject target, string eventType, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        ObjectEventDispatcher.Find(target)?.fire(eventType, arg1, arg2, arg3, arg4);

    /// <summary>
    /// The inner call infers its types from parameters declared as T1 to T4, so types the caller
    /// spelled out survive the step to the SceneObject form.
    /// </summary>
    public static void targetFire<T1, T2, T3, T4>(Component target, string eventType, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        targetFire(target.SceneObject, eventType, arg1, arg2, arg3, arg4);
}
