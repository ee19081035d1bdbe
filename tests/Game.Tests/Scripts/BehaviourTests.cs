/*
 * Checks the calls that pass between engine objects and Lua tables. The constructor starts the
 * script manager, runs Recorder and hands the SceneObject screen to Lua as the global object. A
 * test then calls the Lua function add, which gives the table its recording functions and attaches
 * a behaviour, and moves the object through frames, activation, input or destruction. Heard
 * returns the names of the functions called since it was last read, in their order.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.Scripts;

public sealed class BehaviourTests
{
    /// <summary>
    /// Each recording function notes its name, with a question mark if self is not the screen
    /// table. The table refuses plain assignments, so add uses rawset, and the behaviour has to get
    /// its own fields past __newindex too. The functions are in place before SetLuaTable, which is
    /// when _Init is called.
    /// </summary>
    const string Recorder = """
        heard = {}
        find = require("reflection").find
        function hear(name) return function(self, what) heard[#heard + 1] = name .. (self == screen and "" or "?") end end
        screen = setmetatable({}, { __newindex = function() error("closed") end })
        function add(kind, names)
            for _, name in ipairs(names) do rawset(screen, name, hear(name)) end
            local behaviour = object:Add(find("Tavrin.Content." .. kind))
            behaviour:SetLuaTable(screen)
        end
        """;

    readonly ScriptState lua;
    readonly SceneObject screen;

    public BehaviourTests()
    {
        ScriptFiles.Start("return { Start = function() end }");
        lua = LuaManager.instance!.lua!;
        lua.Run(Recorder);
        screen = new SceneObject("screen", Widgets.NewCanvas());
        // The object reaches Lua as the argument of a returned function, which stores it in a
        // global; the using then releases that function.
        using var set = lua.Run<ScriptFunction>("return function(value) object = value end");
        set.Call(screen);
    }

    /// <summary>
    /// Reading empties the list, so a second read in a row gives an empty string.
    /// </summary>
    string Heard
    {
        get
        {
            var heard = lua.Run<string>("return table.concat(heard, ' ')");
            lua.Run("heard = {}");
            return heard;
        }
    }

    [Fact]
    public void A_screen_hears_of_its_life_in_order()
    {
        lua.Run("add('LuaBehaviour', { '_Init', '_Awake', '_Start', '_OnEnable', '_AddListener', '_RemoveListener', '_OnDisable', '_OnDestroy' })");
        Assert.True(lua.Run<bool>("return screen.gameObject == object and screen.transform == object.Transform and screen.rectTransform == object.Rect"));
        // The object is active, so Add has woken and enabled the behaviour before SetLuaTable gave
        // it a table. That is why _Awake, _OnEnable and _AddListener are not heard here.
        Assert.Equal("_Init", Heard);

        GameWorld.RunFrames(1);
        Assert.Equal("_Start", Heard);

        screen.Active = false;
        screen.Active = true;
        // Listeners exist only while the object is enabled: they go before _OnDisable and come
        // after _OnEnable.
        Assert.Equal("_RemoveListener _OnDisable _OnEnable _AddListener", Heard);

        screen.DestroyNow();
        Assert.Equal("_RemoveListener _OnDisable _OnDestroy", Heard);
    }

    [Fact]
    public void A_hidden_object_tells_of_its_birth_too()
    {
        screen.Active = false;
        // Below an inactive parent the waking is put off until activation. By then the table is
        // set, so _Awake and _OnEnable are heard after _Init.
        var below = new SceneObject("below", screen);
        using (var set = lua.Run<ScriptFunction>("return function(value) object = value end")) set.Call(below);
        lua.Run("add('LuaBehaviour', { '_Init', '_Awake', '_OnEnable', '_AddListener' })");
        screen.Active = true;
        Assert.Equal("_Init _Awake _OnEnable _AddListener", Heard);
    }

    [Fact]
    public void Frames_use_the_names_that_scripts_rely_on()
    {
        // Have looks for Update or LateUpdate, while a frame calls lateUpdate with a small letter.
        // Scripts depend on both spellings, so making them agree would change which functions run.
        Assert.Equal("false true true", lua.Run<string>("""
            local have = find("Tavrin.Content.LuaUpdateBehavior").Have
            return tostring(have { lateUpdate = print }) .. " " .. tostring(have { LateUpdate = print }) .. " " .. tostring(have { Update = print })
            """));
        lua.Run("add('LuaUpdateBehavior', { 'Update', 'lateUpdate', 'LateUpdate' })");
        GameWorld.RunFrames(2);
        Assert.Equal("Update lateUpdate Update lateUpdate", Heard);
        screen.DestroyNow();
        GameWorld.RunFrames(1);
        Assert.Equal("", Heard);
    }

    [Fact]
    public void Pointers_reach_the_screen()
    {
        screen.Add<Image>();
        lua.Run("add('LuaPointerBehavior', { 'OnPointerClick', 'OnPointerDown', 'OnPointerUp' })");
        lua.Run("add('LuaDragBehavior', { 'OnBeginDrag', 'OnDrag', 'OnEndDrag' })");
        GameWorld.RunFrames(1);

        Press(0, true);
        Press(0, false);
        // Press and release at one place make a click, which comes after the release.
        Assert.Equal("OnPointerDown OnPointerUp OnPointerClick", Heard);

        Press(0, true);
        Press(20, true);
        Press(20, false);
        // Moving by 20 while pressed starts a drag. The order of the calls at the release is left
        // open.
        Assert.StartsWith("OnPointerDown OnBeginDrag OnDrag", Heard);

        static void Press(float x, bool isDown)
        {
            // Each change of the pointer gets a frame of its own, so that none is overwritten by
            // the next.
            Input.FeedPointer(0, Canvas.WorldToScreen(new Vector3(x, 0, 0)), isDown);
            GameWorld.RunFrames(1);
        }
    }

    [Fact]
    public void A_failing_function_is_logged_and_the_screen_goes_on()
    {
        lua.Run("rawset(screen, '_OnEnable', function() error('broken') end)");
        lua.Run("add('LuaBehaviour', { '_AddListener' })");
        screen.Active = false;
        screen.Active = true;
        // The error in _OnEnable does not stop _AddListener, and it is logged exactly once.
        Assert.Equal("_AddListener", Heard);
        Assert.Contains("broken", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>
    /// The object holds a callback whose Lua closure holds the object, a circle through both
    /// memories. Destroying the object has to break it, or neither side could free its part.
    /// </summary>
    [Theory]
    [InlineData("UIEventListener.Get(object).onClick = function() return object end")]
    [InlineData("EventCenter.targetRegister(object, 'X', EventCallBack(function() return object end))")]
    public void A_callback_goes_with_the_object_that_it_names(string script) => Assert.True(Memory.IsGone(lua, MakeAndDestroy(script)));

    /// <summary>
    /// Not inlined, so that no local of this method keeps the object alive in the caller's frame.
    /// Only the weak reference leaves.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference MakeAndDestroy(string script)
    {
        var made = new SceneObject();
        using (var run = lua.Run<ScriptFunction>($"return function(object) {script} end")) run.Call(made);
        made.DestroyNow();
        return new WeakReference(made);
    }

    [Fact]
    public void A_script_fills_the_rows_in_view()
    {
        // A view 300 high with rows of 100 shows three whole rows, or a few more at the edges, out
        // of 100 items.
        var scroll = ListView.New(new(200, 300), new(200, 100));
        using (var set = lua.Run<ScriptFunction>("return function(value) object = value end")) set.Call(scroll.SceneObject);
        lua.Run("""
            local items = {}
            for i = 1, 100 do items[i] = { name = "item " .. i } end
            local list = object:Add(ListView.FScrollView)
            list:ResetLua { OnCell = function(self, row, data) row.Name = data.LuaItem.name .. " at " .. data.index end }
            list:SetData(items)
            list:AddSelectChangeListener(function(index) chosen = index end)
            list:SelectCellIndex(50)
            """);

        var rows = scroll.Content!.Children.Where(row => row.SceneObject.Active).Select(row => row.Name).ToList();
        Assert.InRange(rows.Count, 3, 5);
        // Cell indexes begin at 0 and Lua lists at 1, so index 50 shows items[51]. Its row being
        // in view shows that the selection has scrolled there.
        Assert.Contains("item 51 at 50", rows);
        Assert.Equal(50, lua.Run<int>("return chosen"));
    }
}
