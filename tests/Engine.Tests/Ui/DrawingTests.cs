using System.Numerics;
using static Tavrin.Engine.Tests.UiWorld;

namespace Tavrin.Engine.Tests;

public class DrawingTests
{
    SceneObject canvas => field ??= NewCanvas();
    static UiDrawList List => Canvases.DrawList;

    [Fact]
    public void Widgets_of_one_atlas_are_drawn_at_once_in_the_order_of_layers_orders_and_the_tree()
    {
        var red = Box("red", canvas, default, new(10));
        var green = Box("green", red.SceneObject, default, new(10));
        var blue = Box("blue", canvas, default, new(10));
        (red.Color, green.Color, blue.Color) = (new(1, 0, 0), new(0, 1, 0), new(0, 0, 1));
        GameWorld.RunFrames(1);
        Assert.Single(List.Commands);
        Assert.Equal("RGB", Order());

        var above = red.SceneObject.Add<Canvas>();
        (above.OverridesSorting, above.Order) = (true, 1);
        GameWorld.RunFrames(1);
        Assert.Equal("BRG", Order());
        (above.Order, above.SortingLayer) = (-1, ESortingLayer.info);
        blue.Transform.MoveToFirst();
        GameWorld.RunFrames(1);
        Assert.Equal("BRG", Order());
        red.SceneObject.Active = false;
        GameWorld.RunFrames(1);
        Assert.Equal("B", Order());

        string Order() => string.Concat(Enumerable.Range(0, List.VertexCount / 4).Select(i => (List.Vertices[i * 4].Color & 0xFFFFFF) switch { 0xFF => 'R', 0xFF00 => 'G', _ => 'B' }));
    }

    [Fact]
    public void A_mask_cuts_its_children_even_when_turned_and_nested()
    {
        var outer = Box("outer", canvas, default, new(100, 100));
        outer.SceneObject.Add<RectMask>();
        var inner = Box("inner", outer.SceneObject, new(50, 0), new(100, 100));
        inner.SceneObject.Add<RectMask>();
        var child = Box("child", inner.SceneObject, default, new(400, 400));
        var outside = Box("outside", inner.SceneObject, new(60, 0), new(10, 10));
        GameWorld.RunFrames(1);
        // The outer box is whole, the other two have what lies in it.
        Assert.Equal(100 * 100 + 50 * 100 + 50 * 100, Area(), 1f);
        outer.Rect.LocalEuler = new(0, 0, 30);
        GameWorld.RunFrames(1);
        Assert.Equal(100 * 100 + 50 * 100 + 50 * 100, Area(), 1f);
        Assert.Equal(child.SceneObject, Pointers.Hit(Canvas.WorldToScreen(inner.Rect.TransformPoint(new(-30, 0, 0)))));
        Assert.Null(Pointers.Hit(Canvas.WorldToScreen(outside.Transform.Position)));
    }

    [Theory]
    [InlineData(200, 50, 0, 0.25f)]
    [InlineData(50, 200, 0.4375f, 0)]
    public void A_covering_picture_keeps_its_proportions_and_loses_two_edges(float width, float height, float u, float v)
    {
        var image = Box("cover", canvas, default, new(width, height));
        image.Sprite = new(new Texture(2000, 1000, new byte[2000 * 1000 * 4]));
        image.Covers = true;
        GameWorld.RunFrames(1);
        var corners = List.Vertices[..4].Select(vertex => vertex.Uv).ToList();
        Near(new(u, v), new(corners.Min(uv => uv.X), corners.Min(uv => uv.Y)));
        Near(new(1 - u, 1 - v), new(corners.Max(uv => uv.X), corners.Max(uv => uv.Y)));
    }

    [Theory]
    [InlineData(EFill.FromLeft, -20, -50)]
    [InlineData(EFill.FromTop, -50, 20)]
    [InlineData(EFill.Clockwise, 0, -50)]
    [InlineData(EFill.CounterClockwise, -50, -50)]
    public void A_filled_image_shows_its_part(EFill kind, float minX, float minY)
    {
        var image = Box("image", canvas, default, new(100, 100));
        (image.FillKind, image.Fill) = (kind, kind >= EFill.Clockwise ? 0.5f : 0.3f);
        if (kind == EFill.FromLeft) minX = -50;
        image.Corner = 10;
        GameWorld.RunFrames(1);
        Assert.Equal(100 * 100 * image.Fill, Area(), 1f);
        var vertices = List.Vertices[..List.VertexCount];
        Near(new(minX, minY), new(vertices.Min(v => v.Position.X), vertices.Min(v => v.Position.Y)));
    }

