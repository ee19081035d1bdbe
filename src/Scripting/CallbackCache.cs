namespace Tavrin.Scripting;

/// <summary>Gives a script function the same callback each time, so that what was added can be removed again.</summary>
sealed class CallbackCache(ScriptState state)
{
    const int FewCallbacks = 64;

    /// <summary>
    /// By the addresses of function and table. A living callback keeps both from moving on, so an address stands
    /// for the same function as long as its callback is there.
    /// </summary>
    readonly Dictionary<(nint Function, nint Self), WeakReference<ScriptCallback>> callbacks = [];
    int callbacksToKeep = FewCallbacks;

    /// <summary>The one callback of a script function, together with a table if there is one.</summary>
    public ScriptCallback Get(int function, int self)
    {
        var table = self != 0 && Lua.TypeOf(state.Stack, self) == ELuaType.Table ? Lua.ToPointer(state.Stack, self) : 0;
        var key = (Lua.ToPointer(state.Stack, function), table);
        if (callbacks.TryGetValue(key, out var known) && known.TryGetTarget(out var callback)) return callback;

        callback = new ScriptCallback(state.Read<ScriptFunction>(function), table == 0 ? null : state.Read<ScriptTable>(self));
        callbacks[key] = new WeakReference<ScriptCallback>(callback);
        return callback;
    }

    /// <summary>Drops the entries of collected callbacks, once there may be many.</summary>
    public void ForgetCollected()
    {
        if (callbacks.Count < callbacksToKeep) return;
        foreach (var (key, callback) in callbacks)
        {
            if (!callback.TryGetTarget(out _)) callbacks.Remove(key);
        }
        callbacksToKeep = Math.Max(FewCallbacks, callbacks.Count * 2);
    }
}
