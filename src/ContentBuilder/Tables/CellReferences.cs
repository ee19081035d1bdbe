using System.Globalization;
using System.Text.RegularExpressions;
using Tavrin.Generators.Config;
using Tavrin.Ui;

namespace Tavrin.ContentBuilder.Tables;

/// <summary>
/// Lets a cell take what another one says, so that each thing has one place. "{10101001}" is the same column of that row, as a skin has
/// it of its gun; "{Battle_Bag}" the same row and column of that table; "{Buff_Data.60121001.BuffIcon}" any cell. Within a text the last
/// form tells a number, without its sign: "{Buff_Data.60130001.LiftTime/1000} seconds". Of a list that is the first, or the one whose
/// place follows, as in "{Buff_Data.60121018.Value1_2.2}". And "{Key.Use}" is the key of a binding: "{Key.F}", which becomes what the player's keyboard has there.
/// </summary>
sealed partial class CellReferences(string folder)
{
    const int MostSteps = 3;

    readonly Dictionary<string, Dictionary<string, string>> tables = [];

    /// <param name="steps">How many references have led here.</param>
    /// <exception cref="FormatException">It asks for what is not there, or for itself.</exception>
    public string Follow(string table, string row, string column, string cell, int steps = 0)
    {
        if (!cell.Contains('{')) return cell;
        if (steps > MostSteps) throw new FormatException($"{cell} leads round and round");
        var whole = Whole.Match(cell).Groups;
        var name = whole[1].Value;
        if (whole[2].Success) (table, row, column) = (name, whole[2].Value, whole[3].Value);
        else if (Find(table, name, column) != null) row = name;
        else table = name;
        return whole[0].Success && Find(table, row, column) is { } other ? Follow(table, row, column, other, steps + 1) : Key.Replace(Number.Replace(cell, Tell), NameKey);
    }

    static string NameKey(Match reference)
    {
        if (!Enum.TryParse<EBinding>(reference.Groups[1].Value, out var name)) throw new FormatException($"there is no key {reference.Value}");
        var key = KeyHint.NameOf(BindingTable.Of(name).Keys[0]);
        return key.Length == 1 ? $"{{Key.{key}}}" : key;
    }

    string Tell(Match reference)
    {
        string Part(int group) => reference.Groups[group].Value;
        var numbers = Find(Part(1), Part(2), Part(3))?.Split('|') ?? [];
        var place = Part(4) == "" ? 0 : int.Parse(Part(4), CultureInfo.InvariantCulture) - 1;
        if (!decimal.TryParse(numbers.ElementAtOrDefault(place), CultureInfo.InvariantCulture, out var number)) throw new FormatException($"there is no number {reference.Value}");
        return (Math.Abs(number) / (Part(5) == "" ? 1 : 1000)).ToString("0.###", CultureInfo.InvariantCulture);
    }

    /// <summary>Null where there is no such cell.</summary>
    string? Find(string table, string row, string column)
    {
        if (!tables.TryGetValue(table, out var cells)) tables[table] = cells = Read(table);
        return cells.GetValueOrDefault($"{row}.{column}");
    }

    Dictionary<string, string> Read(string table)
    {
        var file = Path.Combine(folder, table + ".table");
        var lines = File.Exists(file) ? File.ReadAllLines(file) : [""];
        var columns = new TableHeader(table, lines[0]).Columns;
        var cells = new Dictionary<string, string>();
        foreach (var row in lines.Skip(1).Select(static line => line.Split('\t')))
            foreach (var (column, cell) in columns.Zip(row)) cells[$"{row[0]}.{column.Name}"] = cell;
        return cells;
    }

    [GeneratedRegex(@"^\{(\w+)(?:\.(\w+)\.(\w+))?\}$")]
    private static partial Regex Whole { get; }

    [GeneratedRegex(@"\{Key\.(\w+)\}")]
    private static partial Regex Key { get; }

    [GeneratedRegex(@"\{(\w+)\.(\w+)\.(\w+)(?:\.(\d+))?(/1000)?\}")]
    private static partial Regex Number { get; }
}
