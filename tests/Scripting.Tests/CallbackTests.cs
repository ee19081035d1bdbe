using Tavrin.Engine;

namespace Tavrin.Scripting.Tests;

public sealed class CallbackTests : Machine
{
    public delegate void Listener<T>(T value);

    public sealed class Bus
    {
        public List<Delegate> Listeners { get; } = [];
        public void Register(Listener<object> listener) => Listeners.Add(listener);
        public void Register(Action listener) => Listeners.Add(listener);
        public void Unregister(Action listener) => Listeners.Remove(listener);
        public void Unregister(Listener<object> listener) => Listeners.Remove(listener);
    }

    readonly Bus bus = new();

    public CallbackTests()
    {
        Lua.Register(typeof(Bus));
        Lua.Register(typeof(Listener<object>), "Types");
    }

    [Fact]
    public void The_same_function_is_registered_and_unregistered()
    {
        With<Bus, bool>(bus, """
            bus, heard = value, {}
            function listen(what) heard[#heard + 1] = tostring(what) end
            bus:Register(listen)
            bus:Register(Types.Listener_object(listen))
            return true
            """);
        CollectAll();

        ((Action)bus.Listeners[0])();
        ((Listener<object>)bus.Listeners[1])(5);
        Assert.Equal("nil,5", Lua.Run<string>("return table.concat(heard, ',')"));

        Lua.Run("bus:Unregister(function() end)");
        Assert.Equal(2, bus.Listeners.Count);
        Lua.Run("bus:Unregister(listen) bus:Unregister(Types.Listener_object(listen))");
        Assert.Empty(bus.Listeners);
    }

    [Fact]
    public void A_callback_can_carry_a_table()
    {
        With<Bus, bool>(bus, """
            screen = { name = 'bag' }
            function screen:listen(what) self.heard = self.name .. what end
            value:Register(Types.Listener_object(screen.listen, screen))
            return true
            """);

        ((Listener<object>)bus.Listeners[0])("!");

        Assert.Equal("bag!", Lua.Run<string>("return screen.heard"));
    }

    [Fact]
    public void Coroutines_call_the_program_and_are_called_by_it()
    {
        Lua.Run("""
            local lines = {}
            function note(what) lines[#lines + 1] = what return table.concat(lines, ",") end
            walk = coroutine.wrap(function(ask)
                while true do coroutine.yield(ask("step")) end
            end)
            """);
        using var note = Lua.Run<ScriptFunction>("return note");
        using var walk = Lua.Run<ScriptFunction>("return walk");
        Func<string, string> ask = what => note.Ask<string, string>(what);

        Assert.Equal("step", walk.Ask<Func<string, string>, string>(ask));
        Assert.Equal("step,step", walk.Ask<string>());
    }

    [Fact]
    public void A_call_from_another_thread_waits_for_the_main_one()
    {
        var answer = Lua.Run<Func<int, bool>>("return function(value) got = value return true end");
        var other = new Thread(() => Assert.False(answer(7)));
        other.Start();
        other.Join();
        Assert.True(Lua.Run<bool>("return got == nil"));

        FrameLoop.RunFrame(0.01);

        Assert.Equal(7, Lua.Run<int>("return got"));
        Assert.True(answer(8));
    }

    [Fact]
    public void Callbacks_of_a_stopped_machine_do_nothing()
    {
        var listen = Lua.Run<Func<int>>("return function() return 5 end");
        Assert.Equal(5, listen());

        Lua.Dispose();

        Assert.Equal(0, listen());
    }
}
