using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

/// <summary>A shipped table as it is built: rows of cells by their columns' names.</summary>
sealed class TableFile
{
    static readonly ILookup<string, string[]> built =
        File.ReadLines(Path.Combine(Folders.Content, "ServerOnly", "config.txt")).Select(static line => line[1..].Split('^')).ToLookup(static cells => cells[0], static cells => cells[1..]);

    TableFile(string file)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        Columns = [.. File.ReadLines(file).First().Split('\t').Select(static head => head.Split(':')[0])];
        Rows = built[Name].ToDictionary(static cells => cells[0], cells => Columns.Zip(cells).ToDictionary());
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
