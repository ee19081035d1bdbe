namespace Tavrin.Scripting.Tests;

public sealed class ErrorTests : Machine
{
    [Fact]
    public void A_script_error_reaches_the_caller_and_the_machine_goes_on()
    {
        Modules["broken"] = "local a = 1\nerror('no luck')";

        var error = Assert.Throws<ScriptException>(() => Lua.Require("broken"));

        Assert.Equal("broken:2: no luck", error.Message);
        Assert.Contains("broken:2: in main chunk", error.ScriptTrace);
        Assert.Equal("nil", Lua.Run<string>("return tostring(nil)"));
        Assert.Contains("'missing'", Assert.Throws<ScriptException>(() => Lua.Require("missing")).Message);
        Assert.StartsWith("program:1:", Assert.Throws<ScriptException>(() => Lua.Run("return +")).Message);
    }

    [Fact]
    public void A_program_failure_passes_through_scripts_with_its_cause()
    {
        Action fail = () => throw new FormatException("bad text");
        Assert.Equal("program:1: FormatException: bad text", With<Action, string>(fail, "return select(2, pcall(function() value() end))"));

        var error = Assert.Throws<ScriptException>(() => With<Action, int>(fail, "value()"));
        Assert.IsType<FormatException>(error.InnerException);
    }

    [Fact]
    public void A_hundred_thousand_errors_cross_both_borders()
    {
        var count = 0;
        Action fail = () =>
        {
            count++;
            throw new ScriptException("down");
        };
        using var run = Lua.Run<ScriptFunction>("""
            return function(fail)
                local ok, why = pcall(fail)
                error(not ok and why)
            end
            """);
        var before = Measure();

        for (var i = 0; i < 100_000; i++)
        {
            try
            {
                run.Call(fail);
            }
            catch (ScriptException error) when (error.Message.EndsWith("down"))
            {
                count++;
            }
        }

        Assert.Equal(200_000, count);
        Assert.InRange(Measure(), 0, before + 50);

        double Measure()
        {
            CollectAll();
            return Lua.Run<double>("return collectgarbage('count')");
        }
    }

    [Fact]
    public void Endless_mutual_calls_end_in_an_error()
    {
        Action? again = null;
        using var run = Lua.Run<ScriptFunction>("return function(again) again() end");
        again = () => run.Call(again);

        Assert.Contains("without end", Assert.Throws<ScriptException>(again).Message);
        Assert.Equal(1, Lua.Run<int>("return 1"));
    }
}
