using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>
/// Holds a script table and calls its functions by name when the engine notifies the component. The table is their
/// first argument; what it lacks is not called. Scripts add one of these through their module "reflection".
/// </summary>
public abstract class LuaBehaviourBase : Component
{
    protected ScriptTable? lua;

    public virtual void SetLuaTable(ScriptTable? lua) => this.lua = lua;

    protected override void OnDestroyed()
    {
        lua?.Dispose();
        lua = null;
    }

    /// <summary>An error of the script is logged and goes no further.</summary>
    protected void CallFun(string name, PointerEvent? e = null)
    {
        if (lua is not { IsValid: true }) return;
        try
        {
            using var function = lua.GetFunction(name);
            if (e == null) function?.Call(lua);
            else function?.Call(lua, e);
        }
        catch (ScriptException error)
        {
            EngineLog.Error(error, this);
        }
    }

    /// <summary>Whether a table has a function under one of the names.</summary>
    protected static bool HasAny(ScriptTable cls, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            using var function = cls.GetFunction(name);
            if (function != null) return true;
        }
        return false;
    }
}
