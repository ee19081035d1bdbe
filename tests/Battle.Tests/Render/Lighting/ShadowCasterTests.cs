/*
 * Checks the shadow map that ShadowCaster draws for a light: the matrix, texture, colour and
 * keyword it publishes to the shaders, and the size of its map. Started creates a caster with a
 * fixed light and runs a frame, after which the tests call RenderShadow or ClearShadow and read
 * Shaders.Globals. The camera whose view is to be shadowed is the field eye.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Battle.Tests.Render;

public sealed class ShadowCasterTests
{
    static readonly Quaternion light = Maths.Euler(50, 30, 0);

    /// <summary>
    /// Started passes no target camera, so the caster has to find this one by its MainCamera tag.
    /// </summary>
    readonly Camera eye = new SceneObject("eye") { Tag = ETag.MainCamera }.Add<Camera>();

    /// <summary>
    /// A limit of 20 is used as it is, while zero, a negative one and 5000 all let shadows reach to
    /// 1000.
    /// </summary>
    [Theory]
    [InlineData(20, 20)]
    [InlineData(0, 1000)]
    [InlineData(-1, 1000)]
    [InlineData(5000, 1000)]
    public void The_published_matrix_just_holds_the_view_as_far_as_shadows_reach(float limit, float reach)
    {
        eye.Transform.SetPositionAndRotation(new Vector3(30, 5, -8), Maths.Euler(15, 110, 0));
        Started(limit).RenderShadow();

        var matrix = Shaders.Globals.GetMatrix("DepthMap_Mat");
        // These are the eight corners of the view between the near plane and the reach, carried
        // into the space of the map.
        var corners = (
            from x in (float[])[0, 1]
            from y in (float[])[0, 1]
            from z in (float[])[eye.Near, reach]
            select Vector3.Transform(eye.ViewportToWorld(new Vector3(x, y, z)), matrix)).ToList();
        // Each extreme must be 1: anything above would cut off part of the view, anything below
        // would waste part of the map. The negated minimum shows that depth starts at -1.
        float[] extremes = [corners.Max(static c => MathF.Abs(c.X)), corners.Max(static c => MathF.Abs(c.Y)), corners.Max(static c => c.Z), -corners.Min(static c => c.Z)];
        Assert.All(extremes, static extreme => Assert.Equal(1, extreme, tolerance: 0.001));

        // What the light meets later lies at the same place of the map.
        var lit = eye.Transform.Position;
        // A point 3 metres further along the light's direction must have the same x and y in the
        // map, or it would not be shaded by the first.
        var shaded = lit + Vector3.Transform(Vector3.UnitZ, light) * 3;
        Assert.Equal(0, Vector2.Distance(Vector3.Transform(lit, matrix).AsVector2(), Vector3.Transform(shaded, matrix).AsVector2()), tolerance: 0.0001);
    }

    [Fact]
    public void The_map_is_clamped_and_only_made_anew_for_another_size()
    {
        var caster = Started();
        var first = caster.DepthMapTexture!;
        Assert.Equal((512, 4096), (first.Width, first.Height));

        // The sizes are clamped to 512 and 4096, just as the first 100 and 8000 were, so the
        // texture must stay the same object.
        caster.DepthTextureSize = (200, 5000);
        Assert.Same(first, caster.DepthMapTexture);

        // The lower maximum changes only the height. Reading the size from the light camera's
        // target shows that the new map is also what gets drawn into.
        caster.MaxDepthTextureSize = (1024, 1024);
        Assert.Equal((512, 1024), (caster.lightCamera!.Target!.Width, caster.lightCamera.Target.Height));
    }

    [Fact]
    public void The_shadow_stays_until_it_is_cleared_and_needs_a_camera()
    {
        var caster = Started();
        caster.RenderShadow();
        eye.SceneObject.DestroyNow();
        Assert.Same(caster.DepthMapTexture, Shaders.Globals.GetTexture("DepthMap_Texture"));
        // With the eye gone, an empty list also shows that the light's own camera does not stay
        // among the running ones.
        Assert.Empty(Camera.Running);

        caster.ClearShadow();
        // Without a camera this call must publish nothing, so the cleared values remain.
        caster.RenderShadow();
        Assert.Null(Shaders.Globals.GetTexture("DepthMap_Texture"));
        Assert.Equal(Color.White, Shaders.Globals.GetColor("DepthMap_Color"));
    }

    [Theory]
    [InlineData(ShadowMode.DepthOnly, ShadowMode.ShadowDepthOnly, "SHADOWMODE_SHADOW_DEPTH_ONLY")]
    [InlineData(ShadowMode.ShadowDepthOnly, ShadowMode.DepthOnly, "SHADOWMODE_DEPTH_ONLY")]
    [InlineData(ShadowMode.ShadowDepthOnly, ShadowMode.Normal, null)]
    public void A_mode_leaves_only_its_own_keyword(ShadowMode before, ShadowMode now, string? keyword)
    {
        ShadowCaster.ShadowMode = before;
        ShadowCaster.ShadowMode = now;
        // SingleOrDefault throws if more than one keyword is set, so a leftover from the earlier
        // mode fails the test. It gives null when none is set, as Normal expects.
        Assert.Equal(keyword, Shaders.Keywords.SingleOrDefault());
    }

    static ShadowCaster Started(float limit = 20)
    {
        // The width is below the smallest size and the height above the largest, which the
        // clamping test relies on.
        var caster = ShadowCaster.Create(targetCamera: null, light, cullingMask: -1, limit, Color.Black, depthWidth: 100, depthHeight: 8000);
        GameWorld.RunFrames(1);
        return caster;
    }
}
