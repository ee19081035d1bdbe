using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Config;

/// <summary>
/// The config tables: <c>Configs.Weapon[id]</c>. Each is loaded at its first use and lives as long as the process.
/// The build writes the tables themselves, from content/Tables. Main thread only.
/// </summary>
public static partial class Configs
{
    static Configs() => Statics.OnReset(() =>
    {
        cache = "";
        Clear();
    });

    /// <summary>
    /// Adds the rows of a table, from the scripts where they run, else from the config text.
    /// A key that is no whole number ends the load with an exception.
    /// </summary>
    public static void Init<T>(Dictionary<int, T> dict, string tablename) where T : IConfigRow, new()
    {
        if (LuaManager.instance?.lua is { } lua) ReadScripts(dict, tablename, lua, ScriptRowReader.ToInt);
        else ReadText(dict, tablename, getConfigContent());
    }

    /// <summary>Adds the rows of a table whose keys are texts.</summary>
    public static void Init<T>(Dictionary<string, T> dict, string tablename) where T : IConfigRow, new()
    {
        if (LuaManager.instance?.lua is { } lua) ReadScripts(dict, tablename, lua, ScriptRowReader.ToText);
        else ReadText(dict, tablename, getConfigContent(), static key => key.ToString());
    }

    static Dictionary<int, T> Load<T>(out Dictionary<int, T> table, string name) where T : IConfigRow, new()
    {
        // Kept before it is filled: what a broken key leaves is the table from then on.
        table = [];
        Init(table, name);
        ConfigOverrides.Apply(name, table);
        return table;
    }

    static Dictionary<string, T> Load<T>(out Dictionary<string, T> table, string name) where T : IConfigRow, new()
    {
        table = [];
        Init(table, name);
        ConfigOverrides.Apply(name, table);
        return table;
    }
}
