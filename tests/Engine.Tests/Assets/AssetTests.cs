using System.Numerics;

namespace Tavrin.Engine.Tests;

public class AssetTests
{
    static TemplateComponent Witness(string label, params (string Name, object? Value)[] values) =>
        new(ComponentType.Find("Witness")!) { Values = new(values.ToDictionary(v => v.Name, v => v.Value)) { ["Label"] = label } };

    [Fact]
    public void A_template_comes_back_with_its_tree_values_and_links()
    {
        var source = new MemorySource();
        var lid = new TemplateNode { Name = "lid", Position = new(0, 1, 0), Active = false, Components = { Witness("lid") } };
        var root = new TemplateNode
        {
            Name = "crate",
            Tag = ETag.Wood,
            Layer = ELayer.Goods,
            Children = { lid },
            Components = { Witness("crate", ("Number", 7), ("Friend", lid), ("Friends", new object?[] { lid, null, new AssetPath("Assets/b.prefab") })) },
        };
        source.Files["Assets/a.prefab"] = new TemplateFormat().ToBytes(root);
        source.Files["Assets/b.prefab"] = new TemplateFormat().ToBytes(new() { Components = { Witness("b", ("Friend", new AssetPath("Assets/a.prefab"))) } });

        var template = Assets.Load<SceneObject>("Assets/a.prefab")!;
        Assert.Same(template, Assets.Load<SceneObject>("Assets/a.prefab"));
        Assert.True(template.IsTemplate);
        Assert.Equal(("crate", ETag.Wood, ELayer.Goods), (template.Name, template.Tag, template.Layer));
        var witness = template.Get<Witness>()!;
        Assert.Equal(7, witness.Number);
        Assert.Same(template.Find("lid"), witness.Friend);
        Assert.Equal(new Vector3(0, 1, 0), witness.Friend!.Transform.LocalPosition);
        Assert.False(witness.Friend.Active);
        Assert.Same(witness.Friend.Transform, witness.Friends![0]);
        Assert.Null(witness.Friends[1]);
        // The other template names this one, and both are shared.
        Assert.Same(template, witness.Friends[2].Get<Witness>()!.Friend);
        Assert.Equal("", Tests.Witness.Take());
    }

    [Fact]
    public void What_is_missing_or_damaged_gives_null_and_one_line()
    {
        var source = new MemorySource();
        source.Files["Assets/a.prefab"] = new TemplateFormat().ToBytes(new() { Components = { Witness("a"), Witness("b") } });
        source.Files["Assets/a.png"] = [1, 2, 3];
        source.Files["Assets/a.model"] = new MeshFormat().ToBytes(new() { Vertices = new Vector3[3], Triangles = [0, 1, 3] });
        Assert.Null(Assets.Load<SceneObject>("Assets/b.prefab"));
        Assert.Null(Assets.Load<Texture>("Assets/a.png"));
        Assert.Null(Assets.Load<Mesh>("Assets/a.model"));
        Assert.Null(Assets.Load<Texture>("Assets/a.bmp"));
        Assert.Null(Assets.LoadBuiltIn<Texture>("a"));
        Assert.Null(Scenes.Load("Nowhere"));
        Assert.Collection(GameWorld.TakeErrors(), e => Assert.StartsWith("There is no asset", e), e => Assert.Contains("damaged", e), e => Assert.Contains("vertex 3 of 3", e),
            e => Assert.Contains("no asset", e), e => Assert.Contains("no built-in", e), e => Assert.StartsWith("There is no asset", e));
        // Another kind than the one asked for is no error.
        Assert.Null(Assets.Load<Texture>("Assets/a.prefab"));

        // Cut anywhere, a file gives null, or the whole where nothing was lost.
        var whole = source.Files["Assets/a.prefab"];
        for (var length = 0; length < whole.Length; length++)
        {
            Assets.Unload("Assets/a.prefab");
            source.Files["Assets/a.prefab"] = whole[..length];
            Assert.Null(Assets.Load<SceneObject>("Assets/a.prefab"));
            Assert.Single(GameWorld.TakeErrors());
        }
    }

    [Fact]
    public void A_hole_in_a_template_or_material_is_magenta()
    {
        var source = new MemorySource();
        var renderer = new TemplateComponent(ComponentType.Find("MeshRenderer")!)
        {
            Values = { ["Mesh"] = new AssetPath("Assets/a.model"), ["SharedMaterial"] = new AssetPath("Assets/a.mat") },
        };
        source.Files["Assets/a.prefab"] = new TemplateFormat().ToBytes(new() { Components = { renderer, Witness("a", ("Friend", new AssetPath("Assets/b.prefab"))) } });
        var painted = new Material(Shaders.Solid) { MainTexture = new Texture(1, 1, []) { Path = "Assets/a.png" } };
        source.Files["Assets/painted.mat"] = new MaterialFormat().ToBytes(painted);

        var template = Assets.Load<SceneObject>("Assets/a.prefab")!;
        Assert.Equal(Color.Magenta, template.Get<MeshRenderer>()!.SharedMaterial!.Color);
        Assert.Equal(Vector3.One, template.Get<MeshRenderer>()!.Mesh!.Bounds.Size);
        Assert.NotNull(template.Get<Witness>()!.Friend!.Get<MeshRenderer>());
        Assert.Equal([255, 0, 255, 255], Assets.Load<Material>("Assets/painted.mat")!.MainTexture!.Pixels);
        Assert.Equal(4, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void Built_in_assets_go_without_extension_and_can_be_listed_by_type()
    {
        var source = new MemorySource();
        foreach (var name in (string[])["Maps/b", "Maps/a", "Maps/sub/c", "Other/d"])
            source.Files[$"BuiltIn/{name}.prefab"] = new TemplateFormat().ToBytes(new() { Name = name });
        source.Files["BuiltIn/Maps/a.txt"] = "text"u8.ToArray();
        Assert.Equal("Maps/a", Assets.LoadBuiltIn<SceneObject>("Maps/a")!.Name);
        Assert.Equal("text", Assets.LoadBuiltIn<TextAsset>("Maps/a")!.Text);
        Assert.Equal(["Maps/a", "Maps/b", "Maps/sub/c"], Assets.LoadAllBuiltIn<SceneObject>("Maps").Select(o => o.Name));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_load_in_the_background_brings_everything_that_the_asset_names(bool inBackground)
    {
        var source = new MemorySource();
        Assets.LoadsInBackground = inBackground;
        source.Files["Assets/a.prefab"] = new TemplateFormat().ToBytes(new() { Components = { Witness("a", ("Friend", new AssetPath("Assets/b.prefab"))) } });
        source.Files["Assets/b.prefab"] = new TemplateFormat().ToBytes(new() { Name = "b" });
        var (good, bad) = (Assets.LoadAsync<SceneObject>("Assets/a.prefab"), Assets.LoadAsync<Texture>("Assets/a.png"));
        Assert.False(good.IsDone);
        GameWorld.RunUntil(() => good.IsDone && bad.IsDone);
        Assert.Equal("b", good.Result!.Get<Witness>()!.Friend!.Name);
        Assert.Null(bad.Result);
        Assert.Single(GameWorld.TakeErrors());
    }
}
