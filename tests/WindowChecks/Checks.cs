/*
 * Draws small scenes with the desktop host and compares what comes out with what must come out:
 * single pixels, draw counts, input, sound. The table names each check and pairs it with a method
 * that returns when all is well and throws when it is not. Picture checks fill a Stage, draw it
 * and ask for colours at places in the picture; some give its camera to the window instead and run
 * the frame loop. Input checks let another program act on the window and run frames until the
 * effect arrives. Quality, Atmosphere and the shader globals are shared settings, so what a check
 * sets there counts for whatever is drawn next.
 */
using System.Diagnostics;
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Engine.Desktop;
using Raylib = Raylib_cs.Raylib;

namespace Tavrin.WindowChecks;

/// <summary>
/// Places in a picture are fractions from the lower left corner. The stage's camera looks along z,
/// and half the picture is as wide as the distance, so a point lies at 0.5 + x / (2 z), and
/// likewise for y. A box at x 1.5 and z 3 is thus looked for at 0.5 + 1.5 / 6 = 0.75. Whoever moves
/// an object has to work out its places anew.
/// </summary>
static class Checks
{
    /// <summary>
    /// Each fills one channel alone, so a single channel tells which object a pixel shows.
    /// </summary>
    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    /// <summary>
    /// Opening comes first because it needs a window that has not shown a picture yet, and other
    /// checks run frames. The names are for people; the methods get the host, whether they ask it
    /// something or not.
    /// </summary>
    public static readonly (string Name, Action<DesktopHost> Check)[] All =
    [
        ("the window shows as soon as it has a picture", Opening),
        ("x is right and y is up", Directions),
        ("the near hides the far", Depth),
        ("masks and distances of layers", Layers),
        ("glass is drawn from far to near", Glass),
        ("a renderer's own colour", Overrides),
        ("an unknown shader is magenta", UnknownShader),
        ("20,000 crates are one draw call", Crates),
        ("meshes without objects", Requests),
        ("samples switch while running", Samples),
        ("the sun throws shadows", ShadowsAndLight),
        ("a vertex follows its bone", Bones),
        ("fog hides the distance", Fog),
        ("the dark area greys the outside", Darkness),
        ("lines and particles face the camera", Sheets),
        ("what hides a figure is left out", Cutaways),
        ("a textured sprite stands upright", TextureRows),
        ("overdraw and depth show as colours", Replacements),
        ("textures stay with their materials", TexturesInTurn),
        ("a loaded picture is kept once, and while somebody holds it", LoadedPicture),
        ("glow surrounds an object", GlowPasses),
        ("an effect works on the window's picture", Effects),
        ("keys, text and mouse arrive", InputArrives),
        ("a captured mouse still turns the view", CapturedMouse),
        ("the clipboard is the system's", Clipboard),
        ("keys bear the letters of the player's keyboard", Letters),
        ("headphones that are plugged in later are heard", Headphones),
        .. SampleChecks.All,
    ];

    /// <summary>
    /// The window has to be hidden before the first frame and visible after two, so this fails if
    /// anything has run a frame before it.
    /// </summary>
    static void Opening(DesktopHost host)
    {
        Stage.Expect(Raylib.IsWindowHidden(), "it shows before there is one");
        for (var i = 0; i < 2; i++) FrameLoop.RunFrame(0.016);
        Stage.Expect(!Raylib.IsWindowHidden(), "it stays hidden");
    }

    /// <summary>
    /// The two empty places opposite the boxes matter as much as the boxes: a mirrored picture
    /// would show red at 0.25 or green at the bottom, where the blue background has to be.
    /// </summary>
    static void Directions(DesktopHost host)
    {
        var stage = new Stage(blue);
        stage.Add(red, new(1.5f, 0, 3));
        stage.Add(green, new(0, 1.5f, 3));
        stage.Draw().Expect(0.75f, 0.5f, red);
        stage.Expect(0.5f, 0.75f, green);
        stage.Expect(0.25f, 0.5f, blue);
        stage.Expect(0.5f, 0.25f, blue);
    }

    static void Depth(DesktopHost host)
    {
        var stage = new Stage();
        stage.Add(red, new(0, 0, 3));
        // Four times as large but farther off, the green box reaches beyond the red one: its front
        // at z 4 ends at 0.5 + 2 / 8 = 0.75, that of the red box at z 2.5 ends at 0.6. So 0.7
        // shows green, and the middle tells which one wins.
        stage.Add(green, new(0, 0, 6), 4);
        stage.Draw().Expect(0.5f, 0.5f, red);
        stage.Expect(0.7f, 0.5f, green);
        // A second camera on top draws with fresh depth and keeps the picture.
        stage.Camera.Clear = EClear.Depth;
        // The mask leaves out both older boxes, so what is still seen of them comes from the
        // picture before.
        stage.Camera.CullingMask = 1 << (int)ELayer.FPS;
        // It is much farther away than the red box was, and appears in the middle only if the old
        // depth is gone. Its front at z 25 ends at 0.5 + 5 / 50 = 0.6, which leaves the green at
        // 0.7 alone.
        stage.Add(blue, new(0, 0, 30), 10).SceneObject.Layer = ELayer.FPS;
        stage.Draw().Expect(0.5f, 0.5f, blue);
        stage.Expect(0.7f, 0.5f, green);
    }

