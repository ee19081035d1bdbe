/*
 * Checks the script host from its start to its destruction: application notices, frame callbacks,
 * script errors, calls to global functions and forwarded events. Each test first hands the text of
 * a main script to ScriptFiles.Start, after which LuaManager.instance holds the running Lua state.
 * Results are left in Lua globals and read back with small snippets run in that same state.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.Content;

public sealed class LuaManagerTests
{
    /// <summary>
    /// Start adds the global common to its entry, so "startcommon" shows that the common script ran
    /// before Main.Start; otherwise the entry would end in "nil".
    /// </summary>
    const string Main = """
        Main = { heard = {} }
        function Main.Start(notice) Main.heard[1] = "start" .. notice .. tostring(common) end
        function Main.OnApplicationFocus(has) Main.heard[#Main.heard + 1] = "focus " .. tostring(has) end
        function Main.OnApplicationQuit() Main.heard[#Main.heard + 1] = "quit" end
        function Main.onApplicationQuit() Main.heard[#Main.heard + 1] = "game quit" end
        return Main
        """;

    static string Heard => LuaManager.instance!.lua!.Run<string>("return table.concat(Main.heard, ', ')");

    [Fact]
    public void It_starts_the_scripts_and_passes_on_notices()
    {
        ScriptFiles.Start(Main, ("common/common", "common = 'common'"));
        Assert.Equal("startcommon", Heard);

        Application.SetFocus(false);
        // Main has no function for pausing, so this leaves no entry and raises nothing that stops
        // the next call.
        Application.SetPaused(true);
        // Names are matched by case: this reaches "game quit", not the "quit" of
        // OnApplicationQuit.
        LuaHelper.CallLuaFunc("Main", "onApplicationQuit");

        Assert.Equal("startcommon, focus false, game quit", Heard);
        GameWorld.TakeErrors();
    }

    [Fact]
    public void Scripts_get_frames_and_steps_until_the_host_is_destroyed()
    {
        // The first callback adds 100 and removes itself while the callbacks are being run, which
        // must not skip the second. The second brings the count to 101, 102 and 103, and fails in
        // the third frame; the late callback still runs in that frame.
        ScriptFiles.Start("""
            frame = require "frame"
            frames, late, steps = 0, 0, 0
            local function once() frames = frames + 100 frame.stop(once) end
            frame.each(once)
            frame.each(function(delta, real) frames = frames + 1 if frames > 102 then error("enough") end end)
            frame.late(function() late = late + 1 end)
            frame.step(function(delta) steps = steps + delta end)
            return { Start = function() end }
            """);
        var lua = LuaManager.instance!.lua!;

        GameWorld.RunFrames(3);

        Assert.Equal(103, lua.Run<int>("return frames"));
        Assert.Equal(3, lua.Run<int>("return late"));
        Assert.Equal(0.04, lua.Run<double>("return steps"), 3);
        Assert.Contains("enough", Assert.Single(GameWorld.TakeErrors()));

        LuaManager.obj!.DestroyNow();
        GameWorld.RunFrames(1);
        Assert.False(lua.IsRunning);
        Assert.Null(LuaManager.instance);
        Assert.Equal("", LuaHelper.CallGetPlayerNetId());
    }

    /// <summary>
    /// The first script fails while it is loaded, the second when its Start is called; both errors
    /// must come out of ScriptFiles.Start.
    /// </summary>
    [Theory]
    [InlineData("error('broken')")]
    [InlineData("return { Start = function() error('broken') end }")]
    public void A_script_error_leaves_init(string main) =>
        Assert.EndsWith("broken", Assert.Throws<ScriptException>(() => ScriptFiles.Start(main)).Message);

    [Fact]
    public void Calls_find_their_functions_afresh_or_keep_them()
    {
        ScriptFiles.Start("return { Start = function() end }");
        var lua = LuaManager.instance!.lua!;
        // With no gGame table yet the answer falls back to 1, and with no ViewHelper the view is
        // null.
        Assert.Equal(1, LuaManager.GetPlayerSex());
        Assert.Null(LuaManager.getViewObj("Bag"));

        var view = new SceneObject("view");
        // Puts the C# object into a Lua global, so that the views returned later can be compared
        // by reference.
        using (var set = lua.Run<ScriptFunction>("return function(object) view = object end")) set.Call(view);
        lua.Run("""
            ViewType = { BagView = "bag" }
            ViewHelper = {
                showView = function(name) said = name end,
                showFlowMsg = function(text) said = "1" .. text end,
                getShowViewObj = function(name) if name == "Bag" then return view elseif name == "Bad" then return 5 end end,
                showGazeKillerView = function(info, weapon, skills, id) said = info:get_Item("name") .. weapon.Count .. skills:get_Item(1) .. id end,
            }
            gGame = { player = { GetPlayerNetId = function() return "id" end, GetPlayerSex = function() return 2.9 end } }
            """);

        // The text is a path into the Lua globals, so showView gets its value "bag" and not the
        // path itself.
        LuaManager.CallOpenView("ViewType.BagView");
        Assert.Equal("bag", Said());
        LuaManager.CallViewHelperFunc("a");
        Assert.Equal("1a", Said());
        // "Ann089" is the name, the count 0 of the empty weapon list, the skill at zero-based
        // index 1, which is 8, and the id 9.
        LuaManager.CallGazeKillerFunc(new() { ["name"] = "Ann" }, [], [7, 8], 9, 0);
        Assert.Equal("Ann089", Said());
        Assert.Same(view, LuaManager.getViewObj("Bag"));
        Assert.Null(LuaManager.getViewObj("None"));
        Assert.Throws<ScriptException>(() => LuaManager.getViewObj("Bad"));
        // The script's 2.9 arrives as the whole number 2.
        Assert.Equal(("id", 2), (LuaManager.GetPlayerNetId(), LuaManager.GetPlayerSex()));

        // After both functions are replaced, showFlowMsg is looked up again and says "2a", while
        // getShowViewObj is kept from its first use and still returns the view.
        lua.Run("""
            ViewHelper.showFlowMsg = function(text) said = "2" .. text end
            ViewHelper.getShowViewObj = function() end
            """);
        LuaManager.CallViewHelperFunc("a");
        Assert.Equal("2a", Said());
        Assert.Same(view, LuaManager.getViewObj("Bag"));

        string Said() => lua.Run<string>("return said");
    }

    [Fact]
    public void Events_reach_the_scripts_where_the_fire_says_so()
    {
        ScriptFiles.Start("""
            heard = {}
            LuaEventCenter = { fire = function(...) heard[#heard + 1] = table.concat({ ... }, " ") end }
            return { Start = function() end }
            """);
        EventCenter.Instance.init();
        EventCenter.fire(Events.LUA_MGR_INIT_COMPLETE, canIsTriggerLuaBoo: true);
        // Fired without the flag, this event must not reach the script; the next one does, with
        // its arguments in order.
        EventCenter.fire("HIDDEN", 1);
        EventCenter.fire("SHOWN", 1u, "a", canIsTriggerLuaBoo: true);

        Assert.Equal("LUA_MGR_INIT_COMPLETE,SHOWN 1 a", LuaManager.instance!.lua!.Run<string>("return table.concat(heard, ',')"));
    }
}
