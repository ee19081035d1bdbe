/*
 * Checks that the assets, table rows and templates the game refers to can be found among its
 * content. The first two tests take references from NamedAssets and NamedRows and list those
 * without a match, so one failure shows all the gaps. The third makes an object from each prefab,
 * runs it for two frames and gathers what it logs. BuiltFiles supplies the file list for the first
 * and third tests.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

/// <summary>What code, scripts and tables name is there.</summary>
public sealed class NamedContentTests
{
    const string BuiltIn = "BuiltIn/";

    [Fact]
    public void Every_named_asset_is_there()
    {
        // For BuiltIn/UI/Box.prefab the loop adds UI/Box and UI. It walks a copy, since a set must
        // not grow while it is enumerated.
        var built = BuiltFiles().ToHashSet();
        // What is built in goes by its path without extension, and so do its folders.
        foreach (var file in built.Where(static file => file.StartsWith(BuiltIn)).ToList())
            built.UnionWith([Path.ChangeExtension(file, null)[BuiltIn.Length..], Path.GetDirectoryName(file)![(BuiltIn.Length - 1)..].TrimStart('/')]);
        // The index of the packs lies in a pack alone.
        built.Add(ClientConst.ASSET_INFO_MANIFEST_PATH);
        var missing = NamedAssets.Find().Where(path => !built.Contains(path)).ToList();

        Assert.True(missing.Count == 0, $"Missing:\n{string.Join('\n', missing)}");
    }

    [Fact]
    public void Every_named_row_is_there()
    {
        List<NamedRows.Row>[] sources = [[.. NamedRows.InCode()], [.. NamedRows.InScripts()], [.. NamedRows.InTemplates()]];
        // A row with no tables counts as missing, because Any is false on an empty array.
        var missing = sources.SelectMany(static rows => rows)
            .Where(static row => !row.Tables.Any(table => TableFile.All[table].Rows.ContainsKey(row.Id)))
            .Select(static row => $"{row.NamedBy}: no row {row.Id} in {(row.Tables.Length > 0 ? string.Join(" or ", row.Tables) : "a table that its file reads")}")
            .ToList();

        // Without this, a pattern that no longer matches anything would pass unnoticed.
        Assert.All(sources, Assert.NotEmpty);
        Assert.True(missing.Count == 0, string.Join('\n', missing));
    }

    [Fact]
    public void Every_template_can_be_made_and_runs()
    {
        TestBattle.Training();
        var failures = new List<string>();
        foreach (var path in BuiltFiles().Where(static path => path.EndsWith(".prefab")))
        {
            var made = path.StartsWith(BuiltIn) ? Assets.Load<SceneObject>(path)?.Instantiate() : ResHelper.LoadGameObject(path);
            GameWorld.RunFrames(2);
            made?.DestroyNow();
            failures.AddRange(GameWorld.TakeErrors().Take(1).Select(error => $"{path}: {error.ReplaceLineEndings(" ")}"));
        }

        Assert.True(failures.Count == 0, string.Join('\n', failures));
    }

    static IEnumerable<string> BuiltFiles() => new LooseFolder(Folders.Content).List("");
}
