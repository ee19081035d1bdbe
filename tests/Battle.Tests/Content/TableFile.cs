namespace Tavrin.Battle.Tests;

/// <summary>A shipped table as it is written: rows of cells by their columns' names.</summary>
sealed class TableFile
{
    TableFile(string file)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        var lines = File.ReadLines(file).Select(static line => line.Split('\t')).ToList();
        Columns = [.. lines[0].Select(static head => head.Split(':')[0])];
        Rows = lines.Skip(1).ToDictionary(static cells => cells[0], cells => Columns.Zip(cells).ToDictionary());
    }

    public static Dictionary<string, TableFile> All { get; } =
        Directory.GetFiles(Path.Combine(Repository.Content, "Tables"), "*.table").Select(static file => new TableFile(file)).ToDictionary(static table => table.Name);

    public string Name { get; }

    public string[] Columns { get; }

    /// <summary>By their keys.</summary>
    public Dictionary<string, Dictionary<string, string>> Rows { get; }

    /// <summary>The values of a cell, which may be a list.</summary>
    public static string[] Values(string cell) => cell.Split('|', StringSplitOptions.RemoveEmptyEntries);
}
