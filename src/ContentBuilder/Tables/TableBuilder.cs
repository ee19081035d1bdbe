using System.Globalization;
using System.Text;
using Tavrin.Generators.Config;

namespace Tavrin.ContentBuilder.Tables;

/// <summary>
/// Reads every .table file of a folder and writes their rows twice: as the config text, which servers and the start of a client read,
/// and as the script that gives the lobby scripts the same rows. Neither is of use when there are errors.
/// </summary>
public sealed class TableBuilder
{
    static readonly char[] Forbidden = ['^', '\'', '"'];

    readonly StringBuilder text = new();
    readonly StringBuilder script = new("Configs = {}\n-- The keys of each table in the order of its rows.\nConfigKeys = {}\n");
    readonly List<TableError> errors = [];
    readonly CellReferences references;

    public TableBuilder(string folder)
    {
        references = new(folder);
        foreach (var file in Directory.GetFiles(folder, "*.table").Order(StringComparer.Ordinal)) Add(file);
    }

    /// <summary>"ServerOnly/config.txt": a line "*Table^key^…" for every row.</summary>
    public string ConfigText => text.ToString();

    /// <summary>A Lua chunk that fills the globals <c>Configs</c> and <c>ConfigKeys</c>.</summary>
    public string Script => script.ToString();

    public IReadOnlyList<TableError> Errors => errors;

    void Add(string file)
    {
        var lines = File.ReadAllLines(file);
        var table = new TableHeader(Path.GetFileNameWithoutExtension(file), lines.FirstOrDefault() ?? "");
        if (table.Error() is { } error)
        {
            errors.Add(new(file, 1, error));
            return;
        }

        // A function a table, since one can hold only so many constants.
        script.Append($"(function()\nConfigs.{table.Name} = {{\n");
        var keys = new List<string>();
        for (var i = 1; i < lines.Length; i++)
        {
            try
            {
                var key = AddRow(table, lines[i].Split('\t'));
                if (keys.Contains(key)) throw new FormatException($"there is a row {key} already");
                keys.Add(key);
            }
            catch (FormatException wrong)
            {
                errors.Add(new(file, i + 1, wrong.Message));
            }
        }

        script.Append($"}}\nConfigKeys.{table.Name} = {{{string.Join(",", keys)}}}\nend)();\n");
    }

    /// <summary>Writes a row both ways and returns its key as the scripts write it.</summary>
    string AddRow(TableHeader table, string[] cells)
    {
        var columns = table.Columns;
        if (cells.Length != columns.Count) throw new FormatException($"the row has {cells.Length} cells, the table {columns.Count} columns");
        if (cells[0].Length == 0) throw new FormatException("the row has no key");

        var key = "";
        text.Append('*').Append(table.Name);
        for (var i = 0; i < cells.Length; i++)
        {
            var (name, type) = columns[i];
            var value = Value(name, type, references.Follow(table.Name, cells[0], name, cells[i]));
            if (i == 0) script.Append($"[{key = value.Script}]={{");
            text.Append('^').Append(value.Text);
            script.Append($"{name}={value.Script},");
        }

        text.Append('\n');
        script.Append("},\n");
        return key;
    }

    /// <summary>A cell as the config text and as the scripts hold it.</summary>
    static (string Text, string Script) Value(string column, string type, string cell)
    {
        if (!type.EndsWith("[]")) return Element(column, type, cell);
        if (cell.Length == 0) return ("", "{}");

        var elements = cell.Split('|').Select(element => Element(column, type[..^2], element, inList: true)).ToArray();
        return (string.Join('|', elements.Select(element => element.Text)), $"{{{string.Join(",", elements.Select(element => element.Script))}}}");
    }

    static (string Text, string Script) Element(string column, string type, string cell, bool inList = false)
    {
        if (type == "string")
        {
            var at = cell.IndexOfAny(Forbidden);
            if (at >= 0) throw new FormatException($"{column}: a text must not hold {cell[at]} (write ’ “ ”)");
            return (cell, $"\"{cell.Replace("\\", "\\\\")}\"");
        }

        if (cell.Length == 0 && !inList) return ("", "0");
        var invariant = CultureInfo.InvariantCulture;
        var number = type == "int"
            ? int.TryParse(cell, NumberStyles.AllowLeadingSign, invariant, out var whole) ? whole.ToString(invariant) : null
            : float.TryParse(cell, NumberStyles.Float, invariant, out var real) && float.IsFinite(real) ? real.ToString(invariant) : null;
        return number == null ? throw new FormatException($"{column}: “{cell}” is no {type}") : (number, number);
    }
}
