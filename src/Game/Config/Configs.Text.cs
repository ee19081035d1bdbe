using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Config;

public static partial class Configs
{
    /// <summary>The config text as last read; it stays once there is one.</summary>
    public static string cache = "";

    internal static string TextPath => Path.Combine(Folders.Content, "ServerOnly", "config.txt");

    /// <summary>The rows of all tables, a line each, or null when they cannot be read. The next call then tries again.</summary>
    public static string? getConfigContent()
    {
        if (cache.Length > 0) return cache;
        // A server has read the text before anything else.
        cache = Scenes.FindComponent<ServerMain>()?.ServerCommonConfig ?? ServerConfig.ReadFile(TextPath) ?? "";
        return cache.Length > 0 ? cache : null;
    }

    /// <summary>Reads the lines that hold "*table^" out of a config text.</summary>
    internal static void ReadText<T>(Dictionary<int, T> dict, string tablename, string? text) where T : IConfigRow, new() =>
        ReadText(dict, tablename, text, static key => TextRowReader.ParseInt(key));

    delegate TKey ParseKey<out TKey>(ReadOnlySpan<char> text);

    static void ReadText<TKey, T>(Dictionary<TKey, T> dict, string tablename, string? text, ParseKey<TKey> parseKey)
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

        if (!found) Log.logError(["config解析错误", tablename]);
    }
}
