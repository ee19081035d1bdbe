using Tavrin.Scripting;

namespace Tavrin.Content;

/// <summary>
/// Tells a script table of its object's life. One that is added to a shown object gets its table after the first
/// notices, so "_Init" is the first call then.
/// </summary>
public sealed class LuaBehaviour : LuaBehaviourBase
{
    /// <summary>Puts "transform", "gameObject" and "rectTransform" into the table and calls its "_Init".</summary>
    public override void SetLuaTable(ScriptTable? lua)
    {
        base.SetLuaTable(lua);
        if (lua is not { IsValid: true }) return;
        lua.Set("transform", Transform);
        lua.Set("gameObject", SceneObject);
        lua.Set("rectTransform", SceneObject.Rect);
        CallFun("_Init");
    }

    protected override void OnCreated() => CallFun("_Awake");

    protected override void OnStart() => CallFun("_Start");

    protected override void OnEnabled()
    {
        CallFun("_OnEnable");
        CallFun("_AddListener");
    }

    protected override void OnDisabled()
    {
        CallFun("_RemoveListener");
        CallFun("_OnDisable");
    }

    protected override void OnDestroyed()
    {
        CallFun("_OnDestroy");
        base.OnDestroyed();
    }
}
