/*
 * Checks display components one at a time by building a small scene, letting frames or seconds
 * pass and reading what the component has written to a transform, a material or a shared lighting
 * switch. The components do their work during the game's own updates, so most tests must run the
 * world between arranging and asserting. Panel supplies the rectangles that the mask and the
 * spotlight are measured against.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public class DisplayComponentTests
{
    static UiRect Panel(Vector2 at, Vector2 size)
    {
        var rect = SceneObject.NewTemplate("panel", isRect: true).Instantiate().Rect!;
        rect.SizeDelta = size;
        rect.LocalPosition = new Vector3(at, 0);
        return rect;
    }

    /// <summary>
    /// The design is 2340 wide: 2400 / 2340 = 1.025641. At 1920 the same division would give about
    /// 0.82, yet the scale stays 1.
    /// </summary>
    [Theory, InlineData(2400, 1.025641f), InlineData(2340, 1), InlineData(1920, 1)]
    public void An_effect_grows_only_on_a_screen_wider_than_the_design(int width, float scale)
    {
        Screen.Resize(width, 1080);
        var effect = new SceneObject("effect").Add<ParticleSystem>();
        effect.Add<UIParticleScale>();
        GameWorld.RunFrames(3);
        Assert.Equal(scale, effect.Transform.LocalScale.X, 0.00001f);
    }

    [Fact]
    public void A_preview_is_drawn_without_the_dark_and_leaves_it_on()
    {
        TavrinLightingSettings.instance.EnableLighting = true;
        var camera = new SceneObject("preview").Add<Camera>();
        camera.Add<UIModelCamera>();
        // It stays null if the device is never asked to render, and Assert.False fails on null as
        // well as on true.
        bool? wasDark = null;
        Graphics.Device = new BlindDevice { OnRender = () => wasDark = TavrinLightingSettings.instance.EnableLighting };
        camera.Render();
        // The device is static, so it is taken away again before anything else can render into it.
        Graphics.Device = null;
        Assert.False(wasDark);
        Assert.True(TavrinLightingSettings.instance.EnableLighting);
    }

    [Fact]
    public void A_mask_follows_its_panel_and_clips_only_what_is_on_the_ui_layer()
    {
        var panel = Panel(new(100, 50), new(40, 20));
        var sparks = new SceneObject("sparks", panel.SceneObject) { Layer = ELayer.UI }.Add<ParticleSystem>();
        var other = new SceneObject("other", panel.SceneObject) { Layer = ELayer.Default }.Add<ParticleSystem>();
        panel.Add<ParticleSystemMask>();
        GameWorld.RunFrames(2);
        panel.LocalPosition += Vector3.UnitX * 10;
        GameWorld.Run(0.6);
        // The area holds the lower left and then the upper right corner. The centre has moved from
        // 100 to 110, so X runs from 90 to 130 with a width of 40, and Y from 40 to 60.
        Assert.Equal(new Vector4(90, 40, 130, 60), sparks.Material.GetVector("_Area"));
        Assert.Null(other.SharedMaterial);
    }

    [Fact]
    public void A_spotlight_closes_in_on_a_widget_and_opens_at_once()
    {
        var sheet = Panel(Vector2.Zero, new(2340, 1080)).Add<Image>();
        var spotlight = sheet.Add<CircleShaderController>();
        spotlight.RefreshMask(Panel(new(300, -200), new(80, 80)), radius: 100, time: 500);
        GameWorld.Run(0.25);
        // Halfway through, the value must lie clear of both the final 100 and the open 1500, which
        // proves that it glides instead of jumping.
        Assert.InRange(sheet.Material!.GetFloat("_Slider"), 900, 1300);
        GameWorld.Run(3);
        Assert.Equal(100, sheet.Material.GetFloat("_Slider"), 1f);
        Assert.Equal(new Vector4(300, -200, 0, 0), sheet.Material.GetVector("_Center"));
        spotlight.ResetMask();
        Assert.Equal(1500, sheet.Material.GetFloat("_Slider"));
    }

    [Fact]
    public void Signs_in_the_world_turn_upright_toward_the_players_camera()
    {
        var shooter = new Shooter();
        Transform[] signs = [new SceneObject("sign").Add<UIBillboard>().Transform, new SceneObject("name").Add<LookAtLocalPlayer>().Transform];
        var eye = shooter.Actor.playerController!.m_FpCamera!.Transform.Position;
        // The eye lies in the direction of -X and 30 lower. A sign that also tilted toward it
        // would miss the expected level direction by far more than half a degree.
        foreach (var sign in signs) sign.Position = eye + new Vector3(10, 30, 0);
        GameWorld.RunFrames(3);
        Assert.All(signs, sign => Assert.Equal(0, Maths.Angle(-Vector3.UnitX, sign.Forward), 0.5f));
    }
}
