/*
 * Steps through a '^'-separated line from left to right, one field per call. Column names serve
 * only the error log: callers must read the columns in the order in which the line holds them, and
 * ask for Key before the first read. Read cuts out the next field and passes it to a parser; list
 * columns are split further at '|'. A field that can't be parsed is logged and replaced by a
 * default, and reading goes on with the one after it.
 */
using System.Globalization;
using Tavrin.App;

namespace Tavrin.Config;

/// <summary>Reads one line of the config text: fields parted by '^', the first of which is not part of the row.</summary>
sealed class TextRowReader(string table, string text, int start, int end) : RowReader
{
    /// <summary>
    /// Start of the next unread field. In "x^7^a|b" it begins at 2, moves to 4 after the 7, and to
    /// 8, past the end of 7, after the list. A line without '^' starts out past its end.
    /// </summary>
    int next = NextCaret(text, start, end) + 1;
    /// <summary>
    /// Bounds of the field last cut out, kept outside the try block of Read so that its catch can
    /// quote the text.
    /// </summary>
    int fieldStart = start;
    int fieldEnd = start;

    delegate T Parse<out T>(ReadOnlySpan<char> field);

    /// <summary>
    /// An empty number field counts as 0 and is not logged.
    /// </summary>
    public override int Int(string column) => Read(column, 0, static field => field.IsEmpty ? 0 : ParseInt(field));
    public override float Float(string column) => Read(column, 0, static field => field.IsEmpty ? 0 : ParseFloat(field));
    /// <summary>
    /// Apostrophes are dropped here, but Texts keeps them in its elements.
    /// </summary>
    public override string Text(string column) => Read(column, "", static field => field.ToString().Replace("'", ""));
    public override int[] Ints(string column) => Read<int[]>(column, [], static field => ParseList(field, ParseInt));
    public override float[] Floats(string column) => Read<float[]>(column, [], static field => ParseList(field, ParseFloat));
    public override string[] Texts(string column) => Read<string[]>(column, [], static field => ParseList(field, static text => text.ToString()));

    /// <summary>The text of the row's first field, which is its key, without stepping past it.</summary>
    public ReadOnlySpan<char> Key => next > end
        ? throw new FormatException($"A row of {table} has no key.")
        : text.AsSpan(next, NextCaret(text, next, end) - next);

    /// <summary>
    /// Throws on fractions and on values outside the range of int; the Read methods of both row
    /// readers catch those two exceptions.
    /// </summary>
    public static int ParseInt(ReadOnlySpan<char> text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
    public static float ParseFloat(ReadOnlySpan<char> text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    static T[] ParseList<T>(ReadOnlySpan<char> field, Parse<T> parse)
    {
        if (field.IsEmpty) return [];
        // One more element than bars: "1|2|3" has two bars and three elements. In "1||2" the empty
        // middle fails as a number and voids the list, but is a valid text.
        var list = new T[field.Count('|') + 1];
        var i = 0;
        foreach (var element in field.Split('|')) list[i++] = parse(field[element]);
        return list;
    }

    T Read<T>(string column, T initial, Parse<T> parse)
    {
        try
        {
            // Equality is allowed: a line that ends in '^' has an empty last field.
            if (next > end) throw new FormatException("The line ends before this column.");
            fieldStart = next;
            fieldEnd = NextCaret(text, next, end);
            // Must come before parsing, so that a bad field is still stepped over and the later
            // columns stay aligned.
            next = fieldEnd + 1;
            return parse(text.AsSpan(fieldStart, fieldEnd - fieldStart));
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Log.logError("config有错误:", table, column, text[fieldStart..fieldEnd], error.Message);
            return initial;
        }
    }

    /// <summary>Where the next '^' stands, or the line's end.</summary>
    static int NextCaret(string text, int from, int end)
    {
        // The search stops at the line's end, since the text can hold more behind it. IndexOf
        // counts from the slice's start, hence the added offset.
        var caret = text.AsSpan(from, end - from).IndexOf('^');
        return caret < 0 ? end : from + caret;
    }
}
