/*
 * Reads README.md and the pages of docs and checks that what they name exists: paths, links,
 * examples, names in files, table cells and waiting times. Regular expressions pick these out of
 * the text, and Pages runs the page tests once per page. Fenced examples are cut out before paths,
 * links and names are looked for, and have a test of their own. Known and Sources are filled once
 * from the repository and shared by the tests.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.ContentBuilder.Tests.Tables;
using Tavrin.ContentBuilder.Text;
using Tavrin.Network;
using Tavrin.Scripting;

namespace Tavrin.ContentBuilder.Tests;

/// <summary>Whoever follows the README and the pages of docs finds what they name.</summary>
public sealed partial class DocsTests
{
    /// <summary>What looks like a path, and is none of the repository's.</summary>
    static readonly string[] elsewhere =
    [
        // Objects in a template
        "lid", "../other", "hips/chest", "hips/chest/head", "nodes/nodes_05", "Bone001/fx_sword_5",
        // What the reader is about to write
        "Prefabs/Hammock.prefab", "UI/Texture/GUI/homeIcon/hammock.icon", "Things.table",
        // What programs write
        "artifacts/content", "artifacts/content/AssetBundles", "avatar_1.txt", "resMain.json", "resMain_1.0.json",
        // Words of a fleet
        "agones.dev/sdk-active",
    ];

    /// <summary>
    /// As a script, an example may hold bare statements and members without a class around them.
    /// </summary>
    static readonly CSharpParseOptions fragments = new(LanguageVersion.Preview, kind: SourceCodeKind.Script);

    /// <summary>
    /// Only pages directly in docs are taken, not those in folders below it.
    /// </summary>
    public static TheoryData<string> Pages => [.. Directory.GetFiles(Path.Combine(Repository.Root, "docs"), "*.md").Select(static file => Path.GetRelativePath(Repository.Root, file)), "README.md"];

    static string[] Sources { get; } = [.. new[] { "content", "src" }.SelectMany(static root =>
        Directory.GetFiles(Path.Combine(Repository.Root, root), "*", SearchOption.AllDirectories).Select(static file => file.Replace('\\', '/')))];

    /// <summary>Every file and folder, by its whole path and each end of it, with and without the file's extension.</summary>
    static HashSet<string> Known { get; } = FindAll();

    [Theory, MemberData(nameof(Pages))]
    public void Every_path_is_there(string page)
    {
        // Without this the words inside fenced examples would be looked up as paths too.
        var text = Example.Replace(Read(page), "");
        // Inline code is split at spaces, so `build/run.sh src/App/` gives two paths, the second
        // without its last slash. Upper and lower case must agree with the file.
        var paths =
            from code in Code.Matches(text)
            from word in code.Groups[1].Value.Split(' ')
            where PathLike.IsMatch(word) && !Placeholder.IsMatch(word)
            select (word.StartsWith("./", StringComparison.Ordinal) ? word[2..] : word).TrimEnd('/');

        // Folders that a program makes on the player's machine begin with a name of their own.
        Assert.DoesNotContain(paths, path => !Known.Contains(path) && !elsewhere.Contains(path) && (!path.Contains('/') || Known.Contains(path.Split('/')[0])));
    }

    [Theory, MemberData(nameof(Pages))]
    public void Every_link_leads_somewhere(string page)
    {
        var folder = Path.GetDirectoryName(Path.Combine(Repository.Root, page))!;
        foreach (Match link in Link.Matches(Example.Replace(Read(page), "")))
        {
            var (file, heading) = (link.Groups[1].Value, link.Groups[2].Value);
            // A link such as (#ports) has no file and means a heading of the page itself; others
            // are followed from the page's own folder.
            var target = file == "" ? Path.Combine(Repository.Root, page) : Path.Combine(folder, file);
            Assert.True(File.Exists(target), $"{page}: {link.Value}");
            if (heading != "") Assert.Contains(heading, Heading.Matches(File.ReadAllText(target)).Select(static each => Anchor(each.Groups[1].Value)));
        }
    }

    [Theory, MemberData(nameof(Pages))]
    public void Every_example_can_be_read(string page)
    {
        using var scripts = new ScriptState(static _ => null);
        foreach (Match example in Example.Matches(Read(page)))
        {
            // The sign for left-out code is no syntax in these languages, so it is dropped.
            var code = example.Groups[2].Value.Replace("…", "");
            switch (example.Groups[1].Value)
            {
                case "csharp":
                    // One may show the head of a statement, or a line of a list.
                    var end = code.TrimEnd().EndsWith('}') ? "" : "\n;";
                    // A line of a list such as `new Lamp(),` loses its comma and gets a semicolon,
                    // which stands on a new line so that a closing // comment cannot swallow it.
                    // Only the syntax is checked; unknown names pass.
                    Assert.Empty(CSharpSyntaxTree.ParseText(code.TrimEnd().TrimEnd(',') + end, fragments).GetDiagnostics());
                    break;
                case "yaml":
                    // The parsed result is not needed: only an exception fails the page here.
                    TextNode.Parse(page, code);
                    break;
                case "lua":
                    // The example becomes the body of a function that is returned but not called,
                    // so it is compiled without running.
                    scripts.Run($"return function(...)\n{code}\nend", page);
                    break;
            }
        }
        // Errors that were gathered by GameWorld instead of thrown fail the page as well.
        Assert.Empty(GameWorld.TakeErrors());
    }

    [Theory, MemberData(nameof(Pages))]
    public void What_a_page_names_in_a_file_or_table_is_there(string page)
    {
        var text = Example.Replace(Read(page), "");
        // The slash before the name keeps `Lamp.cs` from being found in StreetLamp.cs. The name
        // itself is searched as plain text.
        Assert.DoesNotContain(NameInFile.Matches(text), static named =>
            !Sources.Any(file => file.EndsWith('/' + named.Groups[2].Value, StringComparison.Ordinal) && File.ReadAllText(file).Contains(named.Groups[1].Value)));

        foreach (Match cell in Cell.Matches(text))
        {
            var table = Path.Combine(Repository.Root, $"content/Tables/{cell.Groups[1].Value}.table");
            // Rows and column are optional in the pattern, so it matches any single word in
            // backticks; words that are no table are passed over here.
            if (!File.Exists(table)) continue;
            var lines = File.ReadAllLines(table);
            // The tab ends the key, so row 7 is not found in row 70. Of a range such as 3–7 only
            // the two ends are looked up.
            Assert.All(cell.Groups["row"].Captures, row => Assert.True(lines.Any(line => line.StartsWith(row.Value + '\t', StringComparison.Ordinal)), $"{cell.Value}: row {row.Value}"));
            // A head cell is written as Name:type, and the page gives the name alone.
            if (cell.Groups["column"].Success) Assert.Contains(cell.Groups["column"].Value, lines[0].Split('\t').Select(static column => column.Split(':')[0]));
        }
    }

    [Fact]
    public void A_server_waits_as_long_as_its_page_says()
    {
        // Must come before SecondsOf, which reads cells from Configs.
        ShippedTables.UseText();
        var waits = Wait.Matches(Read("docs/hosting.md"));

        // Assert.All passes on an empty list, so a changed layout of the page would otherwise go
        // unnoticed.
        Assert.NotEmpty(waits);
        Assert.All(waits, static wait => Assert.Equal(wait.Groups[1].Value, SecondsOf(wait.Groups[2].Value.Split('.'))));
    }

    /// <summary>A constant by class and name, or a cell by table, row and column.</summary>
    static string SecondsOf(string[] name)
    {
        if (name is [var table, var key, var column])
        {
            var row = ((IDictionary)typeof(Configs).GetProperty(table)!.GetValue(null)!)[int.Parse(key, CultureInfo.InvariantCulture)]!;
            // A cell is taken as it is, so its column has to be in seconds already.
            return $"{row.GetType().GetProperty(column)!.GetValue(row)}";
        }
        const BindingFlags all = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        // Single throws when no class has the name or when two do, so the page must name a class
        // that is unique in both assemblies.
        var type = ((Assembly[])[typeof(GameMain).Assembly, typeof(NetworkServer).Assembly]).SelectMany(static each => each.GetTypes()).Single(type => type.Name == name[0]);
        var value = type.GetField(name[1], all)?.GetValue(null) ?? type.GetProperty(name[1], all)!.GetValue(null);
        var number = value is TimeSpan time ? time.TotalSeconds : Convert.ToDouble(value, CultureInfo.InvariantCulture);
        // Plain numbers from 1000 up are read as milliseconds: 5000 becomes "5", while 30 stays
        // "30".
        return $"{(number < 1000 ? number : number / 1000)}";
    }

    static string Read(string page) => File.ReadAllText(Path.Combine(Repository.Root, page));

    /// <summary>
    /// "Build &amp; run" becomes "build--run": the sign goes, and both spaces around it turn into
    /// hyphens.
    /// </summary>
    static string Anchor(string heading) => NoLetter.Replace(heading.ToLowerInvariant(), "").Replace(' ', '-');

    static HashSet<string> FindAll()
    {
        HashSet<string> known = [.. Directory.GetFiles(Repository.Root).Select(static file => Path.GetFileName(file))];
        foreach (var root in new[] { "bench", "build", "content", "docs", "src", "tests" })
            foreach (var file in Directory.EnumerateFiles(Path.Combine(Repository.Root, root), "*", SearchOption.AllDirectories))
            {
                var path = Path.GetRelativePath(Repository.Root, file).Replace('\\', '/');
                // The answer is ignored, because Lamp.cs and Lamp.lua share this form and the
                // second still has to add its own path.
                AddEnds(Path.ChangeExtension(path, null));
                // Climbs from the file through its folders until the path is empty, so that pages
                // can name folders too.
                for (; path != ""; path = Path.GetDirectoryName(path)!.Replace('\\', '/'))
                    if (!AddEnds(path)) break;
            }
        return known;

        // False for one that is known, whose folders are known too.
        bool AddEnds(string path)
        {
            if (!known.Add(path)) return false;
            // For src/App/Main.cs this adds App/Main.cs and Main.cs, so a page may shorten a path
            // from the left.
            for (var slash = path.IndexOf('/'); slash >= 0; slash = path.IndexOf('/', slash + 1)) known.Add(path[(slash + 1)..]);
            return true;
        }
    }

    /// <summary>
    /// Group 1 is the language and group 2 the text. The lazy match ends at the first closing
    /// fence, so two examples do not run together.
    /// </summary>
    [GeneratedRegex(@"^ *```(\w*)\n(.*?)^ *```$", RegexOptions.Multiline | RegexOptions.Singleline)]
    private static partial Regex Example { get; }

    [GeneratedRegex("`([^`\n]+)`")]
    private static partial Regex Code { get; }

    /// <summary>
    /// Either parts joined by slashes, or a bare file name with one of these extensions. A bare
    /// name of another kind is not checked until its extension is added.
    /// </summary>
    [GeneratedRegex(@"^([\w.-]+(/[\w.-]+)+/?|[\w-]+\.(cs|lua|prefab|table|map|objects|model|clip|mat|asset|tree|scene|controller|frag|glsl|json|txt|yaml|poses|proto|mixer))$")]
    private static partial Regex PathLike { get; }

    /// <summary>NAME, avatar_N, and the annotations of a fleet.</summary>
    [GeneratedRegex(@"\b[A-Z]{3,}\b|_N\b|^tavrin/")]
    private static partial Regex Placeholder { get; }

    /// <summary>
    /// Group 1 is the file and group 2 the heading after #. Addresses that begin with http are left
    /// out.
    /// </summary>
    [GeneratedRegex(@"\]\((?!http)([^)#]*)#?([^)]*)\)")]
    private static partial Regex Link { get; }

    [GeneratedRegex("^#+ (.*)$", RegexOptions.Multiline)]
    private static partial Regex Heading { get; }

    [GeneratedRegex(@"`(\w+)` in `([\w./]+\.(?:cs|lua|prefab))`")]
    private static partial Regex NameInFile { get; }

    /// <summary>A table with rows, a column, or both.</summary>
    [GeneratedRegex(@"`(\w+)`(?: (?<row>\d+)(?:(?:, |–| … )(?<row>\d+))*)?(?:: `(?<column>\w+)`)?")]
    private static partial Regex Cell { get; }

    /// <summary>Seconds, and what says so.</summary>
    [GeneratedRegex(@"^\| (\d+) \|.*\| `([A-Z]\w+\.[\w.]+)` \|$", RegexOptions.Multiline)]
    private static partial Regex Wait { get; }

    /// <summary>
    /// Letters, digits, underscores, hyphens and spaces stay; Anchor removes the rest.
    /// </summary>
    [GeneratedRegex(@"[^\w\- ]")]
    private static partial Regex NoLetter { get; }
}
