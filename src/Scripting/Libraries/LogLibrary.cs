using Tavrin.Engine;

namespace Tavrin.Scripting;

/// <summary>The module "log": the scripts' way into the engine's log. Texts and other values are joined by two blanks.</summary>
static class LogLibrary
{
    public static readonly Dictionary<string, Func<ScriptState, int>> Functions = new()
    {
        ["info"] = state => Write(state, text => EngineLog.Info(text)),
        ["warning"] = state => Write(state, text => EngineLog.Warning(text)),
        ["error"] = state => Write(state, text => EngineLog.Error(text)),
    };

    static int Write(ScriptState state, Action<string> write)
    {
        var items = Enumerable.Range(1, Lua.GetTop(state.Stack))
            .Select(index => Convert.ToString(state.Read<object>(index), System.Globalization.CultureInfo.InvariantCulture));
        write(string.Join("  ", items));
        return 0;
    }
}
