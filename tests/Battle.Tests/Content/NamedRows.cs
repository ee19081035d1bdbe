/*
 * Collects row ids by running regular expressions over C# code, Lua scripts and prefabs, and pairs
 * each id with the tables that may hold it. The public methods give Read a folder, a file pattern
 * and a function that turns one file's text into rows. Ids in scripts and prefabs belong to the
 * text table, while TablesOf places those of C# constants by constant name, file name or id. File
 * contents are read only as the rows are enumerated, and again on a second enumeration.
 */
using System.Text.RegularExpressions;

namespace Tavrin.Battle.Tests;

/// <summary>Finds the rows that code, scripts and templates name by number.</summary>
static partial class NamedRows
{
    const string Texts = "DescTxt";

    /// <param name="Tables">One of them has the row.</param>
    public sealed record Row(string Id, string[] Tables, string NamedBy);

    public static IEnumerable<Row> InCode() => Read(Path.Combine(Repository.Root, "src", "Game"), "*.cs", InCode);

    public static IEnumerable<Row> InScripts() => Read(Repository.Content, "*.lua", static (file, script) =>
    [
        .. from line in ScriptConstants.Matches(script)
           from constant in line.Groups["names"].Value.Split(", ").Zip(line.Groups["values"].Value.Split(", "))
           where constant.First.EndsWith("_TEXT") && int.TryParse(constant.Second, out _)
           select new Row(constant.Second, [Texts], $"{file} {constant.First}"),
        .. ScriptText.Matches(script).Select(call => new Row(call.Groups["id"].Value, [Texts], file)),
    ]);

    public static IEnumerable<Row> InTemplates() => Read(Repository.Content, "*.prefab", static (file, template) =>
        TemplateText.Matches(template).Select(key => new Row(key.Groups["id"].Value, [Texts], file)));

    /// <summary>
    /// The lookbehind allows anything but a semicolon after const int, so "const int AText = 101,
    /// BText = 102;" yields both constants. Zero and negative numbers do not match.
    /// </summary>
    [GeneratedRegex(@"(?<=\bconst int [^;]*)\b(?<name>\w+) = (?<id>[1-9]\d*)(?=[,;])")]
    private static partial Regex Constant { get; }

    [GeneratedRegex(@"\bConfigs\.(?<table>\w+)|\b(?<table>\w*BattleConfigUtils)\.")]
    private static partial Regex TableInCode { get; }

    /// <summary>
    /// From "local A_TEXT, B_TEXT = 101, 102 -- note" it takes both lists without the note, and
    /// InScripts then pairs them by position.
    /// </summary>
    [GeneratedRegex(@"^local (?<names>[\w, ]+) = (?<values>.+?)( --.*)?$", RegexOptions.Multiline)]
    private static partial Regex ScriptConstants { get; }

    [GeneratedRegex(@"(Texts\.get\(|showMessageView\(|showFlowMsg\(|:text\(""[^""]*"", )(?<id>\d+)")]
    private static partial Regex ScriptText { get; }

    [GeneratedRegex(@"KeyInt: (?<id>[1-9]\d*)")]
    private static partial Regex TemplateText { get; }

    static IEnumerable<Row> Read(string folder, string pattern, Func<string, string, IEnumerable<Row>> find) =>
        Directory.GetFiles(folder, pattern, SearchOption.AllDirectories).SelectMany(file => find(Path.GetFileName(file), File.ReadAllText(file)));

    static IEnumerable<Row> InCode(string file, string code) =>
        from constant in Constant.Matches(code)
        let name = constant.Groups["name"].Value
        let id = constant.Groups["id"].Value
        let tables = TablesOf(name, id, file, code)
        where tables != null
        select new Row(id, tables, $"{file} {name}");

    /// <summary>Null for a constant that is no row.</summary>
    static string[]? TablesOf(string constant, string id, string file, string code)
    {
        // The first rule that fits wins. An id like 10101001 is tried as an item, under 101 in
        // ItemIdx, only if no name rule above has claimed it.
        if (constant.EndsWith("Text") || file.EndsWith("Texts.cs")) return [Texts];
        if (constant.EndsWith("Sound") || file == "AudioConst.cs") return ["AudioSetting"];
        if (constant.EndsWith("Buff")) return ["Buff_Data"];
        // An item's id begins with its kind.
        if (id.Length == 8 && TableFile.All["ItemIdx"].Rows.TryGetValue(id[..3], out var kind)) return [kind["ExcelName"], "Battle_Bag"];
        // InCode drops a constant for which this returns null.
        if (!constant.EndsWith("Row")) return null;
        // The table that is read in the constant's own lines; where a helper reads it, one of the file's.
        var uses = string.Join('\n', code.Split('\n').Where(line => Regex.IsMatch(line, $@"\b{constant}\b")));
        return TablesIn(uses) is { Length: > 0 } near ? near : TablesIn(code);
    }

    /// <summary>
    /// Names that are no shipped table are dropped here, so that looking the rest up in
    /// TableFile.All cannot fail.
    /// </summary>
    static string[] TablesIn(string code) =>
    [
        .. TableInCode.Matches(code).Select(static use => use.Groups["table"].Value switch
        {
            "BattleConfigUtils" => "BattleConfig",
            "AgainstBattleConfigUtils" => "MPConfig",
            var table => table,
        }).Where(TableFile.All.ContainsKey).Distinct(),
    ];
}
