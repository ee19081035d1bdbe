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

        var template = Tavrin.Engine.Assets.Load<SceneObject>("Assets/a.prefab")!;
        Assert.Same(template, Tavrin.Engine.Assets.Load<SceneObject>("Assets/a.prefab"));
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
}
