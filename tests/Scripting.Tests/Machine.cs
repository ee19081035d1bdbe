namespace Tavrin.Scripting.Tests;

/// <summary>A fresh script machine for each test; modules are given as texts.</summary>
public abstract class Machine : IDisposable
{
    protected Dictionary<string, string> Modules { get; } = [];
    protected ScriptState Lua { get; }

    protected Machine() => Lua = new ScriptState(name => Modules.TryGetValue(name, out var text) ? System.Text.Encoding.UTF8.GetBytes(text) : null);

    public void Dispose() => Lua.Dispose();

    /// <summary>Runs script text with <c>value</c> set to something of the program.</summary>
    protected TResult With<T, TResult>(T value, string script)
    {
        using var run = Lua.Run<ScriptFunction>($"return function(value) {script} end");
        return run.Ask<T, TResult>(value);
    }

    /// <summary>Gives the program's collector and that of the scripts their chance.</summary>
    protected void CollectAll()
    {
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            Lua.Collect();
            Lua.Run("collectgarbage()");
        }
    }
}
