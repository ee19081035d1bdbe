/*
 * Routes global events to one EventController and single-object events to ObjectEventDispatcher,
 * with the Text of a typed name as the key. A global fire runs its listeners at once, on the
 * caller's thread, and only then turns to the scripts if asked. Target calls accept anything with
 * a SceneObject and have no script step. The controller, instance and script table are static, so
 * they outlive a session until the callback set up in the static constructor clears them.
 */
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// The process-wide event bus, and the way to the events of a single object. Look up an event's name in
/// <see cref="Events"/>: it says what its listeners take.
/// </summary>
public sealed partial class EventCenter
{
    const string UseTellPlayer = "This code runs for bots too. CharacterNetCore.TellPlayer fires the event only for the person who plays the character.";

    /// <summary>
    /// One controller for the life of the process: a reset empties it and does not replace it, so
    /// references to it stay valid.
    /// </summary>
    static readonly EventController _eventController = new();
    static EventCenter? instance;

    /// <summary>
    /// Runs once, before the first use of a static member or instance, and after the field
    /// initialisers, so the controller exists when the callback is stored.
    /// </summary>
    static EventCenter() => Statics.OnReset(() =>
    {
        // Clear also forgets permanent names and their marks, which cleanUp would keep.
        _eventController.Clear();
        instance = null;
        _LEventTable = null;
    });

    /// <summary>
    /// Made on first use, and again after a reset, so an instance held across a reset is no longer
    /// the one returned here.
    /// </summary>
    public static EventCenter Instance => instance ??= new EventCenter();

    /// <summary>
    /// A live view, not a copy: registering a new name while enumerating it breaks the enumeration.
    /// Its arrays are the ones a fire walks through, so do not write to them.
    /// </summary>
    public static IReadOnlyDictionary<string, Delegate[]> theRouter => _eventController.theRouter;

    /// <summary>
    /// May come before any listener exists, since only the name is stored. Marking twice changes
    /// nothing.
    /// </summary>
    public static void markAsPermanent(string eventType) => _eventController.markAsPermanent(eventType);

    /// <summary>Drops all listeners but those of permanent names.</summary>
    public static void cleanUp() => _eventController.cleanUp();

