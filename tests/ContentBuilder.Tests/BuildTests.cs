/*
 * Checks which steps a content build runs, what it leaves in the result folder and how it reports
 * errors. Most tests start from the five sources of Folder, change or delete some, and compare the
 * count and error text that Build returns. The order inside a test matters, since a build is
 * measured against what the builds before it left behind.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class BuildTests
{
    /// <summary>
    /// The sources form a chain: row.prefab uses icon.prefab, which names a.png. The text and the
    /// script stand alone, so a change to one of them should cost a single step.
    /// </summary>
    static ContentFolder Folder()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/icon.prefab", "object: icon\ncomponents: [Lamp: { Icon: Assets/a.png }]");
        folder.Write("Assets/row.prefab", "object: row\nchildren: [use: Assets/icon.prefab]");
        folder.Write("Assets/a.png", Png.Encode(2, 1, [1, 2, 3, 4, 5, 6, 7, 8]));
        folder.Write("Assets/text.txt", "text");
        folder.Write("Lua/Main.lua", "return 1");
        return folder;
    }

    [Fact]
    public void Only_what_changed_is_built_anew()
    {
        var folder = Folder();
        Assert.Equal((5, ""), folder.Build());
        Assert.Equal((0, ""), folder.Build());

        folder.Write("Assets/text.txt", "longer text");
        Assert.Equal((1, ""), folder.Build());
        folder.Write("Assets/icon.prefab", "object: icon");
        // Two steps: icon.prefab itself, and row.prefab, which uses it.
        Assert.Equal((2, ""), folder.Build());
        folder.Write("Assets/a.picture", "border: [1, 0, 1, 0]");
        // The .picture file is no step of its own; it makes a.png be built again, now with a
        // border.
        Assert.Equal((1, ""), folder.Build());
        Assert.Equal(new Vector4(1, 0, 1, 0), Assets.Load<Sprite>("Assets/a.png")!.Border);

        File.Delete(Path.Combine(folder.From, "Assets/text.txt"));
        File.Delete(Path.Combine(folder.To, "Lua/Main.lua"));
        // The one step restores the deleted Lua result. Removing the result of the deleted text is
        // not counted.
        Assert.Equal((1, ""), folder.Build());
        Assert.Equal(["Assets/a.png", "Assets/icon.prefab", "Assets/row.prefab", "Lua/Main.lua"], folder.Results().Keys.Order());

        File.Delete(Path.Combine(folder.From, "Assets/icon.prefab"));
        // The failed step counts as built too, and the error names the line of the file that uses
        // the missing prefab.
        Assert.Equal((1, "Assets/row.prefab(2) There is no 'Assets/icon.prefab'."), folder.Build());
    }

    [Fact]
    public void An_error_keeps_the_old_result_until_it_is_mended()
    {
        var folder = Folder();
        folder.Build();
        folder.Write("Assets/row.prefab", "object: row\nnonsense: 1");
        folder.Write("Assets/text.txt", "longer text");
        Assert.StartsWith("Assets/row.prefab(2)", folder.Build().Errors);
        // Nothing has changed since the last build, yet the error must come again; a failed step
        // may not pass for done.
        Assert.StartsWith("Assets/row.prefab(2)", folder.Build().Errors);
        Assert.Equal("longer text", Assets.Load<TextAsset>("Assets/text.txt")!.Text);
        Assert.NotNull(Assets.Load<SceneObject>("Assets/row.prefab")!.Find("icon"));
    }

    [Fact]
    public void Tables_become_one_text_for_all()
    {
        var folder = new ContentFolder();
        folder.Write("Tables/Rank.table", "Id:int\tName:string\n1\tGold");
        Assert.Equal((1, ""), folder.Build());
        Assert.Equal((0, ""), folder.Build());
        folder.Write("Tables/Item.table", "Id:int\tName:string\n7\tRope");
        // A change to one table writes the common text anew, in one step for both tables. Item
        // comes before Rank although it was written later.
        Assert.Equal((1, ""), folder.Build());
        Assert.Equal("*Item^7^Rope\n*Rank^1^Gold\n", File.ReadAllText(Path.Combine(folder.To, "ServerOnly/config.txt")));
        folder.Write("Tables/Rank.table", "Id:int\tName:string\n1\nx\ty");
        Assert.Matches("^Tables/Rank.table\\(2\\).*\nTables/Rank.table\\(3\\)", folder.Build().Errors);
    }

    [Fact]
    public void Two_builds_give_the_same_bytes()
    {
        var folder = Folder();
        folder.Build();
        var first = folder.Results();
        // Without its results the second build has to run the steps again; otherwise the files
        // would be compared with themselves.
        Directory.Delete(folder.To, recursive: true);
        folder.Build();
        Assert.Equal(first, folder.Results());
    }

    [Fact]
    public void Builds_at_the_same_time_wait_for_each_other()
    {
        var folder = Folder();
        var built = 0;
        // Each call makes its own ContentBuild. One of them runs all 5 steps and the others find
        // nothing to do, so builds that overlapped would raise the sum.
        Parallel.For(0, 4, _ => Interlocked.Add(ref built, folder.Build().Built));
        Assert.Equal(5, built);
    }

    [Fact]
    public void A_file_that_nobody_builds_and_a_broken_picture_are_errors()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/notes.doc", "?");
        folder.Write("Assets/a.png", "?");
        Assert.Equal("Assets/a.png(0) This is no PNG picture.\nAssets/notes.doc(0) Nothing is built from files of this kind. Sounds are .ogg, pictures .png, and models texts: docs/assets.md.", folder.Build().Errors);
    }
}
