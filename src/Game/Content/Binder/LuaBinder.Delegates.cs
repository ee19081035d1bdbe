/*
 * Registers the delegate types that scripts can turn their functions into. Bind calls
 * BindDelegates once the game's own types are registered, and each closed generic form is
 * registered as a type of its own. A callback signature that is not listed here needs its own
 * entry.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Scripting;
using TcpSocket.Proto;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    /// <summary>
    /// Makers of callbacks: CallBack_string(f) or, with a table as the function's first argument, CallBack_string(f, self).
    /// Where only one kind of callback fits, a plain function will do.
    /// </summary>
    static void BindDelegates(ScriptState state)
    {
        // The program's own callback types go under the empty module name, as the types in game
        // do.
        Register(state, "",
            typeof(CallBack), typeof(CallBack<string>), typeof(CallBack<SceneObject>), typeof(CallBack<Texture>), typeof(CallBack<Material>), typeof(CallBack<Sprite>),
            typeof(CallBack<TextAsset>), typeof(CallBack<AnimatorController>), typeof(CallBack<AnimationClip>), typeof(CallBack<AudioClip>), typeof(CallBack<Font>), typeof(CallBack<ExternalBehavior>),
            typeof(CallBack<int, ScriptByteBuffer>), typeof(CallBack<ScriptByteBuffer>), typeof(CallBackR<SceneObject>),
            typeof(EventCallBack), typeof(EventCallBack<object>), typeof(EventCallBack<object, object>));
        // The general delegates of .NET share the module "System" with the date and time types
        // that BindEngine adds.
        Register(state, "System",
            typeof(Action), typeof(Action<int>), typeof(Action<bool>), typeof(Action<string>), typeof(Action<float>), typeof(Action<SceneObject>), typeof(Action<PointerEvent>),
            typeof(Action<Vector2>), typeof(Action<Vector3>), typeof(Action<Color>), typeof(Action<int, string>),
            typeof(Func<bool>), typeof(Func<int, int>), typeof(Func<float>), typeof(Func<Vector2>), typeof(Func<Vector3>), typeof(Func<Color>),
            typeof(Func<ELogLevel, object, bool>), typeof(Func<CmdPacket, bool>), typeof(Predicate<int>), typeof(Comparison<int>));
    }
}