    /// <summary>
    /// The name dictates the handler's type. A handler already registered is skipped with a
    /// warning, and two names that share a text but not their types end in an ArgumentException.
    /// </summary>
    public static void register<TCallBack>(EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate =>
        _eventController.addEventListener(name.Text, handler);

    /// <summary>
    /// Handlers are compared by equality: the same method on the same object matches, a newly
    /// written lambda does not. An unknown handler is ignored.
    /// </summary>
    public static void unRegister<TCallBack>(EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate =>
        _eventController.removeEventListener(name.Text, handler);

    /// <summary>Calls the listeners, then the scripts where <paramref name="canIsTriggerLuaBoo"/> says so.</summary>
    public static void fire(EventName name, bool canIsTriggerLuaBoo = false)
    {
        // An exception in a listener is logged by the controller, so the remaining listeners and
        // the script step still run.
        _eventController.triggerEvent(name.Text);
        // FindScriptsFire may return null, and then both the call and the disposal are skipped.
        // Otherwise using disposes the result even if Call throws.
        if (canIsTriggerLuaBoo) using (var scripts = FindScriptsFire()) scripts?.Call(name.Text);
    }

    /// <inheritdoc cref="fire(EventName, bool)"/>
    public static void fire<T1>(EventName<T1> name, T1 arg1, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(name.Text, arg1);
        if (canIsTriggerLuaBoo) using (var scripts = FindScriptsFire()) scripts?.Call(name.Text, arg1);
    }

    /// <inheritdoc cref="fire(EventName, bool)"/>
    public static void fire<T1, T2>(EventName<T1, T2> name, T1 arg1, T2 arg2, bool canIsTriggerLuaBoo = false)
    {
        // Both values are packed into one tuple for the controller, which unpacks them for each
        // listener.
        _eventController.triggerEvent(name.Text, arg1, arg2);
        if (canIsTriggerLuaBoo) using (var scripts = FindScriptsFire()) scripts?.Call(name.Text, arg1, arg2);
    }

    /// <inheritdoc cref="fire(EventName, bool)"/>
    public static void fire<T1, T2, T3>(EventName<T1, T2, T3> name, T1 arg1, T2 arg2, T3 arg3, bool canIsTriggerLuaBoo = false)
    {
        _eventController.triggerEvent(name.Text, arg1, arg2, arg3);
        if (canIsTriggerLuaBoo) using (var scripts = FindScriptsFire()) scripts?.Call(name.Text, arg1, arg2, arg3);
    }

    /// <inheritdoc cref="fire(EventName, bool)"/>
    public static void fire<T1, T2, T3, T4>(EventName<T1, T2, T3, T4> name, T1 arg1, T2 arg2, T3 arg3, T4 arg4, bool canIsTriggerLuaBoo = false)
    {
        // A listener that registers another during this call does not extend it: the controller
        // walks the array it began with.
        _eventController.triggerEvent(name.Text, arg1, arg2, arg3, arg4);
        if (canIsTriggerLuaBoo) using (var scripts = FindScriptsFire()) scripts?.Call(name.Text, arg1, arg2, arg3, arg4);
    }

    /// <summary>
    /// Stops a PlayerEventName from being fired here at compile time, before the code can run for a
    /// bot.
    /// </summary>
    [Obsolete(UseTellPlayer, error: true)] public static void fire(PlayerEventName name) { }

    [Obsolete(UseTellPlayer, error: true)] public static void fire<T1>(PlayerEventName<T1> name, T1 arg1) { }

    [Obsolete(UseTellPlayer, error: true)] public static void fire<T1, T2>(PlayerEventName<T1, T2> name, T1 arg1, T2 arg2) { }

    /// <summary>Listens to what is fired at this one object.</summary>
    public static void targetRegister<TCallBack>(IHasSceneObject target, EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate =>
        ObjectEventDispatcher.Get(target.SceneObject).register(name.Text, handler);

    /// <summary>
    /// Find may return null, and the removal is then skipped, whereas targetRegister above uses the
    /// result of Get directly.
    /// </summary>
    public static void targetUnregister<TCallBack>(IHasSceneObject target, EventNameBase<TCallBack> name, TCallBack handler) where TCallBack : Delegate =>
        ObjectEventDispatcher.Find(target)?.unRegister(name.Text, handler);

    /// <summary>
    /// Does not go through _eventController, so listeners added with register are not called from
    /// here.
    /// </summary>
    public static void targetFire(IHasSceneObject target, EventName name) =>
        ObjectEventDispatcher.Find(target)?.fire(name.Text);

    public static void targetFire<T1>(IHasSceneObject target, EventName<T1> name, T1 arg1) =>
        ObjectEventDispatcher.Find(target)?.fire(name.Text, arg1);

    public static void targetFire<T1, T2>(IHasSceneObject target, EventName<T1, T2> name, T1 arg1, T2 arg2) =>
        ObjectEventDispatcher.Find(target)?.fire(name.Text, arg1, arg2);

    public static void targetFire<T1, T2, T3>(IHasSceneObject target, EventName<T1, T2, T3> name, T1 arg1, T2 arg2, T3 arg3) =>
        ObjectEventDispatcher.Find(target)?.fire(name.Text, arg1, arg2, arg3);

    /// <summary>
    /// T1 to T4 are inferred from the parameters, whose types the name has already fixed.
    /// </summary>
    public static void targetFire<T1, T2, T3, T4>(IHasSceneObject target, EventName<T1, T2, T3, T4> name, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        ObjectEventDispatcher.Find(target)?.fire(name.Text, arg1, arg2, arg3, arg4);
}
