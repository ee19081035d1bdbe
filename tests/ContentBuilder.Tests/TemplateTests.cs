/*
 * Writes small templates, materials, pictures and a scene into a ContentFolder, builds them and
 * inspects the objects that Assets and Scenes then load. The template tests go through Load, which
 * asserts a build without errors before it loads; the error test reads the text of Build instead
 * and loads nothing. Lamp is the component whose fields take the values under test.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class TemplateTests
{
    /// <summary>
    /// Builds before it loads, and asserts the errors first, so that a broken template fails with
    /// its own message and not with a null later on.
    /// </summary>
    static SceneObject Load(ContentFolder folder, string path)
    {
        Assert.Equal("", folder.Build().Errors);
        return Assets.Load<SceneObject>(path)!;
    }

    [Fact]
    public void A_template_sets_values_of_every_sort()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/glass.mat", "shader: Solid\ncolor: amber");
        folder.Write("Assets/icon.png", Png.Encode(1, 1, [1, 2, 3, 4]));
        folder.Write("Assets/spark.prefab", "object: spark");
        folder.Write("Assets/lamp.prefab", """
            object: lamp
            tag: Metal
            layer: Goods
            active: false
            position: [1, 2, 3]
            rotation: [0, 90, 0]
            scale: 2
            components:
              - Lamp:
                  Watts: 60.5
                  Label: "on: # the wall"
                  IsOn: true
                  Mode: Depth
                  Layers: [UI, Water]
                  Mask: [Default, UI]
                  Tint: [amber, 0.5]
                  At: [1, 2, 3]
                  Turn: [0, 90, 0]
                  Limit: 3
                  Points: [[1, 2], [3, 4]]
                  Bulb: ./socket/bulb
                  Others: [./socket, ./socket/bulb]
                  Spark: Assets/spark.prefab
                  Glass: Assets/glass.mat
                  Icon: Assets/icon.png
              - BoxCollider
            children:
              - object: socket
                components: [Lamp: { Bulb: ../ }]
                children:
                  - object: bulb
                    components: [Lamp]
            """);
        var o = Load(folder, "Assets/lamp.prefab");
        Assert.Equal(("lamp", ETag.Metal, ELayer.Goods, false), (o.Name, o.Tag, o.Layer, o.Active));
        // The single number of "scale: 2" fills all three axes.
        Assert.Equal((new Vector3(1, 2, 3), new Vector3(2)), (o.Transform.LocalPosition, o.Transform.LocalScale));
        // The tolerance leaves room for rounding in the rotation.
        Assert.Equal(90, o.Transform.LocalEuler.Y, 0.01f);
        Assert.NotNull(o.Get<BoxCollider>());

        var lamp = o.Get<Lamp>()!;
        var (socket, bulb) = (o.Find("socket")!, o.Find("socket/bulb")!);
        // A mask has one bit for each layer it names: Default is bit 0 and UI is bit 5, so
        // [Default, UI] gives 1 | 32 = 33. The quoted label keeps its "# the wall", which would be
        // a comment in YAML without the quotes.
        Assert.Equal((60.5f, "on: # the wall", true, EClear.Depth, 1 | 1 << 5), (lamp.Watts, lamp.Label, lamp.IsOn, lamp.Mode, lamp.Mask));
        Assert.Equal([ELayer.UI, ELayer.Water], lamp.Layers);
        Assert.Equal((Palette.Of("amber").WithAlpha(0.5f), new Vector3(1, 2, 3), 3f), (lamp.Tint, lamp.At, lamp.Limit!.Value));
        Assert.Equal([new(1, 2), new(3, 4)], lamp.Points);
        // Paths start at the object that holds the component, and the type of the field decides
        // what they give: Bulb takes the object itself, Others the Lamp on each object. From
        // socket, "../" leads up to lamp.
        Assert.Same(bulb, lamp.Bulb);
        Assert.Equal([socket.Get<Lamp>()!, bulb.Get<Lamp>()!], lamp.Others);
        Assert.Same(o, socket.Get<Lamp>()!.Bulb);
        // A reference to another template is the very object that Assets gives for that path, not
        // a copy.
        Assert.Same(Assets.Load<SceneObject>("Assets/spark.prefab"), lamp.Spark);
        Assert.Equal(Palette.Of("amber"), lamp.Glass!.Color);
        Assert.Equal("icon", lamp.Icon!.Name);
    }

    [Fact]
    public void A_used_template_is_changed_in_its_place_only()
    {
        var folder = new ContentFolder();
        folder.Write("Assets/icon.prefab", """
            object: icon
            rect: { size: [32, 32] }
            components: [Lamp: { Watts: 1, Bulb: ./badge }]
            children:
              - object: badge
                components: [Lamp: { Watts: 2 }]
            """);
        // A key under "set" names a component's value on the used object, or, after a path such as
        // ./badge, on an object below it; ./badge.active sets a value of the object itself. The
        // reference ../second points to a sibling that stands further down, so the order in the
        // file must not matter to it.
        folder.Write("Assets/row.prefab", """
            object: row
            layer: UI
            rect: { anchors: [0, 0, 1, 1], pivot: [0.5, 1], at: [3, 4], size: [0, -20] }
            children:
              - use: Assets/icon.prefab
                object: first
                set: { Lamp.Watts: 5, ./badge/Lamp.Watts: 6, ./badge.active: false, Lamp.Others: [../second] }
              - use: Assets/icon.prefab
                object: second
              - object: plain
            """);
        var row = Load(folder, "Assets/row.prefab");
        Assert.Equal(new Vector2(3, 4), row.Rect!.AnchoredPosition);
        // The four anchors are the minimum x and y, then the maximum x and y: [0, 0, 1, 1] gives
        // (0, 0) and (1, 1).
        Assert.Equal((Vector2.Zero, Vector2.One, new Vector2(0.5f, 1), new Vector2(0, -20)), (row.Rect.AnchorMin, row.Rect.AnchorMax, row.Rect.Pivot, row.Rect.SizeDelta));
        var (first, second) = (row.Find("first")!, row.Find("second")!);
        // 5 and 6 are set in the first copy. The second still has the template's 1 and 2, which
        // shows that the changes did not reach the template.
        Assert.Equal([5f, 6, 1, 2], new[] { first, first.Find("badge")!, second, second.Find("badge")! }.Select(o => o.Get<Lamp>()!.Watts));
        Assert.Equal((false, true), (first.Find("badge")!.Active, second.Find("badge")!.Active));
        // The template's ./badge must lead to the badge of the same copy. A reference shared
        // between copies would fail here.
        Assert.Same(second.Find("badge"), second.Get<Lamp>()!.Bulb);
        Assert.Same(second.Get<Lamp>(), first.Get<Lamp>()!.Others[0]);
        // The object plain states neither layer nor rect. It takes the layer UI from row and has a
        // Rect all the same.
        Assert.Equal((new Vector2(32), ELayer.UI), (first.Rect!.SizeDelta, row.Find("plain")!.Layer));
        Assert.NotNull(row.Find("plain")!.Rect);
    }

    [Theory]
    [InlineData("object: a\ncolour: red", 2, "There is no 'colour' here")]
    [InlineData("object: a\ncomponents:\n  - Lamb", 3, "There is no component 'Lamb'")]
    [InlineData("object: a\ncomponents:\n  - Lamp:\n      Watt: 3", 4, "Lamp has no value 'Watt'")]
    [InlineData("object: a\ncomponents:\n  - Lamp: { Unsupported: 3 }", 3, "Lamp has no value 'Unsupported'")]
    [InlineData("object: a\ncomponents:\n  - Lamp:\n      IsOn: true\n      Watts: high", 5, "'high' is no number")]
    [InlineData("object: a\ncomponents:\n  - Lamp: { Mode: Purple }", 3, "EClear has no 'Purple'")]
    [InlineData("object: a\ncomponents:\n  - Lamp: { Tint: purple }", 3, "The palette has no colour 'purple'")]
    [InlineData("object: a\ncomponents:\n  - Lamp: { Spark: Assets/b.prefab }", 3, "There is no 'Assets/b.prefab'")]
    [InlineData("object: a\ncomponents:\n  - Lamp: { Glass: Assets/a.prefab }", 3, "'Assets/a.prefab' is no Material")]
    [InlineData("object: a\ncomponents:\n  - Lamp: { Bulb: ./b/c }", 3, "There is no object './b/c' here")]
    [InlineData("object: a\nchildren:\n  - object: b\n    components: [Lamp: { Others: [../] }]", 4, "'a' has no Lamp")]
    [InlineData("object: a\nchildren:\n  - use: Assets/a.prefab", 3, "'Assets/a.prefab' uses itself")]
    [InlineData("object: a\nobject: b", 2, "")]
    [InlineData("object: a\n  tag: b", 2, "")]
    public void An_error_names_file_and_line(string text, int line, string message)
    {
        var folder = new ContentFolder();
        folder.Write("Assets/a.prefab", text);
        Assert.StartsWith($"Assets/a.prefab({line}) {message}", folder.Build().Errors);
    }

    [Fact]
    public void A_scene_holds_several_objects()
    {
        var folder = new ContentFolder();
        // The scene is written under BuiltIn/Scenes and loaded by its bare name. Its roots keep
        // the order of the list.
        folder.Write("BuiltIn/Scenes/Hall.scene", "objects:\n  - object: sun\n  - object: floor\n    components: [Lamp: { Bulb: ./tile }]\n    children: [object: tile]");
        Assert.Equal("", folder.Build().Errors);
        var scene = Scenes.Load("Hall")!;
        Assert.Equal(["sun", "floor"], scene.Roots.Select(r => r.Name));
        // FindObject takes a path that begins with the name of a root. Just one Lamp is in the
        // scene, so FindComponent can give no other.
        Assert.Same(Scenes.FindObject("floor/tile"), Scenes.FindComponent<Lamp>()!.Bulb);
    }
}
