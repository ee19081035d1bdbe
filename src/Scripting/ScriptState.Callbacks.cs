namespace Tavrin.Scripting;

public sealed partial class ScriptState
{
    /// <summary>
    /// By the addresses of function and table. A living callback keeps both from moving on, so an address stands
    /// for the same function as long as its callback is there.
    /// </summary>
    readonly Dictionary<(nint Function, nint Self), WeakReference<ScriptCallback>> callbacks = [];
    int callbacksToKeep = 64;

    /// <summary>The one callback of a script function, together with a table if there is one.</summary>
    internal ScriptCallback GetCallback(int function, int self)
    {
        var table = self != 0 && Lua.TypeOf(Stack, self) == ELuaType.Table ? Lua.ToPointer(Stack, self) : 0;
        var key = (Lua.ToPointer(Stack, function), table);
        if (callbacks.TryGetValue(key, out var known) && known.TryGetTarget(out var callback)) return callback;

        callback = new ScriptCallback(Read<ScriptFunction>(function), table == 0 ? null : Read<ScriptTable>(self));
        callbacks[key] = new WeakReference<ScriptCallback>(callback);
        return callback;
    }

    /// <summary>Drops the entries of collected callbacks, once there may be many.</summary>
    void ForgetCallbacks()
    {
        if (callbacks.Count < callbacksToKeep) return;
        foreach (var (key, callback) in callbacks)
        {
            if (!callback.TryGetTarget(out _)) callbacks.Remove(key);
        }
        callbacksToKeep = Math.Max(64, callbacks.Count * 2);
    }
}
