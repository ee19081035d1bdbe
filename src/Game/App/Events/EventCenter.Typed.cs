/*
 * Puts compile-time checking in front of the events named by text. An EventName carries its
 * argument types, so the compiler matches handlers and fired values against it, and then only its
 * Text travels on. Global calls go to the register, unRegister and fire forms that take a string;
 * target calls go to the string forms for a SceneObject or Component, which find the object's
 * dispatcher. No state is kept here. Names of type PlayerEventName are turned away at compile time
 * by overloads marked as errors.
 */
using Tavrin.Engine;

namespace Tavrin.App;

// The forms that program code uses. They forward to those that take the name as text.
public sealed partial class EventCenter
{
    /// <summary>
    /// Has to be a const because attribute arguments must be compile-time constants. The compiler
    /// shows it as the error text; the method it mentions is plain text, so renaming that method
    /// does not update it.
    /// </summary>
    const string UseTellPlayer = "This code runs for bots too. CharacterNetCore.TellPlayer fires the event only for the person who plays the character.";

    /// <summary>
    /// Passing name.Text selects the string form. Passing name itself would select this same method
    /// and recurse without end.
    /// </summary>
    public static void register(EventName name, EventCallBack handler) => register(name.Text, handler);

    /// <summary>
    /// T1 has to satisfy both parameters: with AGAINST_AI_GRANT it is uint, and an EventCallBack of
    /// int does not compile.
    /// </summary>
    public static void register<T1>(EventName<T1> name, EventCallBack<T1> handler) => register(name.Text, handler);

    public static void register<T1, T2>(EventName<T1, T2> name, EventCallBack<T1, T2> handler) => register(name.Text, handler);

    public static void register<T1, T2, T3>(EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) => register(name.Text, handler);

    /// <summary>
    /// Once Text is taken out, the handler's delegate type is all that still carries the four
    /// argument types to the string form.
    /// </summary>
    public static void register<T1, T2, T3, T4>(EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) => register(name.Text, handler);

    /// <summary>
    /// Use the name used for registering: Text is the key, so another name with other text leads to
    /// other listeners.
    /// </summary>
    public static void unRegister(EventName name, EventCallBack handler) => unRegister(name.Text, handler);

    public static void unRegister<T1>(EventName<T1> name, EventCallBack<T1> handler) => unRegister(name.Text, handler);

    public static void unRegister<T1, T2>(EventName<T1, T2> name, EventCallBack<T1, T2> handler) => unRegister(name.Text, handler);

    public static void unRegister<T1, T2, T3>(EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) => unRegister(name.Text, handler);

    public static void unRegister<T1, T2, T3, T4>(EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) => unRegister(name.Text, handler);

    /// <summary>
    /// The flag is passed by name so that it binds to the script switch and cannot be read as an
    /// event argument.
    /// </summary>
    public static void fire(EventName name, bool canIsTriggerLuaBoo = false) =>
        fire(name.Text, canIsTriggerLuaBoo: canIsTriggerLuaBoo);

    /// <summary>
    /// For an EventName of bool, a lone true after the name is arg1 and the flag stays false; for
    /// an EventName without arguments, the same true is the flag. Spelling out T1 in the inner call
    /// keeps the two apart.
    /// </summary>
    public static void fire<T1>(EventName<T1> name, T1 arg1, bool canIsTriggerLuaBoo = false) =>
        fire<T1>(name.Text, arg1, canIsTriggerLuaBoo: canIsTriggerLuaBoo);

    /// <summary>
    /// The name fixes the types: firing CLIENT_BATTERY_LEVEL with 1 and 2 makes T1 float, so the 1
    /// is converted to 1f. By text alone the same values would be inferred as int and int.
    /// </summary>
    public static void fire<T1, T2>(EventName<T1, T2> name, T1 arg1, T2 arg2, bool canIsTriggerLuaBoo = false) =>
        fire<T1, T2>(name.Text, arg1, arg2, canIsTriggerLuaBoo: canIsTriggerLuaBoo);

    public static void fire<T1, T2, T3>(EventName<T1, T2, T3> name, T1 arg1, T2 arg2, T3 arg3, bool canIsTriggerLuaBoo = false) =>
        fire<T1, T2, T3>(name.Text, arg1, arg2, arg3, canIsTriggerLuaBoo: canIsTriggerLuaBoo);

    /// <summary>
    /// A fifth event argument would need a new EventName, delegate and set of overloads; until
    /// then, related values have to share one argument.
    /// </summary>
    public static void fire<T1, T2, T3, T4>(EventName<T1, T2, T3, T4> name, T1 arg1, T2 arg2, T3 arg3, T4 arg4, bool canIsTriggerLuaBoo = false) =>
        fire<T1, T2, T3, T4>(name.Text, arg1, arg2, arg3, arg4, canIsTriggerLuaBoo: canIsTriggerLuaBoo);

    /// <summary>
    /// Overloads are chosen by the declared type of the argument, and this one matches
    /// PlayerEventName exactly. The attribute then makes the call a compile error, so the empty
    /// body is only there to complete the method.
    /// </summary>
    [Obsolete(UseTellPlayer, error: true)] public static void fire(PlayerEventName name) { }

    /// <summary>
    /// The argument count must match the name's, or the call would not reach this overload and its
    /// explanation.
    /// </summary>
    [Obsolete(UseTellPlayer, error: true)] public static void fire<T1>(PlayerEventName<T1> name, T1 arg1) { }

    [Obsolete(UseTellPlayer, error: true)] public static void fire<T1, T2>(PlayerEventName<T1, T2> name, T1 arg1, T2 arg2) { }

