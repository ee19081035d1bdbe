using System.Text;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Operations to bind a control to, for trying something out.</summary>
public sealed class FuncTest : Component
{
    /// <summary>What a pack's name must not hold.</summary>
    static readonly string[] spcChars = [" ", ".", "@", "$", "!", "`", "%", "&", "*", "-", "/", "\\"];

    public string TableName = "Test";
    public string FuncName = "";
    public int par1;

    readonly StringBuilder sb = new();

    /// <summary>Calls the scripts' function, if there is one of that name.</summary>
    public void doFunc()
    {
        using var function = LuaManager.FindFunction(TableName, FuncName);
        function?.Call(par1);
    }

    public void joinRoomTest() => LuaHelper.CallLuaFunc(TableName, nameof(joinRoomTest));

    public void doTest() => EventCenter.fire(Events.HUD_AGAINST_AIM_UPDATE, (uint)par1);

    public void doTest2() => Scenes.FindObject("HomeLandManager/AnimCamera")?.Get<ClipPlayer>()?.Play("Camera02");

    public void doTest3() { }

    public void timerTest() => Log.logError("timer test");

    public string joinBundleName(string[] strs)
    {
        sb.Clear().AppendJoin('_', ["resMain", .. strs]);
        foreach (var special in spcChars) sb.Replace(special, "_");
        return sb.ToString();
    }
}
