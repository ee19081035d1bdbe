namespace Tavrin.Config;

/// <summary>
/// The config tables: <c>Configs.Weapon[id]</c>. Each is loaded at its first use and lives as long as the process.
/// The tables themselves are written by the build, from content/Tables.
/// </summary>
public static partial class Configs
{
    /// <summary>The config text as last read.</summary>
    public static string cache = "";

    /// <summary>Adds the rows of a table. A row whose key is no whole number ends the load with an exception.</summary>
    public static void Init<T>(Dictionary<int, T> dict, string tablename) where T : IConfigRow, new() =>
        ReadText(dict, tablename, getConfigContent(), static key => TextRowReader.ParseInt(key));

    /// <inheritdoc cref="Init{T}(Dictionary{int,T},string)"/>
    public static void Init<T>(Dictionary<string, T> dict, string tablename) where T : IConfigRow, new() =>
        ReadText(dict, tablename, getConfigContent(), static key => key.ToString());

    /// <summary>The rows of all tables, a line each, or null when they cannot be read.</summary>
    public static string? getConfigContent() => cache;

    internal delegate TKey ParseKey<out TKey>(ReadOnlySpan<char> text);

    /// <summary>Reads the lines that hold "*table^" out of a config text.</summary>
    internal static void ReadText<TKey, T>(Dictionary<TKey, T> dict, string tablename, string? text, ParseKey<TKey> parseKey)
        where TKey : notnull
        where T : IConfigRow, new()
    {
        var tag = $"*{tablename}^";
        var found = false;
        for (int at = 0, end; text != null && (at = text.IndexOf(tag, at, StringComparison.Ordinal)) >= 0; at = end)
        {
            found = true;
            var start = text.LastIndexOf('\n', at) + 1;
            end = text.IndexOf('\n', at);
            if (end < 0) end = text.Length;

            var reader = new TextRowReader(tablename, text, start, end);
            var key = parseKey(reader.Key);
            var row = new T();
            row.Read(reader);
            dict[key] = row;
        }

        if (!found) ReportError("config解析错误", tablename);
    }

    internal static void ReportError(params object[] parts) => Console.Error.WriteLine(string.Join("  ", parts));

    static Dictionary<int, T> Load<T>(out Dictionary<int, T> table, string name) where T : IConfigRow, new()
    {
        table = [];
        Init(table, name);
        return table;
    }

    static Dictionary<string, T> Load<T>(out Dictionary<string, T> table, string name) where T : IConfigRow, new()
    {
        table = [];
        Init(table, name);
        return table;
    }
}
