using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Home;

/// <summary>The tag over a work bench. A script fills it, and says by its field "onProcess" whether the bench works.</summary>
public sealed class SuiteTagProcess : SuiteTag
{
    public const string tag = nameof(SuiteTagProcess);

    const string ScriptModule = "View/HomeLand/ProcessTagComp";

    ScriptTable? tagComp;

    public SuiteTagProcess(SuiteModeData bench, SceneObject pattern) : base(bench.index, tag, pattern)
    {
        suiteData = bench;
        using var module = LuaManager.instance?.lua?.Require(ScriptModule);
        using var create = module?.GetFunction("createComp");
        tagComp = create?.Ask<ScriptTable?>();
        using var onCreate = tagComp?.GetFunction("onCreate");
        onCreate?.Call(tagComp, tagRect, bench.suiteID, bench.suiteType);
    }

    public SuiteModeData suiteData { get; }

    public void UpdateBench()
    {
        if (tagComp is { IsValid: true } && tagComp.Get<bool>("onProcess")) suiteData.PlaySuiteAnim("animProcess");
        else suiteData.StopSuiteAnim();
    }

    public override void Destroy()
    {
        Show(false);
        CallScript("onDestory");
        tagComp?.Dispose();
        tagComp = null;
        base.Destroy();
    }

    protected override void OnShowChanged() => CallScript(isShow ? "onShow" : "onHide");

    /// <summary>When the program ends, the scripts may have gone first.</summary>
    void CallScript(string name)
    {
        using var function = tagComp is { IsValid: true } ? tagComp.GetFunction(name) : null;
        function?.Call(tagComp);
    }
}
