/*
 * Gives a scene object its own event controller, so that handlers registered on one object do not
 * hear what is fired at another. Get adds the component on demand, while Find only looks for it.
 * Registering, removing and firing all go to the same controller, keyed by the event's text.
 */
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>The events of one scene object. They never reach the bus or the scripts.</summary>
public sealed class ObjectEventDispatcher : Component
{
    readonly EventController _eventController = new();

    /// <summary>The handlers of each event.</summary>
    public IReadOnlyDictionary<string, Delegate[]> theRouter => _eventController.theRouter;

    /// <summary>The dispatcher of an object, added when it has none.</summary>
    public static ObjectEventDispatcher Get(SceneObject obj) => obj.GetOrAdd<ObjectEventDispatcher>();

    /// <summary>
    /// Null when the object has no dispatcher; unlike Get, looking here does not add one.
    /// </summary>
    internal static ObjectEventDispatcher? Find(IHasSceneObject target) => target.SceneObject.Get<ObjectEventDispatcher>();

    /// <summary>
    /// The handler is a plain Delegate, so the compiler does not check its parameters against the
    /// arguments given to fire.
    /// </summary>
    public void register(string eventType, Delegate handler) => _eventController.addEventListener(eventType, handler);

    public void unRegister(string eventType, Delegate handler) => _eventController.removeEventListener(eventType, handler);

    public void fire(string eventType) => _eventController.triggerEvent(eventType);

    public void fire<T1>(string eventType, T1 arg1) => _eventController.triggerEvent(eventType, arg1);

    public void fire<T1, T2>(string eventType, T1 arg1, T2 arg2) => _eventController.triggerEvent(eventType, arg1, arg2);

    public void fire<T1, T2, T3>(string eventType, T1 arg1, T2 arg2, T3 arg3) => _eventController.triggerEvent(eventType, arg1, arg2, arg3);

    public void fire<T1, T2, T3, T4>(string eventType, T1 arg1, T2 arg2, T3 arg3, T4 arg4) => _eventController.triggerEvent(eventType, arg1, arg2, arg3, arg4);

    protected override void ForgetListeners() => _eventController.Clear();
}
