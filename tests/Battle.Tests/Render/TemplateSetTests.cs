/*
 * Checks which copies of a template a RuntimeTemplateSetRenderer sends to the graphics device, and
 * through which camera. A test builds a renderer with NewRenderer, registers a camera through the
 * static RuntimeTemplateSetRenderer calls, and lets DrawnDistances draw once and read the matrices
 * back as z values. The graphics device is shared static state: the constructor puts a NoWindow in
 * its place before anything is drawn, and Dispose clears it again.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.View;

namespace Tavrin.Battle.Tests.Render;

public sealed class TemplateSetTests : IDisposable
{
    readonly Mesh box = new MeshBuilder().Box(Vector3.One).ToMesh();
    /// <summary>
    /// Inactive, so what the tests find drawn are the set's copies and not the template itself.
    /// </summary>
    readonly SceneObject template = new("template") { Active = false };
    readonly Camera eye = new SceneObject("eye").Add<Camera>();

    public TemplateSetTests()
    {
        Graphics.Device = new NoWindow();
        template.Add<MeshRenderer>().Mesh = box;
    }

    public void Dispose() => Graphics.Device = null;

    [Fact]
    public void A_camera_sees_the_later_of_two_entries_for_as_long_as_it_is_added()
    {
        // Both entries name the same prefab. The later one wins: 7 and 9 are drawn, and the 5 of
        // the earlier one is not.
        NewRenderer([5], [7, 9]);
        Assert.Empty(DrawnDistances());

        RuntimeTemplateSetRenderer.AddRenderCamera(eye);
        Assert.Equal([7, 9], DrawnDistances());
        Assert.Same(eye, Assert.Single(NoWindow.Draw()).Camera);

        RuntimeTemplateSetRenderer.RemoveRenderCamera(eye);
        // The removal is checked only after a frame has run.
        GameWorld.RunFrames(1);
        Assert.Empty(DrawnDistances());
    }

    [Fact]
    public void A_renderer_that_is_forced_off_feeds_no_camera_old_or_new()
    {
        var renderer = NewRenderer([5]);
        RuntimeTemplateSetRenderer.AddRenderCamera(eye);
        renderer.ForceRenderingOff = true;
        // Switching the component off and on must not register it again while it is forced off,
        // and neither must the camera that is added next.
        renderer.Enabled = false;
        renderer.Enabled = true;
        RuntimeTemplateSetRenderer.AddRenderCamera(new SceneObject("second").Add<Camera>());
        Assert.Empty(DrawnDistances());

        renderer.ForceRenderingOff = false;
        // One copy at 5 for each of the two cameras.
        Assert.Equal([5, 5], DrawnDistances());
    }

    /// <summary>
    /// The copies stand at -20, 5, 50 and 150. The first row loses -20, which is behind the camera,
    /// and 150, which is too far; the second loses 5 as too near. Switching off either kind of
    /// culling brings -20 back, as its distance of 20 is within 0 to 100.
    /// </summary>
    [Theory]
    [InlineData(0, 100, true, true, new[] { 5f, 50 })]
    [InlineData(10, 200, true, true, new[] { 50f, 150 })]
    [InlineData(0, 100, false, true, new[] { -20f, 5, 50 })]
    [InlineData(0, 100, true, false, new[] { -20f, 5, 50 })]
    public void Changed_options_choose_the_copies(float nearest, float farthest, bool cullsByView, bool cullsShadows, float[] drawn)
    {
        RuntimeTemplateSetRenderer.AddRenderCamera(eye);
        var renderer = NewRenderer([-20, 5, 50, 150]);
        renderer.MinDistance = nearest;
        renderer.MaxDistance = farthest;
        renderer.IsFrustumCulling = cullsByView;
        renderer.CullShadows = cullsShadows;
        Assert.Equal(drawn, DrawnDistances());
    }

    [Fact]
    public void The_manager_follows_its_cameras_zoom_and_depth_texture()
    {
        // At 50 the copy is beyond 40 and takes the far mesh. The narrow view of 20 degrees
        // magnifies it, so the near mesh returns at the same distance.
        box.Far = new MeshBuilder().Box(Vector3.One).ToMesh();
        box.FarFrom = 40;
        var effect = eye.SceneObject.Add<CameraEffect>();
        NewRenderer([50]);
        RuntimeTemplateSetRenderer.AddRenderCamera(eye);
        Assert.Same(box.Far, Assert.Single(NoWindow.Draw()).Mesh);

        eye.FieldOfView = 20;
        effect.SetDepthMode(EDepthTexture.Depth);
        Assert.Same(box, Assert.Single(NoWindow.Draw()).Mesh);
        Assert.True(RuntimeTemplateSetRenderer.GetPrefabManager(eye)!.IsOcclusionCulling);
    }

    [Fact]
    public void A_vanished_camera_takes_its_manager_along_and_a_vanished_manager_is_replaced()
    {
        NewRenderer([5]);
        var second = new SceneObject("second").Add<Camera>();
        var orphan = RuntimeTemplateSetRenderer.CreatePrefabManager(second);
        // One manager loses its camera and the other is destroyed under a living camera, so adding
        // that camera has to make a new one.
        RuntimeTemplateSetRenderer.CreatePrefabManager(eye)!.SceneObject.DestroyNow();
        second.SceneObject.DestroyNow();

        RuntimeTemplateSetRenderer.AddRenderCamera(eye);
        Assert.Equal([5], DrawnDistances());
        Assert.False(orphan.IsAlive());
    }

    /// <summary>Entries of the one template, with copies on the z axis.</summary>
    RuntimeTemplateSetRenderer NewRenderer(params float[][] entries)
    {
        var set = new TemplateInstanceSet();
        foreach (var places in entries)
            set.instancesSet.Add(new TemplateInstanceRecord { prefab = template, matrixs = Array.ConvertAll(places, static z => Matrix4x4.CreateTranslation(0, 0, z)) });
        var renderer = new SceneObject("set").Add<RuntimeTemplateSetRenderer>();
        renderer.DataSet = set;
        return renderer;
    }

    static float[] DrawnDistances()
    {
        NoWindow.Draw();
        // Draw fills Graphics.Matrices as a side effect. M43 holds the z translation, so
        // CreateTranslation(0, 0, 7) reads back as 7.
        return Array.ConvertAll(Graphics.Matrices.ToArray(), static place => place.M43);
    }
}
