namespace Tavrin.Generators.Config;

/// <summary>
/// What the first line of a config table says: its columns, each as "Name:type", separated by tabs. "Name:type (unread)" is one
/// that no code and no script reads.
/// </summary>
internal sealed class TableHeader(string name, string line) : IEquatable<TableHeader>
{
    const string UnreadMark = " (unread)";

    static readonly HashSet<string> Types = ["int", "float", "string", "int[]", "float[]", "string[]"];

    public string Name { get; } = name;
    public string Line { get; } = line;

    public IReadOnlyList<(string Name, string Type)> Columns { get; } = [.. line.Split('\t').Select(Column)];

    /// <summary>The names of the columns that nothing reads.</summary>
    public IReadOnlyCollection<string> Unread { get; } = [.. line.Split('\t').Where(cell => cell.EndsWith(UnreadMark)).Select(cell => Column(cell).Item1)];

    /// <summary>The type of the first column, by which the rows are found.</summary>
    public string KeyType => Columns[0].Type;

    /// <summary>What is wrong with the line, or null.</summary>
    public string? Error()
    {
        var names = new HashSet<string>();
        foreach (var (name, type) in Columns)
        {
            if (name.Length == 0 || !name.All(c => char.IsLetterOrDigit(c) || c == '_') || char.IsDigit(name[0])) return $"'{name}' is no name for a column";
            if (!Types.Contains(type)) return $"column '{name}' has the type '{type}', which is none of {string.Join(", ", Types)}";
            if (!names.Add(name)) return $"there are two columns '{name}'";
        }

        return KeyType is "int" or "string" ? null : "the first column is the key, so it must be int or string";
    }

    public bool Equals(TableHeader? other) => other != null && Name == other.Name && Line == other.Line;
    public override bool Equals(object? other) => Equals(other as TableHeader);
    public override int GetHashCode() => Name.GetHashCode() ^ Line.GetHashCode();

    static (string, string) Column(string cell)
    {
        if (cell.EndsWith(UnreadMark)) cell = cell.Substring(0, cell.Length - UnreadMark.Length);
        var colon = cell.IndexOf(':');
        return colon < 0 ? (cell, "") : (cell.Substring(0, colon), cell.Substring(colon + 1));
    }
}
