using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>
/// Carries events from any thread to the scripts, which listen by name. They arrive once a frame. One that nobody
/// listens to by then is lost.
/// </summary>
public sealed class LuaFuncManager
{
    static readonly Lock m_lockObject = new();
    static readonly Queue<(string Name, byte[] Data)> mByteEvents = new();
    static readonly Queue<(string Name, ScriptByteBuffer Data)> mLuaByteEvents = new();
    static readonly Queue<(string Name, bool Data)> mBoolEvents = new();
    static readonly Queue<(string Name, string Data)> mStringEvents = new();
    static LuaFuncManager? _instance;

    readonly Dictionary<string, ScriptFunction> luaFuncDic = [];

    static LuaFuncManager() => Statics.OnReset(() =>
    {
        lock (m_lockObject)
        {
            mByteEvents.Clear();
            mLuaByteEvents.Clear();
            mBoolEvents.Clear();
            mStringEvents.Clear();
        }
        _instance = null;
    });

    public static LuaFuncManager Instance => _instance ??= new LuaFuncManager();

    /// <summary>Sets the one listener of an event.</summary>
    public void addCustomListener(string funcName, ScriptFunction func) => luaFuncDic[funcName] = func;

    /// <summary>Any thread may call it.</summary>
    public static void dispatchCustomEvent(string _event, byte[] data) => Add(mByteEvents, _event, data);

    /// <inheritdoc cref="dispatchCustomEvent(string, byte[])"/>
    public static void dispatchCustomEvent(string _event, ScriptByteBuffer data) => Add(mLuaByteEvents, _event, data);

    /// <inheritdoc cref="dispatchCustomEvent(string, byte[])"/>
    public static void dispatchCustomEvent(string _event, bool data) => Add(mBoolEvents, _event, data);

    /// <inheritdoc cref="dispatchCustomEvent(string, byte[])"/>
    public static void dispatchCustomEvent(string _event, string data) => Add(mStringEvents, _event, data);

    /// <summary>
    /// Calls the listeners, kind by kind, with what came in meanwhile too. A failing one ends it; the rest follows in
    /// the next frame.
    /// </summary>
    public void Update()
    {
        Drain(mByteEvents);
        Drain(mLuaByteEvents);
        Drain(mBoolEvents);
        Drain(mStringEvents);
    }

    static void Add<T>(Queue<(string, T)> events, string name, T data)
    {
        lock (m_lockObject) events.Enqueue((name, data));
    }

    /// <summary>No listener runs under the lock, so the threads that report never wait for scripts.</summary>
    void Drain<T>(Queue<(string Name, T Data)> events)
    {
        while (true)
        {
            (string Name, T Data) next;
            lock (m_lockObject)
            {
                if (!events.TryDequeue(out next)) return;
            }
            if (!luaFuncDic.TryGetValue(next.Name, out var listener)) continue;
            if (listener.IsValid) listener.Call(next.Data);
            else EngineLog.Error("eventLua =======================" + next.Name);
        }
    }
}
