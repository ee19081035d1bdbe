/*
 * Sends events to script listeners through LuaFuncManager. dispatchCustomEvent only queues an
 * event, and Update hands the queued ones over on the thread that calls it. Each test starts a
 * fresh script whose function listen notes what arrives in the table heard, and Heard reads that
 * table back as one line. Start must come first, since the listeners live in its script state.
 */
using Tavrin.Content;
using Tavrin.Scripting;

namespace Tavrin.Game.Tests.Content;

public sealed class LuaFuncManagerTests
{
    /// <summary>Starts scripts with a function <c>listen</c> that notes what an event brings.</summary>
    static ScriptState Start()
    {
        ScriptFiles.Start("""
            heard = {}
            function listen(name, prefix)
                LuaFuncManager.Instance:addCustomListener(name, function(data) heard[#heard + 1] = (prefix or "") .. tostring(data) end)
            end
            return { Start = function() end }
            """);
        return LuaManager.instance!.lua!;
    }

    [Fact]
    public void Events_arrive_kind_by_kind_in_order()
    {
        var lua = Start();
        // The second listener for the same name takes the place of the first, so "old " does not
        // appear in the result.
        lua.Run("listen('e', 'old ') listen('e')");
        LuaFuncManager.dispatchCustomEvent("e", "text");
        LuaFuncManager.dispatchCustomEvent("none", "lost");
        lua.Run("LuaFuncManager.dispatchCustomEvent('e', true)");
        // The buffer carries its own length, so only the first 5 bytes arrive, as "buffe".
        LuaFuncManager.dispatchCustomEvent("e", new ScriptByteBuffer("buffer and more"u8.ToArray(), 5));
        LuaFuncManager.dispatchCustomEvent("e", "bytes"u8.ToArray());
        lua.Run("LuaFuncManager.dispatchCustomEvent('e', 'last')");

        LuaFuncManager.Instance.Update();

        // The kinds come in the order bytes, buffers, truth values, texts, whatever was sent
        // first. Within the texts the order of sending holds, and the event without a listener is
        // lost.
        Assert.Equal("bytes,buffe,true,text,last", Heard());
    }

    [Fact]
    public void What_comes_in_during_a_drain_arrives_with_it()
    {
        var lua = Start();
        using var post = lua.Run<ScriptFunction>("return function(post) LuaFuncManager.Instance:addCustomListener('first', function() post() end) listen 'e' end");
        post.Call(() =>
        {
            var other = new Thread(() =>
            {
                foreach (var text in (string[])["a", "b", "c"]) LuaFuncManager.dispatchCustomEvent("e", text);
            });
            other.Start();
            // Waiting for the thread makes sure that all three texts are queued while the listener
            // of "first" is still running, in the middle of the drain.
            other.Join();
        });
        LuaFuncManager.dispatchCustomEvent("first", "");

        LuaFuncManager.Instance.Update();

        Assert.Equal("a,b,c", Heard());
    }

    [Fact]
    public void A_failing_listener_loses_only_its_own_event()
    {
        var lua = Start();
        lua.Run("listen 'e' LuaFuncManager.Instance:addCustomListener('bad', function() error('no') end)");
        LuaFuncManager.dispatchCustomEvent("bad", "");
        LuaFuncManager.dispatchCustomEvent("e", "later");

        // The error leaves Update and ends this drain. The failed event is already out of the
        // queue, while "later" stays there for the next call.
        Assert.Throws<ScriptException>(LuaFuncManager.Instance.Update);
        Assert.Equal("", Heard());
        LuaFuncManager.Instance.Update();
        Assert.Equal("later", Heard());
    }

    [Fact]
    public void A_released_listener_is_an_error_for_each_event()
    {
        var lua = Start();
        var listener = lua.Run<ScriptFunction>("return function() end");
        LuaFuncManager.Instance.addCustomListener("gone", listener);
        // The manager still has an entry for the name, but the function behind it can no longer be
        // called.
        listener.Dispose();
        LuaFuncManager.dispatchCustomEvent("gone", true);
        LuaFuncManager.dispatchCustomEvent("gone", false);

        LuaFuncManager.Instance.Update();

        // Update reports the released function once per event and goes on without an exception.
        Assert.Equal(Enumerable.Repeat("eventLua =======================gone", 2), GameWorld.TakeErrors());
    }

    static string Heard() => LuaManager.instance!.lua!.Run<string>("return table.concat(heard, ',')");
}
