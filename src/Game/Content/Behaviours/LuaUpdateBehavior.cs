using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>Gives a script table its frames. The functions are looked up once, with the table.</summary>
public sealed class LuaUpdateBehavior : LuaBehaviourBase
{
    ScriptFunction? update;
    ScriptFunction? lateUpdate;

    public static bool Have(ScriptTable cls) => HasAny(cls, "Update", "LateUpdate");

    /// <summary>Takes "Update" and "lateUpdate"; scripts rely on the small letter, though <see cref="Have"/> asks for the large one.</summary>
    public override void SetLuaTable(ScriptTable? lua)
    {
        base.SetLuaTable(lua);
        Release();
        update = lua?.GetFunction("Update");
        lateUpdate = lua?.GetFunction("lateUpdate");
    }

    protected override void OnFrame()
    {
        if (update is { IsValid: true }) update.Call(lua);
    }

    protected override void OnLateFrame()
    {
        if (lateUpdate is { IsValid: true }) lateUpdate.Call(lua);
    }

    protected override void OnDestroyed()
    {
        Release();
        base.OnDestroyed();
    }

    void Release()
    {
        update?.Dispose();
        lateUpdate?.Dispose();
        update = lateUpdate = null;
    }
}
