using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Config;

public static partial class Configs
{
    /// <summary>Reads the script table "Configs.table", in the order of "ConfigKeys.table" where there is one.</summary>
    static void ReadScripts<TKey, T>(Dictionary<TKey, T> dict, string tablename, ScriptState lua, Func<object, TKey> parseKey)
        where TKey : notnull
        where T : IConfigRow, new()
    {
        using var table = lua.FindTable($"Configs.{tablename}", warn: false);
        if (table == null)
        {
            EngineLog.Error($"没有找到数据表:{tablename}");
            return;
        }

        var rows = table.GetPairs();
        try
        {
            var order = ReadOrder(tablename, lua);
            foreach (var (key, value) in rows.OrderBy(row => order.GetValueOrDefault(row.Key, int.MaxValue)))
            {
                var row = new T();
                row.Read(new ScriptRowReader(tablename, key, value));
                dict[parseKey(key)] = row;
            }
        }
        finally
        {
            foreach (var (_, value) in rows) (value as IDisposable)?.Dispose();
        }
    }

    static Dictionary<object, int> ReadOrder(string tablename, ScriptState lua)
    {
        var order = new Dictionary<object, int>();
        using var keys = lua.FindTable($"ConfigKeys.{tablename}", warn: false);
        for (var i = 1; i <= keys?.Length; i++) order[keys.Get<object>(i)!] = i;
        return order;
    }
}
