/*
 * Turns a script table into typed config values, asked for by column name. Each public reader
 * hands Read a default and a converter; Read fetches the field, converts it and falls back to the
 * default on failure. List columns go through ToArray, which applies the same converters to each
 * element. Numbers that arrive as text are parsed by TextRowReader, so both kinds of row follow
 * the same number rules.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Scripting;

namespace Tavrin.Config;

/// <summary>Reads a row that the lobby scripts hold: a script table with a field for each column.</summary>
sealed class ScriptRowReader(string table, object key, object? row) : RowReader
{
    public override int Int(string column) => Read(column, 0, ToInt);
    public override float Float(string column) => Read(column, 0, ToFloat);
    public override string Text(string column) => Read(column, "", ToText);
    public override int[] Ints(string column) => Read<int[]>(column, [], static list => ToArray(list, ToInt));
    public override float[] Floats(string column) => Read<float[]>(column, [], static list => ToArray(list, ToFloat));
    public override string[] Texts(string column) => Read<string[]>(column, [], static list => ToArray(list, ToText));

    /// <summary>
    /// The invariant culture keeps 1.5 as "1.5" on a machine that writes decimals with a comma,
    /// which the parsers below depend on.
    /// </summary>
    public static string ToText(object value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// A whole double in range is cast directly. Anything else is parsed as text: "12" gives 12,
    /// while 2.5 becomes "2.5", which ParseInt rejects, so Read logs it and returns 0.
    /// </summary>
    public static int ToInt(object value) => value is double number && (int)number == number ? (int)number : TextRowReader.ParseInt(ToText(value));

    static float ToFloat(object value) => value is double number ? (float)number : TextRowReader.ParseFloat(ToText(value));

    static T[] ToArray<T>(object value, Func<object, T> convert)
    {
        // The nested table is disposed here once copied. A FormatException is thrown because Read
        // catches that kind.
        using var list = value as ScriptTable ?? throw new FormatException("The value is no table.");
        var array = new T[list.Length];
        // Script tables count from 1, so element 0 comes from index 1. One gap or bad element
        // gives up the whole list, and Read returns an empty one.
        for (var i = 0; i < array.Length; i++) array[i] = convert(list.Get<object>(i + 1) ?? throw new FormatException("The table has a gap."));
        return array;
    }

    T Read<T>(string column, T initial, Func<object, T> convert)
    {
        try
        {
            // The check sits inside the try, so a missing row costs a logged error and a default
            // per column, not a crash. The row itself is not disposed here.
            var fields = row as ScriptTable ?? throw new FormatException("The row is no table.");
            // An absent column gives the default without a log entry.
            return fields.Get<object>(column) is { } value ? convert(value) : initial;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Log.logError("config有错误:", key, table, column, row, error.Message);
            return initial;
        }
    }
}
