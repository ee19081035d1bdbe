/*
 * Checks which renderers GlowManager hands out for drawing and how KillerGlow turns them into a
 * picture. Objects or lists are added to the shared manager, and Drawn then asks it for what it
 * would draw. The last two tests run the camera effect itself, one against a BlindDevice to see
 * its targets and one for the screen area it covers.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

public sealed class GlowTests
{
    static GlowManager Glow => GlowManager.instance;

    [Fact]
    public void A_list_glows_up_to_its_first_lost_renderer_and_then_no_more()
    {
        Renderer first = NewRenderer(), second = NewRenderer();
        // The third renderer is alive but comes after the lost one, so it is not drawn either.
        // After that drawing the whole list is gone from the manager, not just the lost entry.
        Glow.Add(7, [first, second, NewRenderer()]);
        second.SceneObject.DestroyNow();
        Assert.Equal([first], Drawn());
        Assert.Equal(0, Glow.Count);
    }

    [Fact]
    public void An_object_glows_while_it_is_shown_but_for_the_layer_that_is_left_out()
    {
        var body = NewRenderer();
        // The child is on the layer passed to Add as left out, so only its parent is drawn.
        NewRenderer(body.SceneObject).SceneObject.Layer = ELayer.Water;
        Glow.Add(body.SceneObject, ignoreActive: false, (int)ELayer.Water);
        Assert.Equal([body], Drawn());

        body.SceneObject.Active = false;
        Assert.Empty(Drawn());
        Glow.Remove(body.SceneObject);
        Assert.Equal(0, Glow.Count);
    }

    [Fact]
    public void Every_frame_is_drawn_with_the_same_working_pictures()
    {
        var glow = KillerGlow.AddTo(new SceneObject("camera").Add<Camera>());
        Glow.Add(7, [NewRenderer()]);
        GameWorld.RunFrames(1);
        var device = new BlindDevice();
        Graphics.Device = device;
        var picture = RenderTexture.Take(64, 64);
        // Three runs must end with four distinct targets in all. Taking new pictures in each run
        // would raise the number.
        for (var frame = 0; frame < 3; frame++) glow.Run(picture, picture);
        Graphics.Device = null;
        Assert.Equal(4, device.Targets.Count);
        // What each step works on is the picture of another one.
        Assert.All(["_ExpandOrginTex", "_BlurOrginTex", "_MaskTex", "_BlurTex"], name => Assert.Contains(glow.z_always_draw_mat!.GetTexture(name), device.Targets));
    }

    /// <summary>
    /// Ten metres ahead, the figure one metre wide covers the middle fifth of the width. At 0 the
    /// camera is within its bounds and the full width is drawn, and behind the camera the area is
    /// empty.
    /// </summary>
    [Theory]
    [InlineData(10, 0.4, 0.6)]
    [InlineData(0, 0, 1)]
    [InlineData(-10, 0, 0)]
    public void Only_the_part_of_the_picture_around_what_glows_is_drawn_anew(float metresAhead, float left, float right)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        var glow = KillerGlow.AddTo(camera);
        var figure = NewRenderer();
        figure.Mesh = new Mesh { Vertices = [new(-0.5f, 0, -0.5f), new(0.5f, 1, 0.5f), new(0.5f, 0, 0)], Triangles = [0, 1, 2] };
        figure.Mesh.RecalculateBounds();
        figure.Transform.Position = new Vector3(0, 0, metresAhead);
        Glow.Add(7, [figure]);
        var area = glow.AreaOf(camera);
        // The comparer lets either side be off by less than 0.07 of the picture's width.
        Assert.Equal((left, right), (area.Min.X, area.Max.X), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 0.07f && MathF.Abs(a.Item2 - b.Item2) < 0.07f);
    }

    static MeshRenderer NewRenderer(SceneObject? parent = null) => new SceneObject("part", parent).Add<MeshRenderer>();

    static List<Renderer> Drawn()
    {
        var drawn = new List<Renderer>();
        Glow.Update2CmdBuffer2Draw(drawn);
        return drawn;
    }
}
