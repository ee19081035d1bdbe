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
        Glow.Add(7, [first, second, NewRenderer()]);
        second.SceneObject.DestroyNow();
        Assert.Equal([first], Drawn());
        Assert.Equal(0, Glow.Count);
    }

    [Fact]
    public void An_object_glows_while_it_is_shown_but_for_the_layer_that_is_left_out()
    {
        var body = NewRenderer();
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
        for (var frame = 0; frame < 3; frame++) glow.Run(picture, picture);
        Graphics.Device = null;
        Assert.Equal(4, device.Targets.Count);
        // What each step works on is the picture of another one.
        Assert.All(["_ExpandOrginTex", "_BlurOrginTex", "_MaskTex", "_BlurTex"], name => Assert.Contains(glow.z_always_draw_mat!.GetTexture(name), device.Targets));
    }

    static MeshRenderer NewRenderer(SceneObject? parent = null) => new SceneObject("part", parent).Add<MeshRenderer>();

    static List<Renderer> Drawn()
    {
        var drawn = new List<Renderer>();
        Glow.Update2CmdBuffer2Draw(drawn);
        return drawn;
    }
}