    static void Layers(DesktopHost host)
    {
        var stage = new Stage();
        var box = stage.Add(red, new(0, 0, 10), 4);
        box.SceneObject.Layer = ELayer.Goods;
        stage.Draw().Expect(0.5f, 0.5f, red);
        // All layers but this one; the -1 further down has every bit set and lets all of them in
        // again, so that the distance alone decides from there on.
        stage.Camera.CullingMask = ~(1 << (int)ELayer.Goods);
        stage.Draw().Expect(0.5f, 0.5f, Color.Black);
        stage.Camera.CullingMask = -1;
        stage.Camera.LayerCullDistances = new float[32];
        // The box stands at z 10 and its front at 8, both beyond 5. Scaled to 14, its centre stays
        // at 10 but its front comes to 3, and it has to show again.
        stage.Camera.LayerCullDistances[(int)ELayer.Goods] = 5;
        stage.Draw().Expect(0.5f, 0.5f, Color.Black);
        // The sea is as near as its nearest part.
        box.Transform.LocalScale = new(14);
        stage.Draw().Expect(0.5f, 0.5f, red);
    }

    static void Glass(DesktopHost host)
    {
        var stage = new Stage();
        Pane(green, 4);
        Pane(red, 3);
        stage.Add(Color.White, new(0, 0, 9), 8);
        // White under half green gives (0.5, 1, 0.5), and half red over that gives (0.75, 0.5,
        // 0.25). In the wrong order it would be (0.5, 0.75, 0.25). The white box is added last,
        // yet has to lie beneath both panes.
        stage.Draw().Expect(0.5f, 0.5f, new(0.75f, 0.5f, 0.25f));

        static void Pane(Color color, float z)
        {
            var pane = new SceneObject("pane").Add<LineRenderer>();
            pane.SetPoints(new(-2, 0, z), new(2, 0, z));
            (pane.StartWidth, pane.EndWidth, pane.StartColor, pane.EndColor) = (1, 1, color.WithAlpha(0.5f), color.WithAlpha(0.5f));
        }
    }

