/*
 * Drives the event bus through its static EventCenter methods: registering listeners under a name,
 * firing, removing, cleaning up, events that belong to one object, and traffic with Lua scripts.
 * The listeners append a short text to `heard`, and a test then compares the collected texts with
 * the expected order. xUnit builds a new instance for each test, so `heard` starts empty while the
 * bus itself is reached through static calls. Failures inside the bus surface in two ways: wrong
 * registrations throw, while wrong or broken calls during a fire are logged and collected with
 * GameWorld.TakeErrors.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Game.Tests.Content;

namespace Tavrin.Game.Tests.App;

public sealed class EventCenterTests
{
    const string Name = "SOMETHING";

    /// <summary>
    /// Carries the same text as Name but is typed for one int, so tests can meet one name with
    /// differing argument types.
    /// </summary>
    static readonly EventName<int> number = new(Name);

    readonly List<string> heard = [];

    [Fact]
    public void Listeners_are_called_in_order_from_a_copy_of_the_list()
    {
        void B() => heard.Add("B");
        void D() => heard.Add("D");
        void A()
        {
            // A changes the list while it is being walked. In the first fire B is still heard
            // although just removed, and D is not heard although just added, which gives ABC. The
            // second fire sees the changed list and gives ACD; there A removes an absent B and
            // adds D again, and neither disturbs the result.
            heard.Add("A");
            // The method group becomes a new delegate here, so the removal has to match by target
            // and method, not by reference.
            EventCenter.unRegister(Name, B);
            EventCenter.register(Name, D);
        }
        EventCenter.register(Name, A);
        EventCenter.register(Name, B);
        EventCenter.register(Name, () => heard.Add("C"));

        EventCenter.fire(Name);
        Assert.Equal("ABC", string.Concat(heard));
        EventCenter.fire(Name);
        Assert.Equal("ABCACD", string.Concat(heard));
    }

    /// <summary>
    /// Covers the first, middle and last position; the remaining two must keep their order.
    /// </summary>
    [Theory]
    [InlineData(0, "12")]
    [InlineData(1, "02")]
    [InlineData(2, "01")]
    public void Removing_a_listener_leaves_the_others(int removed, string expected)
    {
        EventCallBack[] listeners = [() => heard.Add("0"), () => heard.Add("1"), () => heard.Add("2")];
        foreach (var listener in listeners) EventCenter.register(Name, listener);
        EventCenter.unRegister(Name, listeners[removed]);
        EventCenter.fire(Name);
        Assert.Equal(expected, string.Concat(heard));
    }

    [Fact]
    public void A_listener_of_an_object_can_be_removed_whatever_it_takes()
    {
        // Registration goes through the Transform, one listener for each count of arguments from
        // one to three.
        var target = new SceneObject("target").Transform;
        EventName<int> one = new("one");
        EventName<int, int> two = new("two");
        EventName<int, int, int> three = new("three");
        void One(int a) => heard.Add("1");
        void Two(int a, int b) => heard.Add("2");
        void Three(int a, int b, int c) => heard.Add("3");
        EventCenter.targetRegister(target, one, One);
        EventCenter.targetRegister(target, two, Two);
        EventCenter.targetRegister(target, three, Three);

        // The first round fires and then removes; the second fires at nobody and removes what is
        // already gone. The result "123" therefore shows that removal worked for the three
        // signatures and that a repeated removal does not throw.
        for (var round = 0; round < 2; round++)
        {
            EventCenter.targetFire(target, one, 0);
            EventCenter.targetFire(target, two, 0, 0);
            EventCenter.targetFire(target, three, 0, 0, 0);
            EventCenter.targetUnregister(target, one, One);
            EventCenter.targetUnregister(target, two, Two);
            EventCenter.targetUnregister(target, three, Three);
        }
        Assert.Equal("123", string.Concat(heard));
    }

    [Fact]
    public void Only_listeners_of_exactly_these_types_hear_it()
    {
        EventCenter.register(number, value => heard.Add($"int {value}"));
        // This listener takes an object, so it answers to `fire` with a plain name but not to
        // `fireForLua` with a string below.
        EventCenter.register("OTHER", o => heard.Add($"object {o}"));
        // Three mismatches under known names: uint instead of int, two ints instead of one, and a
        // string for an object listener. None is heard and none throws; they account for the three
        // errors counted at the end.
        EventCenter.fire(new EventName<uint>(Name), 5u);
        EventCenter.fire(new EventName<int, int>(Name), 5, 6);
        EventCenter.fireForLua("OTHER", "text");
        Assert.Empty(heard);

        EventCenter.fire(number, 5);
        // The boxed 6 reaches the int listener because fireForLua matches by the argument's own
        // type. The same rule made "text" miss the object listener before.
        EventCenter.fireForLua(Name, 6);
        EventCenter.fire("OTHER", "text");
        Assert.Equal(["int 5", "int 6", "object text"], heard);
        Assert.Equal(3, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void A_listener_of_another_type_is_refused_while_others_are_there()
    {
        void OnInt(int number) => heard.Add("int");
        void OnNothing() => heard.Add("nothing");
        EventCenter.register(number, OnInt);

        // A name holds listeners of one delegate type at a time. The messages are compared
        // literally, so punctuation and spacing count when they are edited.
        var error = Assert.Throws<ArgumentException>(() => EventCenter.register(Name, OnNothing));
        Assert.Equal("Try to add not correct event SOMETHING ，Current type isEventCallBack`1, adding type is EventCallBack ", error.Message);
        error = Assert.Throws<ArgumentException>(() => EventCenter.unRegister(Name, OnNothing));
        Assert.Equal("Remove listener SOMETHING\" failed, Current type is EventCallBack`1, removing type isEventCallBack", error.Message);

        // Once the last int listener has gone the name is free again, and a listener without
        // arguments can take it.
        EventCenter.unRegister(number, OnInt);
        EventCenter.register(Name, OnNothing);
        EventCenter.fire(Name);
        Assert.Equal(["nothing"], heard);
    }

    [Fact]
    public void A_failing_listener_stops_none_and_a_double_one_is_called_once()
    {
        var warnings = new List<string>();
        // Collects warnings only, since the duplicate registration is reported as a warning while
        // the exception below is reported as an error.
        EngineLog.Written += (level, text, _) => { if (level == ELogLevel.Warning) warnings.Add(text); };
        void Listen() => heard.Add("heard");
        // Registered first on purpose: Listen can only be heard if the fire goes on after this
        // exception.
        EventCenter.register(Name, () => throw new InvalidOperationException("broken"));
        EventCenter.register(Name, Listen);
        // The second registration of the same listener is dropped with a warning, so one fire
        // yields a single "heard".
        EventCenter.register(Name, Listen);

        EventCenter.fire(Name);
        Assert.Equal(["heard"], heard);
        Assert.Equal(["重复注册事件监听，事件类型SOMETHING，注册的事件EventCallBack"], warnings);
        Assert.Contains("broken", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Cleaning_up_keeps_permanent_names()
    {
        EventCenter.register(Name, () => heard.Add("kept"));
        EventCenter.register("OTHER", () => heard.Add("dropped"));
        // The mark belongs to the name and must be set before cleanUp; the listener under "OTHER"
        // has no mark and is lost.
        EventCenter.markAsPermanent(Name);
        EventCenter.cleanUp();
        EventCenter.fire(Name);
        EventCenter.fire("OTHER");
        Assert.Equal(["kept"], heard);
    }

    [Fact]
    public void Each_object_has_events_of_its_own()
    {
        SceneObject one = new("one"), other = new("other");
        // One name is used in three places: two objects and the global bus. Registration and
        // firing swap between the object and its Transform, which shows that both lead to the same
        // dispatcher.
        EventCenter.targetRegister(one, "ON_DEAD", () => heard.Add("one"));
        EventCenter.targetRegister(other.Transform, "ON_DEAD", () => heard.Add("other"));
        EventCenter.register("ON_DEAD", () => heard.Add("bus"));

        EventCenter.targetFire(one.Transform, "ON_DEAD");
        EventCenter.targetFire(other, "ON_DEAD");
        EventCenter.fire("ON_DEAD");
        Assert.Equal(["one", "other", "bus"], heard);

        var silent = new SceneObject("silent");
        // Firing at or unregistering from an object without listeners must not attach a dispatcher
        // to it as a side effect.
        EventCenter.targetFire(silent, new EventName<uint>("ON_DEAD"), 1u);
        EventCenter.targetUnregister(silent, "ON_DEAD", () => { });
        Assert.Null(silent.Get<ObjectEventDispatcher>());
        // The listeners live in this component, so destroying it and running one frame silences
        // the object: the count stays at three.
        one.Get<ObjectEventDispatcher>()!.Destroy();
        GameWorld.RunFrames(1);
        EventCenter.targetFire(one, "ON_DEAD");
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void Scripts_hear_what_is_meant_for_them_and_fire_themselves()
    {
        // Starts Lua with a minimal main script; without it there would be no `lua` to run the
        // script below.
        ScriptFiles.Start("return { Start = function() end }");
        var lua = LuaManager.instance!.lua!;
        EventCenter.Instance.init();
        EventCenter.register(new EventName<int>("TYPED"), value => heard.Add($"typed {value}"));
        EventCenter.register("UNTYPED", (a, b) => heard.Add($"untyped {a} {b}"));
        // LuaEventCenter is replaced by a recorder that joins its arguments with commas. The
        // `true` after LUA_MGR_INIT_COMPLETE does not appear in the recorded text, so it is taken
        // as the flag that passes the event on to Lua, not as an argument. The last line registers
        // a Lua function as a listener, wrapped in the delegate type for one object.
        lua.Run("""
            said = {}
            LuaEventCenter = { fire = function(...) said[#said + 1] = table.concat({ ... }, ",") end }
            EventCenter.fire("LUA_MGR_INIT_COMPLETE", true)
            EventCenter.fireForLua("TYPED", 7)
            EventCenter.fire("UNTYPED", "a", "b")
            EventCenter.register("BACK", EventCallBack_object(function(value) said[#said + 1] = "back " .. value end))
            """);
        // With the flag set, name and arguments are also handed to LuaEventCenter.fire, giving
        // "FOR_ALL,1,two". FOR_US is fired without it and must be missing from `said`.
        EventCenter.fire(new EventName<uint, string>("FOR_ALL"), 1u, "two", canIsTriggerLuaBoo: true);
        EventCenter.fire(new EventName<uint>("FOR_US"), 1u);
        EventCenter.fire("BACK", "again");

        Assert.Equal(["typed 7", "untyped a b"], heard);
        Assert.Equal("LUA_MGR_INIT_COMPLETE FOR_ALL,1,two back again", lua.Run<string>("return table.concat(said, ' ')"));
    }
}