    /// <summary>
    /// The target passes through untouched; a null or outdated one is met only further on, where
    /// the dispatcher is looked up.
    /// </summary>
    public static void targetRegister(SceneObject target, EventName name, EventCallBack handler) =>
        targetRegister(target, name.Text, handler);

    /// <summary>
    /// Goes to the string form for Component, which takes the SceneObject and calls on, so this
    /// route has one step more than the one above.
    /// </summary>
    public static void targetRegister(Component target, EventName name, EventCallBack handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1>(SceneObject target, EventName<T1> name, EventCallBack<T1> handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1>(Component target, EventName<T1> name, EventCallBack<T1> handler) =>
        targetRegister(target, name.Text, handler);

    /// <summary>
    /// Both types are inferred again from the handler, which the name has already forced to the
    /// right delegate type.
    /// </summary>
    public static void targetRegister<T1, T2>(SceneObject target, EventName<T1, T2> name, EventCallBack<T1, T2> handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1, T2>(Component target, EventName<T1, T2> name, EventCallBack<T1, T2> handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1, T2, T3>(SceneObject target, EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1, T2, T3>(Component target, EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1, T2, T3, T4>(SceneObject target, EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) =>
        targetRegister(target, name.Text, handler);

    public static void targetRegister<T1, T2, T3, T4>(Component target, EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) =>
        targetRegister(target, name.Text, handler);

    /// <summary>
    /// Harmless when the object has no dispatcher, because the string form then skips the removal.
    /// </summary>
    public static void targetUnregister(SceneObject target, EventName name, EventCallBack handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister(Component target, EventName name, EventCallBack handler) =>
        targetUnregister(target, name.Text, handler);

    /// <summary>
    /// A handler of other types than the name's is refused by the compiler, so a mismatched removal
    /// cannot slip through as it could by text.
    /// </summary>
    public static void targetUnregister<T1>(SceneObject target, EventName<T1> name, EventCallBack<T1> handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister<T1>(Component target, EventName<T1> name, EventCallBack<T1> handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister<T1, T2>(SceneObject target, EventName<T1, T2> name, EventCallBack<T1, T2> handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister<T1, T2>(Component target, EventName<T1, T2> name, EventCallBack<T1, T2> handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister<T1, T2, T3>(SceneObject target, EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister<T1, T2, T3>(Component target, EventName<T1, T2, T3> name, EventCallBack<T1, T2, T3> handler) =>
        targetUnregister(target, name.Text, handler);

    public static void targetUnregister<T1, T2, T3, T4>(SceneObject target, EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) =>
        targetUnregister(target, name.Text, handler);

    /// <summary>
    /// Keep this in step with the four-argument targetRegister: both must hand on the same Text and
    /// delegate type for the removal to find its listener.
    /// </summary>
    public static void targetUnregister<T1, T2, T3, T4>(Component target, EventName<T1, T2, T3, T4> name, EventCallBack<T1, T2, T3, T4> handler) =>
        targetUnregister(target, name.Text, handler);

    /// <summary>
    /// There is no script flag among the target forms; this path leads to the object's dispatcher
    /// alone.
    /// </summary>
    public static void targetFire(SceneObject target, EventName name) =>
        targetFire(target, name.Text);

    public static void targetFire(Component target, EventName name) =>
        targetFire(target, name.Text);

    /// <summary>
    /// T1 is written out so that the type declared by the name is used: for an EventName of uint
    /// the value goes on as uint.
    /// </summary>
    public static void targetFire<T1>(SceneObject target, EventName<T1> name, T1 arg1) =>
        targetFire<T1>(target, name.Text, arg1);

    public static void targetFire<T1>(Component target, EventName<T1> name, T1 arg1) =>
        targetFire<T1>(target, name.Text, arg1);

    /// <summary>
    /// Arguments keep the order of the name's types; two of the same type, such as two ints, can be
    /// swapped without a compile error.
    /// </summary>
    public static void targetFire<T1, T2>(SceneObject target, EventName<T1, T2> name, T1 arg1, T2 arg2) =>
        targetFire<T1, T2>(target, name.Text, arg1, arg2);

    public static void targetFire<T1, T2>(Component target, EventName<T1, T2> name, T1 arg1, T2 arg2) =>
        targetFire<T1, T2>(target, name.Text, arg1, arg2);

    public static void targetFire<T1, T2, T3>(SceneObject target, EventName<T1, T2, T3> name, T1 arg1, T2 arg2, T3 arg3) =>
        targetFire<T1, T2, T3>(target, name.Text, arg1, arg2, arg3);

    public static void targetFire<T1, T2, T3>(Component target, EventName<T1, T2, T3> name, T1 arg1, T2 arg2, T3 arg3) =>
        targetFire<T1, T2, T3>(target, name.Text, arg1, arg2, arg3);

    public static void targetFire<T1, T2, T3, T4>(SceneObject target, EventName<T1, T2, T3, T4> name, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        targetFire<T1, T2, T3, T4>(target, name.Text, arg1, arg2, arg3, arg4);

    /// <summary>
    /// The types stay fixed through both further steps, the Component form and then the SceneObject
    /// form.
    /// </summary>
    public static void targetFire<T1, T2, T3, T4>(Component target, EventName<T1, T2, T3, T4> name, T1 arg1, T2 arg2, T3 arg3, T4 arg4) =>
        targetFire<T1, T2, T3, T4>(target, name.Text, arg1, arg2, arg3, arg4);
}