    /// <summary>
    /// Goes through one scene step by step: each "with" changes only the settings it names, and the
    /// others carry over to the next steps. Their order therefore matters, and a step put in
    /// between changes the ones after it.
    /// </summary>
    static void Cutaways(DesktopHost host)
    {
        var stage = new Stage(blue);
        var figure = stage.Add(green, new(0, 0, 5));
        // Eight wide at a distance of 2.5, it fills the whole picture, so whatever is seen of the
        // figure is seen through it.
        var wall = stage.Add(red, new(0, 0, 2.5f));
        wall.Transform.LocalScale = new(8, 8, 0.1f);
        stage.Draw().Expect(0.5f, 0.5f, red);

        // Under the crosshair it is open, beside it all of it stays.
        stage.Camera.Cutaway = new Cutaway(figure.Transform, 4.4f, Floor: -1, Share: 0);
        stage.Draw().Expect(0.9f, 0.5f, red);
        // At least 20 of the 36 pixels counted, not all: part of the wall may remain in the
        // opening.
        Stage.Expect(Count(0.5f, 0.5f, static color => color.G > 0.5f) >= 20, "the figure does not show through");

        // Not so the sea, in which it would be a hole.
        var stone = wall.SharedMaterial;
        wall.SharedMaterial = new(Shaders.DeepWater);
        stage.Draw();
        // Green alone would not do, as water may have some of it; only green with hardly any red
        // is the figure.
        Stage.Expect(Count(0.5f, 0.5f, static color => color.G > 0.5f && color.R < 0.2f) == 0, "there is a hole in the water");
        wall.SharedMaterial = stone;

        // An opening of no size closes the wall again, though the cutaway is still set.
        stage.Camera.Cutaway = stage.Camera.Cutaway with { Porthole = 0 };
        stage.Draw().Expect(0.5f, 0.5f, red);

        stage.Camera.Cutaway = stage.Camera.Cutaway with { Share = 1, Porthole = 1 };
        // At the wall's distance of 2.5, the height 0.2 is y = -0.3 × 5 = -1.5. That is below the
        // floor at -1, where the wall has to stay even with a full share.
        stage.Draw().Expect(0.5f, 0.2f, red);
        Stage.Expect(Count(0.5f, 0.5f, static color => color.G > 0.5f) > 26, "the wall hides the figure");
        // One still sees where the wall stands, but no dots in the air.
        Stage.Expect(Count(0.9f, 0.6f, static color => color.R > 0.5f) == 0, "something stays of the wall");
        // Again by the wall's distance, 0.24 is y = -1.3, just below the floor, while 0.6 in the
        // line before is y = 0.5, well above it. The foot may be thinned out, so more than 10 of
        // 36 pixels are enough.
        Stage.Expect(Count(0.9f, 0.24f, static color => color.R > 0.5f) > 10, "the wall's foot is gone");

        // The roof over a door goes with its wall, though it is beyond the figure; what else is there does not.
        var roof = stage.Add(red, new(0, 2.5f, 4.8f));
        roof.Transform.LocalScale = new(8, 0.1f, 1);
        stage.Draw();
        // At 0.75 the line of sight climbs half a metre per metre and meets the underside, at y
        // 2.45, at z 4.9. That is behind the 4.4 metres of the cutaway, so a plain box has to
        // stay.
        Stage.Expect(Count(0.5f, 0.75f, static color => color.R > 0.5f) > 10, "a ceiling beyond the figure is gone");
        roof.Mesh = new MeshBuilder { Grain = EGrain.Shingles }.Box(Vector3.One).ToMesh();
        stage.Draw();
        // Place and size are the same as before; only the grain of the mesh has changed, so it
        // alone makes this roof go with the wall.
        Stage.Expect(Count(0.5f, 0.75f, static color => color.R > 0.5f) == 0, "eaves hang in the air");
        roof.Mesh = new MeshBuilder { Grain = EGrain.Awning }.Box(Vector3.One).ToMesh();
        roof.Transform.LocalRotation = Maths.Euler(15, 0, 0);
        stage.Draw();
        Stage.Expect(Count(0.5f, 0.75f, static color => color.R > 0.5f) == 0, "a roof hangs in the air");
        // Turned by 60 degrees as well, the roof shows another part of itself, hence the other
        // place that is looked at.
        roof.Transform.SetLocal(roof.Transform.Position, Maths.Euler(15, 60, 0), new(4, 0.1f, 1));
        stage.Draw();
        Stage.Expect(Count(0.44f, 0.705f, static color => color.R > 0.5f) == 0, "seen at a slant, a roof hangs in the air");
        // Its wall is beside it, and goes on there.
        roof.Transform.SetLocal(roof.Transform.Position, Maths.Euler(0, 0, 15), new(8, 0.1f, 1));
        stage.Draw();
        // This one is tilted sideways, around the line of sight, and not towards the camera as the
        // others were. That is the difference between a roof that goes and one that stays.
        Stage.Expect(Count(0.5f, 0.75f, static color => color.R > 0.5f) > 10, "a roof ends before its wall");
        roof.SceneObject.DestroyNow();

        // Somebody who runs past fades beside the crosshair too.
        wall.SceneObject.DestroyNow();
        stage.Camera.Cutaway = stage.Camera.Cutaway with { Share = 0 };
        var passing = stage.Add(red, new(1.5f, 0, 2));
        stage.Draw();
        // Neither none nor many: a few pixels of the box have to remain, so that one still notices
        // it. The box is at 0.5 + 1.5 / 4 = 0.875, and 0.9 lies well within it.
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R > 0.5f) is > 0 and < 10, "a thing that passes does not fade");
        passing.Mesh = new MeshBuilder { Grain = EGrain.Leaves }.Box(Vector3.One).ToMesh();
        stage.Draw();
        // The same place and settings, but with this grain not a single pixel may be left.
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R > 0.5f) == 0, "there are leaves at the lens");
        passing.Mesh = Stage.Box;
        stage.Camera.Cutaway = stage.Camera.Cutaway with { Share = 1, Threats = [passing.Transform] };
        stage.Draw();
        // All 36 pixels, so a threat is drawn whole even with the share at 1. The next step takes
        // the threat away again, to show that being the body is enough by itself.
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R > 0.5f) == 36, "a threat fades");
        stage.Camera.Cutaway = stage.Camera.Cutaway with { Threats = null, Body = passing.Transform };
        stage.Draw();
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R > 0.5f) == 36, "a body on the ground fades");

        // As faint as a thing is the glow around it.
        passing.SceneObject.DestroyNow();
        var glow = new SceneObject("glow").Add<ParticleSystem>();
        glow.Transform.Position = new(1.5f, 0, 2);
        (glow.Size, glow.Speed, glow.StartColor, glow.Rate) = (new(1, 1), default, red, 0);
        // With a rate of zero and no speed, this one particle is all there is, and it stays where
        // it is put.
        glow.Emit(1);
        stage.Draw();
        // A glow fades in another way than a box: every pixel is there, but each one is faint.
        // Counting bright pixels, as above, would not tell this from a glow that is gone.
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R is > 0.05f and < 0.3f) == 36, "a glow does not fade");

        // Its sparks are gone only at the lens, and a single flash is seen there, too.
        (glow.Mesh, glow.SharedMaterial, glow.UsesWorldSpace, glow.Size) = (Stage.Box, new(Shaders.Unlit), false, new(0.4f, 0.4f));
        glow.Transform.Position = new(0.8f, 0, 1);
        glow.Clear();
        glow.Emit(1);
        stage.Draw();
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R > 0.5f) == 0, "there is a spark at the lens");
        glow.Loops = false;
        stage.Draw();
        // Only Loops differs from the step before, and takes the count from 0 to 36. The particle
        // is at 0.5 + 0.8 / 2 = 0.9, where the pixels are counted.
        Stage.Expect(Count(0.9f, 0.5f, static color => color.R > 0.5f) == 36, "a flash at the lens fades");

        // The figure itself is never in its own way.
        stage.Camera.Cutaway = stage.Camera.Cutaway with { Metres = 6 };
        // The cutaway now reaches 6 metres, beyond the figure at 5, so the figure would be cut
        // itself if it were treated like other things.
        stage.Draw().Expect(0.5f, 0.5f, green);

        // Of some thirty pixels around a place.
        int Count(float left, float bottom, Func<Color, bool> isMeant)
        {
            var count = 0;
            // From -2.5 to 2.5 in steps of one, this gives six columns and six rows around the
            // place, 36 pixels in all. A count of 36 therefore means that every one of them fits.
            for (var x = -2.5f; x < 3; x++)
                for (var y = -2.5f; y < 3; y++) count += isMeant(stage.At(left + x / Stage.Size, bottom + y / Stage.Size)) ? 1 : 0;
            return count;
        }
    }

    static void Overrides(DesktopHost host)
    {
        var stage = new Stage();
        var (left, right) = (stage.Add(red, new(-1.5f, 0, 3)), stage.Add(red, new(1.5f, 0, 3)));
        // Both boxes share one material, so a colour that was written into the material, not kept
        // with the renderer, would turn the left box green, too.
        right.SharedMaterial = left.SharedMaterial;
        right.Overrides = new ShaderValues();
        right.Overrides.SetColor("_Color", green);
        stage.Draw().Expect(0.25f, 0.5f, red);
        stage.Expect(0.75f, 0.5f, green);
        // At zero the box is gone entirely, and the black background shows in its place.
        right.Overrides.SetFloat("_DissolveFactor", 0);
        stage.Draw().Expect(0.75f, 0.5f, Color.Black);
    }

    static void UnknownShader(DesktopHost host)
    {
        var stage = new Stage();
        stage.Add(red, new(0, 0, 3), 1, "No/Such");
        // The material is red, so magenta can only come from what stands in for the shader.
        stage.Draw().Expect(0.5f, 0.5f, Color.Magenta);
    }

    static void Crates(DesktopHost host)
    {
        var stage = new Stage();
        for (var i = 0; i < 20000; i++)
        {
            var crate = new SceneObject("crate").Add<MeshRenderer>();
            crate.Mesh = Stage.Box;
            // A grid of 200 by 100 with one metre between neighbours: x runs from -100 to 99, y
            // from -50 to 49. At a distance of 110 the whole grid is in view, so no crate is left
            // out for being outside.
            crate.Transform.Position = new(i % 200 - 100, i / 200 - 50, 110);
        }
        // Without a target the camera draws to the window, and the frame loop, not the stage,
        // makes it draw. The host's counts are then those of a real frame.
        stage.Camera.Target = null;
        stage.Camera.Enabled = true;
        FrameLoop.RunFrame(0.016);
        FrameLoop.RunFrame(0.016);
        Stage.Expect(host.Counts.Calls == 1, $"{host.Counts.Calls} draw calls");
        // One call alone would also be reached by drawing hardly anything. At 12 triangles each,
        // 20,000 crates come to 240,000, so this bound shows that most of them were there.
        Stage.Expect(host.Counts.Triangles > 100_000, $"{host.Counts.Triangles} triangles");
    }

    static void Requests(DesktopHost host)
    {
        var stage = new Stage();
        var material = new Material(Shaders.Unlit) { Color = green };
        Graphics.DrawMeshes(Stage.Box, [Matrix4x4.CreateTranslation(-1.5f, 0, 3), Matrix4x4.CreateTranslation(1.5f, 0, 3)], material);
        // This request is for another camera, so the stage's picture has to stay black at the top,
        // where the mesh would be.
        Graphics.DrawMesh(Stage.Box, Matrix4x4.CreateTranslation(0, 1.5f, 3), material, camera: new SceneObject("other").Add<Camera>());
        stage.Draw().Expect(0.25f, 0.5f, green);
        stage.Expect(0.75f, 0.5f, green);
        stage.Expect(0.5f, 0.75f, Color.Black);
        FrameLoop.RunFrame(0.016);
        // A request holds for one frame: after the loop has run, the same picture is empty.
        stage.Draw().Expect(0.25f, 0.5f, Color.Black);
    }

    static void Samples(DesktopHost host)
    {
        var stage = new Stage();
        // Turned by 20 degrees, its edges run across the pixels at a slant, so with several
        // samples some pixels are partly covered. White on black leaves no other source for grey.
        stage.Add(Color.White, new(0, 0, 3)).Transform.LocalEuler = new(0, 0, 20);
        // Zero comes twice, so that samples are switched on, off and on again, with a different
        // number the second time.
        foreach (var samples in (int[])[0, 4, 0, 2])
        {
            Quality.Samples = samples;
            stage.Draw().Expect(0.5f, 0.5f, Color.White);
            var isSoft = false;
            for (var x = 0f; x < 1; x += 1f / Stage.Size)
                for (var y = 0f; y < 1; y += 1f / Stage.Size) isSoft |= stage.At(x, y).R is > 0.05f and < 0.95f;
            // Both ways count: soft edges at zero samples are as wrong as hard ones at 2 or 4.
            Stage.Expect(isSoft == samples > 0, $"with {samples} samples the edges are {(isSoft ? "soft" : "hard")}");
        }
    }

    static void ShadowsAndLight(DesktopHost host)
    {
        var sun = new SceneObject("sun").Add<Light>();
        // Shines straight down, so the shadow lies exactly beneath the roof: from -1.5 to 1.5 in x
        // and z.
        sun.Transform.Euler = new(90, 0, 0);
        var stage = new Stage();
        stage.Camera.Transform.SetLocal(new(0, 6, -6), Maths.Euler(45, 0, 0), Vector3.One);
        // Ten high with its centre at -5, its upper face is the ground at y 0.
        stage.Add(Color.White, new(0, -5, 0), 10, Shaders.Solid).CastsShadows = false;
        var roof = stage.Add(Color.White, new(0, 2.5f, 0), 1, Shaders.Solid);
        roof.Transform.LocalScale = new(3, 0.1f, 3);
        // Only the window's cameras throw shadows, so this one is drawn there and its effect copies the picture.
        stage.Camera.Clear = EClear.Sky;
        var spy = stage.Camera.Add<Spy>();
        stage.Camera.Target = null;
        stage.Camera.Enabled = true;
        foreach (var shadows in (EShadows[])[EShadows.Off, EShadows.Hard, EShadows.Soft])
        {
            Quality.Shadows = shadows;
            FrameLoop.RunFrame(0.016);
            // Below the roof, and beside it.
            var (under, open) = (spy.Brightness(stage.Camera.WorldToScreen(new(0, 0, -0.6f))), spy.Brightness(stage.Camera.WorldToScreen(new(3.5f, 0, -0.6f))));
            // Checked first, since a shadow is measured against the open ground; if all were dark,
            // the comparison below would mean nothing. On its way to z -0.6 the view passes the
            // roof's height at about z -2.9, in front of the roof's edge at -1.5, so it sees the
            // ground and not the roof.
            Stage.Expect(open > 0.8f, $"open ground is dark: {open}");
            Stage.Expect(under < open * 0.8f == (shadows != EShadows.Off), $"with {shadows} shadows the ground is {under} under the roof and {open} beside it");
        }
    }

    static void Bones(DesktopHost host)
    {
        var stage = new Stage();
        var bones = new[] { new SceneObject("a").Transform, new SceneObject("b").Transform };
        // Colour and bone apply to the boxes added after they are set. Both boxes lie at the same
        // place in one mesh, and only their bones can bring them apart.
        var builder = new MeshBuilder { Color = red, Bone = 0 }.Box(Vector3.One);
        builder.Color = green;
        builder.Bone = 1;
        var renderer = new SceneObject("body").Add<SkinnedMeshRenderer>();
        renderer.Mesh = builder.Box(Vector3.One).ToMesh(hasBones: true);
        renderer.SharedMaterial = new Material(Shaders.Unlit);
        renderer.Bones = bones;
        bones[0].Position = new(-1.5f, 0, 3);
        bones[1].Position = new(1.5f, 0, 3);
        stage.Draw().Expect(0.25f, 0.5f, red);
        stage.Expect(0.75f, 0.5f, green);
        // Only the second bone moves. The green box has to follow it and leave nothing behind,
        // although mesh and renderer are untouched.
        bones[1].Position = new(0, 1.5f, 3);
        stage.Draw().Expect(0.5f, 0.75f, green);
        stage.Expect(0.75f, 0.5f, Color.Black);
    }

    static void Fog(DesktopHost host)
    {
        var stage = new Stage();
        stage.Add(red, new(-3, 0, 6), 3);
        // A hundred times as far and as large as a box at z 6, it is seen at 0.5 + 300 / 1200 =
        // 0.75. Its front at z 450 is beyond the fog's end, so only the fog's green may be left of
        // its red, while the near box lies before the fog's start.
        stage.Add(red, new(300, 0, 600), 300);
        (Atmosphere.HasFog, Atmosphere.FogStart, Atmosphere.FogEnd, Atmosphere.FogColor) = (true, 20, 100, green);
        stage.Draw().Expect(0.25f, 0.5f, red);
        stage.Expect(0.75f, 0.5f, green);
    }

    static void Darkness(DesktopHost host)
    {
        var stage = new Stage();
        stage.Add(red, new(-3, 0, 6), 2);
        stage.Add(red, new(3, 0, 6), 2);
        Shaders.Globals.SetVector("_LightCenter", new(-3, 0, 6, 3));
        Shaders.Globals.SetVector("_LightParams0", new(1, 0, 100, 0.5f));
        Shaders.Globals.SetColor("_BlackNearColor", Color.White);
        Shaders.SetKeyword("LIGHT_AREA_CIRCLE", true);
        stage.Draw().Expect(0.25f, 0.5f, red);
        // The left box stands at the light's centre and keeps its colour; the right one is 6
        // metres from it and has to lose its hue, with all three channels alike.
        stage.Expect(0.75f, 0.5f, new(0.3f, 0.3f, 0.3f));
        Shaders.SetKeyword("LIGHT_AREA_CIRCLE", false);
        // The vectors and the colour stay set. Without the keyword they must have no effect.
        stage.Draw().Expect(0.75f, 0.5f, red);
    }

    static void Sheets(DesktopHost host)
    {
        var stage = new Stage();
        var line = new SceneObject("line").Add<LineRenderer>();
        line.SetPoints(new(-3, 1.5f, 3), new(3, 1.5f, 3));
        (line.StartWidth, line.EndWidth, line.StartColor, line.EndColor) = (0.5f, 0.5f, red, red);
        var particles = new SceneObject("particles").Add<ParticleSystem>();
        particles.Transform.Position = new(0, -1.5f, 3);
        (particles.Size, particles.Speed, particles.StartColor, particles.Rate) = (new(1, 1), default, green, 0);
        particles.Emit(1);
        stage.Draw().Expect(0.5f, 0.75f, red);
        stage.Expect(0.5f, 0.25f, green);
        // Between line and particle the background has to show, so neither may be larger than it
        // was made.
        stage.Expect(0.5f, 0.5f, Color.Black);
    }

    static void TextureRows(DesktopHost host)
    {
        var stage = new Stage();
        // The bottom row first: red below, blue above.
        var texture = new Texture(1, 2, [255, 0, 0, 255, 0, 0, 255, 255]) { IsSmooth = false };
        var quad = new SceneObject("quad").Add<MeshRenderer>();
        quad.Mesh = new Mesh
        {
            Vertices = [new(-1, -1, 0), new(-1, 1, 0), new(1, 1, 0), new(1, -1, 0)],
            Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
        quad.Mesh.RecalculateBounds();
        // The quad reaches from -1 to 1 at a distance of 2, so from 0.25 to 0.75 in the picture,
        // and its two pixels meet at 0.5. The places 0.65 and 0.35 lie well inside the upper and
        // the lower one.
        quad.SharedMaterial = new Material(Shaders.Unlit) { MainTexture = texture };
        quad.Transform.Position = new(0, 0, 2);
        Quality.TextureLimit = 0;
        stage.Draw().Expect(0.5f, 0.65f, blue);
        stage.Expect(0.5f, 0.35f, red);
        // Half the size leaves one pixel.
        Quality.TextureLimit = 1;
        stage.Draw().Expect(0.5f, 0.65f, new(0.5f, 0, 0.5f));
    }

    static void Replacements(DesktopHost host)
    {
        var stage = new Stage(Color.White);
        stage.Add(red, new(-1, 0, 4), 4);
        stage.Add(red, new(1, 0, 8), 4, Shaders.Transparent);
        stage.Camera.Replacement = new Material(Shaders.Overdraw);
        stage.Draw();
        // The first box covers everything up to 0.75, the second begins at 0.5 - 1 / 12, about
        // 0.42. So 0.2 is covered once and 0.6 twice. Against white, each layer has to take away
        // some blue.
        var (once, twice) = (stage.At(0.2f, 0.5f).B, stage.At(0.6f, 0.5f).B);
        Stage.Expect(twice < once - 0.05f && once < 0.95f, $"drawn once it is {once}, twice {twice}");
        stage.Camera.Replacement = new Material(Shaders.DepthMap);
        (stage.Camera.Near, stage.Camera.Far) = (1, 9);
        stage.Draw();
        // Perspective: (far + near) / (far - near) / 2 + 0.5 - far * near / (far - near) / distance.
        var depth = stage.At(0.2f, 0.5f);
        // The front of the first box is 2 metres away: 10 / 8 / 2 + 0.5 - 9 / 8 / 2 = 0.5625. Red
        // holds the coarse part of the depth and green the fine part, worth 1 / 255 of it.
        Stage.Expect(MathF.Abs(depth.R + depth.G / 255 - 0.5625f) < 0.005f, $"the depth is {depth}");
    }

    static void LoadedPicture(DesktopHost host)
    {
        var picture = Draw();
        // Another scene and one more frame come first, so that whatever remembers the last thing
        // drawn has something else to remember.
        new Stage().Draw();
        FrameLoop.RunFrame(0.016);
        GC.Collect();
        Stage.Expect(!picture.TryGetTarget(out _), "what was drawn last is held for good");

        // A method of its own, so that its strong references end with it. If texture, material or
        // box were variables of the caller, they could keep the texture alive and the check would
        // fail for no reason.
        static WeakReference<Texture> Draw()
        {
            var stage = new Stage();
            var texture = new Texture(1, 1, [255, 0, 0, 255]) { Path = "red.png" };
            var box = stage.Add(Color.White, new(0, 0, 3));
            box.SharedMaterial = new Material(Shaders.Unlit) { MainTexture = texture };
            stage.Draw().Expect(0.5f, 0.5f, red);
            Stage.Expect(texture.Pixels.Length == 0, "its pixels are kept here, too");
            // Its pixels are gone from memory by now, so this second picture has to come from what
            // the graphics device holds.
            stage.Draw().Expect(0.5f, 0.5f, red);
            box.SceneObject.DestroyNow();
            return new(texture);
        }
    }

    static void TexturesInTurn(DesktopHost host)
    {
        var stage = new Stage();
        // Only what glows is drawn without fog, so from far to near the programs take turns and the first one comes again.
        (Atmosphere.HasFog, Atmosphere.FogStart, Atmosphere.FogEnd) = (true, 100, 200);
        var glass = new Material(Shaders.Transparent) { MainTexture = Plain(255, 0) };
        Add(glass, -1.5f, 5);
        Add(new Material(Shaders.Additive) { MainTexture = Plain(0, 255) }, 0, 4);
        Add(glass, 1.5f, 3);
        // Drawn from far to near, the order is red glass, green glow, red glass. The last pane
        // shares its material with the first, and would come out green if the glow's texture were
        // still in use. The farthest pane is at 0.5 - 1.5 / 10 = 0.35.
        stage.Draw().Expect(0.35f, 0.5f, red);
        stage.Expect(0.5f, 0.5f, green);
        stage.Expect(0.75f, 0.5f, red);

        static Texture Plain(byte r, byte g) => new(1, 1, [r, g, 0, 255]);

        static void Add(Material material, float x, float z)
        {
            var line = new SceneObject("line").Add<LineRenderer>();
            line.SetPoints(new(x - 0.5f, 0, z), new(x + 0.5f, 0, z));
            (line.StartWidth, line.EndWidth, line.SharedMaterial) = (1, 1, material);
        }
    }

    static void GlowPasses(DesktopHost host)
    {
        var stage = new Stage(blue);
        var box = stage.Add(green, new(0, 0, 3));
        var glow = stage.Camera.Add<GlowEffect>();
        glow.Renderers.Add(box);
        stage.Draw().Expect(0.5f, 0.5f, green);
        stage.Expect(0.1f, 0.1f, blue);
        // The box ends at about 0.6, and neither its green nor the blue background has any red.
        // What red there is at 0.65 comes from the glow.
        Stage.Expect(stage.At(0.65f, 0.5f).R > 0.3f, $"beside the box there is {stage.At(0.65f, 0.5f)}");
        glow.Area = new Rect(0, 0, 0.5f, 1);
        // The area is the left half, so the right side of the box loses its glow while the left
        // keeps it.
        stage.Draw().Expect(0.65f, 0.5f, blue);
        Stage.Expect(stage.At(0.35f, 0.5f).R > 0.3f, $"in the effect's half there is {stage.At(0.35f, 0.5f)}");
    }

    static void Effects(DesktopHost host)
    {
        var stage = new Stage(red);
        stage.Camera.Target = null;
        stage.Camera.Enabled = true;
        var spy = stage.Camera.Add<Spy>();
        FrameLoop.RunFrame(0.016);
        // Pure red has a mean of one third over its three channels.
        Stage.Expect(MathF.Abs(spy.Brightness(new(50, 50, 0)) - 1 / 3f) < 0.01f, "the effect did not get the red picture");
        var copy = RenderTexture.Take(1, 1);
        Graphics.Blit(new Texture(1, 1, [0, 255, 0, 255]), copy);
        // Byte 1 is the green channel of the only pixel. The copy is made right after an effect
        // has run, to show that nothing of the effect's settings stays behind.
        Stage.Expect(copy.ReadPixels().Pixels[1] == 255, "after an effect a picture is no longer copied whole");
        copy.GiveBack();

        // Nothing tells where the part ends that an effect has worked on.
        spy.Area = new Rect(0.2f, 0.3f, 0.4f, 0.5f);
        // The first effect now works on a part only, and this one comes after it to see the whole
        // result. Its darkest pixel has to be as bright as the red; a seam at the border would
        // pull it down.
        var last = stage.Camera.Add<Spy>();
        foreach (var samples in (int[])[0, 2, 4, 8])
        {
            Quality.Samples = samples;
            FrameLoop.RunFrame(0.016);
            Stage.Expect(MathF.Abs(last.LeastBrightness() - 1 / 3f) < 0.01f, $"with {samples} samples there is a dark line around an effect: {last.LeastBrightness()}");
        }
    }

    static void InputArrives(DesktopHost host)
    {
        Press("windowfocus", "mousemove", "--window", "%1", "100", "60");
        // The tool counts 60 down from the top, the engine up from the bottom. In a window 240
        // high that is 180.
        Wait(static () => Input.Pointers.Count > 0 && Input.Pointers[0].Position == new Vector2(100, 180), "the pointer did not come to (100, 180)");
        Press("mousedown", "1");
        Wait(static () => Input.Pointers[0].WasPressed && Input.WasPressed(EKey.MouseLeft), "no button went down");
        Press("mouseup", "1");
        Wait(static () => Input.Pointers[0].WasReleased, "no button went up");
        // No frame runs while the tool does, so this falls between two.
        Press("click", "1");
        Wait(static () => Input.Pointers[0].WasPressed && Input.WasPressed(EKey.MouseLeft), "a short click was lost");
        // The finger comes back before the next frame, as in the second of two quick clicks.
        Press("mousedown", "1", "keydown", "w");
        Wait(static () => Input.IsDown(EKey.MouseLeft) && Input.IsDown(EKey.W), "the button and W did not go down");
        var (clicks, taps) = (0, 0);
        Press("mouseup", "1", "mousedown", "1", "keyup", "w", "keydown", "w");
        // A press is true for one frame only, and the two may come in different frames, so both
        // are summed up. The single & matters: with && the keys would not be counted in a frame in
        // which the clicks are not at one.
        Wait(() => (clicks += Input.WasPressed(EKey.MouseLeft) ? 1 : 0) == 1 & (taps += Input.WasPressed(EKey.W) ? 1 : 0) == 1, "a second press was lost");
        Press("mouseup", "1", "keyup", "w");
        // Down and up so quickly that it may fall into one frame.
        Press("key", "--delay", "0", "w");
        Wait(static () => Input.WasPressed(EKey.W), "W was not pressed");
        Press("key", "--delay", "0", "KP_Enter");
        Wait(static () => Input.WasPressed(EKey.Enter), "the Enter beside the digits was not pressed");
        Press("type", "ok");
        var typed = "";
        // The letters may arrive over several frames, so they are gathered until the word is
        // complete.
        Wait(() => (typed += Input.Text).EndsWith("ok"), "the text did not arrive");
        Press("click", "4");
        Wait(static () => Input.Scroll > 0, "the wheel did not turn");
    }

    static void CapturedMouse(DesktopHost host)
    {
        Input.IsMouseCaptured = true;
        // Movement that comes with the capture itself passes in these frames, before the sum
        // begins at zero.
        for (var i = 0; i < 5; i++) FrameLoop.RunFrame(0.016);
        var look = Vector2.Zero;
        Press("mousemove_relative", "--", "30", "-20");
        // The movement may be spread over frames, so it is summed up and has to hit the total
        // exactly. Up is negative for the tool and positive for the engine, so -20 becomes 20.
        Wait(() => (look += Input.Look) == new Vector2(30, 20), "the mouse did not move by (30, 20)");
        Input.IsMouseCaptured = false;
        FrameLoop.RunFrame(0.016);
    }

    static void Clipboard(DesktopHost host)
    {
        // Holds a character beyond ASCII, so that a wrong encoding shows as well. It is read back
        // through the system's clipboard, not from the property just set.
        Device.Clipboard = "crate 箱";
        Stage.Expect(Device.SharedClipboard!.Value.Read() == "crate 箱", $"it says '{Device.SharedClipboard.Value.Read()}'");
    }

    /// <summary>He chooses another one in the system's settings, and comes back.</summary>
    static void Letters(DesktopHost host)
    {
        // For each keyboard, the letters expected on the keys that say WASD, space, 1, [ and ` on
        // an American one: W bears Z on a French one, and [ bears Ü on a German one. The Russian
        // one has to give Latin letters. The American one comes last and stays in place.
        foreach (var (keyboard, letters) in ((string, string)[])[("fr", "ZQSD 1^²"), ("de", "WASD 1Ü^"), ("ru", "WASD 1[`"), ("us", "WASD 1[`")])
        {
            using (var tool = Process.Start("setxkbmap", keyboard)) tool.WaitForExit();
            Press("windowunmap");
            // The loss of focus has to be seen by the engine before the window returns; otherwise
            // the next wait could be met by the old focus.
            Wait(static () => !Application.IsFocused, "the focus stayed");
            Press("windowmap", "--sync", "windowfocus");
            Wait(static () => Application.IsFocused, "the focus did not come");
            var found = string.Concat("WASD 1[`".Select(static key => Input.LetterOf((EKey)key)));
            Stage.Expect(found == letters, $"{keyboard} gives '{found}'");
        }
    }

    /// <summary>A sound device that swallows all, by the file in which the system looks for devices. Whoever starts the checks names one that is not there yet.</summary>
    static void Headphones(DesktopHost host)
    {
        // Without the variable there is nothing to plug in, and the check passes without testing
        // anything.
        if (Environment.GetEnvironmentVariable("ALSA_CONFIG_PATH") is not { } file) return;
        Stage.Expect(!SoundMixer.IsHeard, "there is a device already");
        File.WriteAllText(file, "pcm.default { type null }\nctl.default { type null }\n");
        Wait(static () => SoundMixer.IsHeard, "the game stays silent");
    }

    /// <summary>Acts like a player at the window.</summary>
    internal static void Press(params string[] arguments)
    {
        using var tool = Process.Start("xdotool", ["search", "--name", "Window checks", .. arguments]);
        tool.WaitForExit();
    }

    /// <summary>
    /// Runs a frame before each look at the condition, and looks exactly once per frame; conditions
    /// that add up presses or text rely on this. After 20 seconds without success it throws with
    /// the given problem.
    /// </summary>
    internal static void Wait(Func<bool> condition, string problem)
    {
        // Another program presses the keys, in its own time.
        for (var start = Environment.TickCount64; Environment.TickCount64 - start < 20_000;)
        {
            FrameLoop.RunFrame(0.016);
            if (condition()) return;
            Thread.Sleep(5);
        }
        throw new CheckFailed(problem);
    }
}
