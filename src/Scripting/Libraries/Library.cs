using System.Runtime.InteropServices;

namespace Tavrin.Scripting;

/// <summary>The modules that scripts can require without the game supplying them. Each opens when it is first asked for.</summary>
static class Library
{
    static readonly Dictionary<string, (string LinuxFile, string WindowsFile, string Open)> native = new()
    {
        ["cjson"] = ("liblua5.1-cjson.so.0", "cjson.dll", "luaopen_cjson"),
        ["cjson.safe"] = ("liblua5.1-cjson.so.0", "cjson.dll", "luaopen_cjson_safe"),
        ["lpeg"] = ("liblua5.1-lpeg.so.2", "lpeg.dll", "luaopen_lpeg"),
    };

    /// <summary>
    /// Gives a native module's open function, a table with the program's functions, or the text of a module written in
    /// Lua; nil for other names.
    /// </summary>
    public static int Find(ScriptState state)
    {
        var name = state.Read<string>(1);
        if (native.TryGetValue(name, out var module)) Lua.PushFunction(state.Stack, NativeLibrary.GetExport(NativeFiles.Load(module.LinuxFile, module.WindowsFile), module.Open), 0);
        else if (name == "struct") PushTable(state, StructLibrary.Functions);
        else if (name == "reflection") PushTable(state, ReflectionLibrary.Functions);
        else if (state.FindLazyType(name) != null) state.Push($"return require('reflection').find('{name}')");
        else if (name == "log") PushTable(state, LogLibrary.Functions);
        else if (name == "pb") PushTable(state, new PbLibrary().Functions);
        else state.Push(ReadResource($"Libraries/{name}.lua"));
        return 1;
    }

    public static byte[]? ReadResource(string name)
    {
        using var source = typeof(Library).Assembly.GetManifestResourceStream(name);
        if (source == null) return null;
        var text = new byte[source.Length];
        source.ReadExactly(text);
        return text;
    }

    static void PushTable(ScriptState state, Dictionary<string, Func<ScriptState, int>> functions)
    {
        Lua.NewTable(state.Stack, 0, functions.Count);
        foreach (var (name, run) in functions)
        {
            state.Push(name);
            state.PushProgramFunction(run);
            Lua.RawSet(state.Stack, -3);
        }
    }
}
