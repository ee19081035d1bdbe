using System.Collections;
using System.Globalization;
using System.Reflection;
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Config;

/// <summary>
/// Values that hold over the shipped ones, for trying things out: "Weapon.10101001.Damage=50" for a cell of a table,
/// "ServerConfig.enableParachuting=false" for a setting of the server. Add them before the table is first used.
/// </summary>
public static class ConfigOverrides
{
    const string Server = "ServerConfig";

    static readonly List<(string[] Path, string Value)> overrides = [];

    static ConfigOverrides() => Statics.OnReset(overrides.Clear);

    public static IEnumerable<(string Key, string Value)> ServerSettings =>
        overrides.Where(static each => each.Path[0] == Server).Select(static each => (each.Path[1], each.Value));

    /// <summary>False for a text of another form, or an unknown table. An unknown row or column is logged when its table loads.</summary>
    public static bool Add(string text)
    {
        if (text.Split('=', 2) is not [var name, var value]) return false;
        var path = name.Split('.');
        var isKnown = path is [Server, _] || (path is [var table, _, _] && typeof(Configs).GetProperty(table) != null);
        if (!isKnown) return false;
        overrides.Add((path, value));
        if (path.Length > 2 && IsUnread(path[0], path[2])) EngineLog.Warning($"--set {text} changes nothing: no code reads {path[2]} of {path[0]}.");
        return true;
    }

    /// <summary>The table's first line marks the column so, and its getter is closed to code.</summary>
    internal static bool IsUnread(string table, string column) =>
        typeof(Configs).GetProperty(table)?.PropertyType.GenericTypeArguments[1].GetProperty(column)?.GetMethod?.IsDefined(typeof(ObsoleteAttribute)) == true;

    /// <summary>Sets a public field from its text; letter case does not count in its name.</summary>
    public static bool TrySetField(object settings, string name, string text)
    {
        var field = settings.GetType().GetField(name, BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase);
        if (field == null || Parse(field.FieldType, text) is not { } value) return false;
        field.SetValue(settings, value);
        return true;
    }

    internal static void Apply(string table, IDictionary rows)
    {
        foreach (var (path, text) in overrides)
        {
            if (path[0] != table) continue;
            var row = rows[path[1]] ?? (Parse(typeof(int), path[1]) is { } id ? rows[id] : null);
            if (row?.GetType().GetProperty(path[2]) is { } column && Parse(column.PropertyType, text) is { } value) column.SetValue(row, value);
            else Log.logError($"--set {string.Join('.', path)}={text}: there is no such cell, or it takes another kind of value.");
        }
    }

    /// <summary>Sets the cells that the scripts see, too.</summary>
    public static void Apply(ScriptState lua)
    {
        foreach (var (path, text) in overrides)
        {
            if (path is not [var table, var key, var column]) continue;
            var cell = typeof(Configs).GetProperty(table)!.PropertyType.GenericTypeArguments[1].GetProperty(column);
            if (cell == null || Parse(cell.PropertyType, text) is not { } value) continue;
            lua.Run($"local row = Configs.{table}[{(int.TryParse(key, out var id) ? id : Literal(key))}] if row then row.{column} = {Literal(value)} end");
        }
    }

    static string Literal(object value) => value switch
    {
        string text => $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("\n", "\\n")}\"",
        IEnumerable list => $"{{{string.Join(",", list.Cast<object>().Select(Literal))}}}",
        _ => string.Create(CultureInfo.InvariantCulture, $"{value}"),
    };

    /// <summary>Null for a text that is no such value. The values of a list are parted by '|'.</summary>
    static object? Parse(Type type, string text)
    {
        try
        {
            if (type.IsEnum) return Enum.Parse(type, text);
            if (type == typeof(string) || !type.IsAssignableTo(typeof(IEnumerable))) return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            var element = type.GetElementType() ?? type.GenericTypeArguments[0];
            var parts = text.Split('|', StringSplitOptions.RemoveEmptyEntries);
            var values = Array.CreateInstance(element, parts.Length);
            for (var i = 0; i < parts.Length; i++) values.SetValue(Convert.ChangeType(parts[i], element, CultureInfo.InvariantCulture), i);
            return type.IsArray ? values : Activator.CreateInstance(type, [values]);
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)
        {
            return null;
        }
    }
}
