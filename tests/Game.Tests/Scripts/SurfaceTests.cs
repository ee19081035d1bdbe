/*
 * Checks what Lua scripts can reach of the program: which types they see, which stay hidden, and
 * how values, functions and events cross between the two sides. The constructor starts a minimal
 * script and keeps the running script state, which the tests then share through the lua field.
 * Most checks run a piece of Lua and compare what it returns or leaves in a global. Others change
 * something from Lua and look at the C# object afterwards.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.Scripts;

public sealed class SurfaceTests
{
    /// <summary>Every type of the game that scripts may name.</summary>
    const string Names = """
        Cache AdManager AdCallBackEntity CharacterDataManager BattleEnterModel BattleSceneHelper DotHelper eDotEvent ELayer LayerHelper PoolHelper
        ResHelper EHomeLandType EHomeLandQuickType HomeLandManager HomeLandDataModel TalkRealTimeMgr AutoScrollText CompRankIcon MoveTxt RecAnimation RectAnimation
        RedPointType RedPointNode CircleShaderController RawImageClickCheck LanguageUtilToLua QualityLevel AntiAnliasingLevel TextureQualityLevel ShadowQualityLevel
        MaterialQualityLevel VFXQualityLevel TavrinQualitySettings MobileInfo EPlayMode UIEventListener R7NetworkManagerHUD GameSettings BattleAllSetting SensitivityData
        TweenUtil DriverMgr EventCenter FileUtil ScreenResizeHelper UIImageHelper UIPolygonHelper Util VideoPlayerForLua AntiAddictionMgr AudioConst StateTrackType AudioMgr
        ClientConst eBuildChannel EBuildType ResLoadType GameMain LuaFuncManager DragEventScrollerRect
        MonoSingleton_TalkRealTimeMgr Singleton_DriverMgr Singleton_AntiAddictionMgr MonoSingleton_GameMain
        TcpSocket.TcpSocketClient Sdk.AccountInfor Sdk.Login Sdk.LoginCallBackEntity Sdk.LoginStatus Sdk.LoginType Sdk.Phone Sdk.Purchase Sdk.PurchaseCallbackEntity
        Sdk.PurchaseType Sdk.PurchasedDetail Sdk.SDKHelper ListView.Cell ListView.FScrollView ListView.LuaData
        CallBack CallBack_string CallBack_SceneObject CallBack_Font CallBack_int_ScriptByteBuffer CallBackR_SceneObject EventCallBack EventCallBack_object EventCallBack_object_object
        AdSuccecc AdFail UIEventListener.VoidDelegate UIEventListener.VectorDelegate System.Action_int_string System.Func_CmdPacket_bool
        """;

    /// <summary>
    /// Belongs to the LuaManager that the constructor starts, and xunit makes a new instance of the
    /// class for each case.
    /// </summary>
    readonly ScriptState lua;

    public SurfaceTests()
    {
        // The start script only needs to return a table with a Start function. LuaManager.instance
        // is read after that, not before.
        ScriptFiles.Start("return { Start = function() end }");
        lua = LuaManager.instance!.lua!;
    }

    /// <summary>
    /// Names run over several lines, so both the space and the line break divide them, and empty
    /// pieces are dropped.
    /// </summary>
    static string[] Split(string names) => names.Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries);

    [Fact]
    public void Scripts_see_every_type_that_is_built()
    {
        // Walks a dotted path down from the globals: Sdk.Login reads Sdk from _G and then Login
        // from that table. Once a step gives nil, the rest is skipped. With rawget only what is
        // really stored in a table counts, not what a metatable would supply on demand.
        using var find = lua.Run<ScriptFunction>("""
            return function(path)
                local value = _G
                for name in path:gmatch("[^.]+") do value = value and rawget(value, name) end
                return value ~= nil
            end
            """);
        // Assert.All goes through the whole list before it fails, and the name serves as message,
        // so one run tells all the types that are missing.
        Assert.All(Split(Names), name => Assert.True(find.Ask<string, bool>(name), name));
    }

    [Fact]
    public void A_text_wears_the_font_that_a_script_loads()
    {
        var text = new SceneObject("text").Add<Text>();
        text.Value = "one";
        // The width in the usual font is the yardstick: the text stays "one", so a different width
        // can only come from the new font.
        var usual = text.PreferredWidth;
        using var wear = lua.Run<ScriptFunction>("return function(text) text.Font = ResHelper.LoadFont 'Fonts/noto-sc-bold.otf' end");
        wear.Call(text);
        Assert.NotEqual(usual, text.PreferredWidth);
    }

    /// <summary>
    /// Lua reads an undefined global as nil without an error, so the comparison with nil gives true
    /// just when the name isn't there.
    /// </summary>
    [Theory]
    [InlineData("LuaManager")]
    [InlineData("LuaHelper")]
    [InlineData("LuaBehaviourBase")]
    [InlineData("LuaBehaviour")]
    public void The_host_stays_hidden(string name) => Assert.True(lua.Run<bool>($"return {name} == nil"));

    /// <summary>
    /// Each expression is evaluated in Lua and its result compared as text. Case is ignored, as a
    /// boolean may be spelt True by .NET and true by Lua.
    /// </summary>
    [Theory]
    [InlineData("ELayer.UI:ToString()", "UI")]                                                  // a value of an enum
    [InlineData("tostring(ELayer.New(0) == ELayer.Default)", "True")]                           // a number becomes one
    [InlineData("LanguageUtilToLua.GetCurLanguage()", "简体中文")]                                // a static class
    [InlineData("tostring(LuaFuncManager.Instance)", "Tavrin.Content.LuaFuncManager")]          // a singleton
    [InlineData("tostring(TcpSocket.TcpSocketClient.GetInstance():IsConnected())", "False")]    // a module
    [InlineData("Engine.SceneObject.New('box'):Add(Engine.Text).Name", "box")]                  // a component
    [InlineData("tostring(Engine.Vector2.New(1, 2) * 2)", "<2, 4>")]                            // a value
    [InlineData("System.TimeSpan.FromMinutes(2).TotalSeconds", "120")]                          // the language's own
    [InlineData("tostring(require('Tavrin.Engine.RigidBody') == require('Tavrin.Engine.RigidBody'))", "True")]
    public void Each_kind_of_type_can_be_used(string expression, string expected) =>
        Assert.Equal(expected, lua.Run<object>($"return {expression}")!.ToString(), ignoreCase: true);

    [Fact]
    public void A_boolean_goes_into_the_queue_of_flags()
    {
        lua.Run("""
            LuaFuncManager.Instance:addCustomListener("flag", function(value) got = value end)
            LuaFuncManager.dispatchCustomEvent("flag", true)
            """);
        // The test runs no frames, so it calls Update itself to work off the queue before it reads
        // what the listener got.
        LuaFuncManager.Instance.Update();
        Assert.True(lua.Run<bool>("return got"));
    }

    [Fact]
    public void Scripts_and_program_hear_each_other()
    {
        // The function is registered, removed and registered again under the same name. If removal
        // didn't recognise it as the same function, it would be called twice and heard would read
        // "nil,nil,text". The tostring is needed because NONE is fired without a value, and
        // assigning nil would add nothing to the table.
        lua.Run("""
            heard = {}
            function one(value) heard[#heard + 1] = tostring(value) end
            EventCenter.register("NONE", one)
            EventCenter.register("ONE", EventCallBack_object(one))
            EventCenter.unRegister("NONE", one)
            EventCenter.register("NONE", one)
            """);
        var number = 0;
        // This listener wants an int, so the 5 that Lua fires has to arrive as one.
        EventCenter.register(new EventName<int>("NUMBER"), value => number = value);

        EventCenter.fire("NONE");
        EventCenter.fire("ONE", "text");
        lua.Run("EventCenter.fireForLua('NUMBER', 5)");

        Assert.Equal("nil,text", lua.Run<string>("return table.concat(heard, ',')"));
        Assert.Equal(5, number);
        // A table fits no form of fire, and the failed call must reach C# as a ScriptException
        // that names the method.
        Assert.Contains("invalid arguments to method: EventCenter.fire", Assert.Throws<ScriptException>(() => lua.Run("EventCenter.fire({})")).Message);
    }
}