    [Fact]
    public void Groups_fade_and_own_materials_and_textures_stand_apart()
    {
        var material = new Material("glow");
        var texture = new Texture(2, 2, new byte[16]);
        var group = canvas.Add<CanvasGroup>();
        group.Alpha = 0.5f;
        Box("plain", canvas, default, new(10));
        Box("own", canvas, default, new(10)).Material = material;
        var sprite = Box("sprite", canvas, default, new(10));
        sprite.Sprite = new Sprite(texture, new Rect(0, 0, 1, 2));
        sprite.SceneObject.Add<UvEffect>();
        // A small picture that was loaded moves into the common texture.
        Box("loaded", canvas, default, new(10)).Sprite = new Sprite(new Texture(2, 2, new byte[16]) { Path = "a.png" });
        GameWorld.RunFrames(1);
        Assert.Equal([(UiAtlas.Shared, null), (UiAtlas.Shared, material), (texture, null), (UiAtlas.Shared, null)], List.Commands.Select(c => (c.Texture, c.Material)));
        Assert.Equal(0x80FFFFFF, List.Vertices[0].Color);
        Assert.Equal(new Vector2(0.5f, 1), List.Vertices[10].Uv);
        Assert.Equal(Vector2.One, List.Vertices[10].Uv2);
        sprite.Rect.LocalScale = Vector3.Zero;
        group.Alpha = 0;
        GameWorld.RunFrames(1);
        Assert.Empty(List.Commands);
    }

    [Fact]
    public void What_one_frame_shows_has_room_however_large_the_screen_is()
    {
        for (var i = 0; i < 80; i++) Box("picture", canvas, default, new(10)).Sprite = new Sprite(new Texture(256, 256, new byte[256 * 256 * 4]) { Path = $"{i}.png" });
        GameWorld.RunFrames(10);
        var version = UiAtlas.Shared.Version;
        GameWorld.RunFrames(5);
        Assert.Equal(version, UiAtlas.Shared.Version);
    }

    [Fact]
    public void Models_take_their_place_as_one_picture()
    {
        Box("behind", canvas, default, new(10));
        var stage = new SceneObject("stage", canvas);
        var body = new SceneObject("body", new SceneObject("avatar", stage));
        body.Add<Model>();
        new SceneObject("head", body).Add<Model>();
        new SceneObject("gun", stage).Add<Model>();
        Box("before", canvas, default, new(10));
        var effect = new SceneObject("effect", canvas).Add<Model>();
        effect.SortingOrder = -1;
        GameWorld.RunFrames(1);
        Assert.Equal(["effect", null, "stage", null], List.Commands.Select(c => c.Model?.Name));
    }

    [Fact]
    public void A_steady_frame_writes_nothing_anew()
    {
        var panel = Widgets.Panel(canvas, new(500, 500)).SceneObject;
        panel.Add<VerticalLayout>();
        Widgets.Button(panel, "开始 Start");
        Widgets.Slider(panel);
        Widgets.ScrollView(panel, new(100));
        Input.FeedPointer(Pointer.Mouse, Screen.Size / 2, false);
        GameWorld.RunFrames(2);
        var version = List.Version;
        GameWorld.RunFrames(10);
        Assert.Equal(version, List.Version);
    }

    /// <summary>The summed area of all triangles.</summary>
    static float Area()
    {
        var sum = 0f;
        for (var i = 0; i < List.IndexCount; i += 3)
        {
            var (a, b, c) = (List.Vertices[List.Indices[i]].Position, List.Vertices[List.Indices[i + 1]].Position, List.Vertices[List.Indices[i + 2]].Position);
            sum += Vector3.Cross(b - a, c - a).Length() / 2;
        }
        return sum;
    }

    public class Model : Component, IUiModel
    {
        public ESortingLayer SortingLayer { get; set; }
        public int SortingOrder { get; set; }
    }

    public class UvEffect : MeshEffect
    {
        protected override void ChangeMesh(UiMesh mesh)
        {
            foreach (ref var vertex in mesh.Vertices) vertex.Uv2 = Vector2.One;
        }
    }
}
