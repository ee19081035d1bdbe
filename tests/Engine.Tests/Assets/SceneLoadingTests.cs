/*
 * Loads scenes from files in memory and checks the order of callbacks, which scenes stay, and what
 * a failed load leaves behind. Scene builds the bytes of a file in which each label becomes a root
 * with one child, both with a Witness that logs its callbacks under its label. The tests compare
 * that log and the list in Scenes.Loaded.
 */
namespace Tavrin.Engine.Tests;

public class SceneLoadingTests
{
    static byte[] Scene(params string[] labels) => new SceneFormat().ToBytes([.. labels.Select(label => new TemplateNode
    {
        Name = label,
        Components = { new(ComponentType.Find("Witness")!) { Values = { ["Label"] = label } } },
        Children = { new() { Name = "child", Components = { new(ComponentType.Find("Witness")!) { Values = { ["Label"] = label + " child" } } } } },
    })]);

    [Fact]
    public void A_scene_stands_whole_before_its_first_callback_and_replaces_the_others()
    {
        var source = new MemorySource();
        source.Files["Assets/Maps/Island.scene"] = Scene("a", "b");
        source.Files["BuiltIn/Scenes/Lobby.scene"] = Scene("lobby");

        var lobby = Scenes.Load("Lobby")!;
        Assert.Same(lobby, Scenes.Active);
        var kept = new SceneObject("kept");
        kept.KeepAcrossScenes();
        // Drops what the lobby logged while loading, so that the log below begins with its end.
        Witness.Take();
        var found = "";
        Scenes.FindComponent<Witness>()!.Act = what => found += what == "destroyed" ? Scenes.Loaded.Count : "";
        var island = Scenes.Load("Assets/Maps/Island.scene")!;
        // The old scene is disabled as a whole before any of it is destroyed; the new one is
        // created and enabled object by object, parents before children.
        Assert.Equal("lobby disabled, lobby child disabled, lobby destroyed, lobby child destroyed, " +
            "a created, a enabled, a child created, a child enabled, b created, b enabled, b child created, b child enabled", Witness.Take());
        Assert.Equal(("Island", false, true), (island.Name, lobby.IsLoaded, kept.IsAlive()));
        Assert.Equal([Scenes.Kept, island], Scenes.Loaded);

        var second = Scenes.Load("Assets/Maps/Island.scene", onTop: true)!;
        Assert.Same(island, Scenes.Active);
        Assert.Equal(3, Scenes.Loaded.Count);
        // Loading the same file twice gives separate objects.
        Assert.NotSame(island.Roots[0], second.Roots[0]);
        // Both scenes have this name; the one loaded first goes.
        Assert.True(Scenes.Unload("Island"));
        Assert.Equal([Scenes.Kept, second], Scenes.Loaded);
    }

    [Fact]
    public void A_scene_that_is_missing_leaves_the_others_and_reports_at_the_end()
    {
        _ = new MemorySource();
        var o = new SceneObject("o");
        var operation = Scenes.LoadAsync("Nowhere");
        // Even a load that must fail is not done at once: its null result and its error come with
        // the next frame.
        Assert.False(operation.IsDone);
        GameWorld.RunFrames(1);
        Assert.True(operation.IsDone);
        Assert.Null(operation.Result);
        Assert.True(o.IsAlive());
        Assert.Single(GameWorld.TakeErrors());
    }
}
