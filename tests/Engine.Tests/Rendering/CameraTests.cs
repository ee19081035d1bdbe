/*
 * Checks the camera's conversions between world and screen, its matrices, its view frustum and the
 * list of running cameras. NewCamera builds one from a position and angles and tags it as the main
 * camera. The same geometry is worked out in two ways where possible, so that the screen methods
 * and the matrices cannot drift apart.
 */
using System.Numerics;

namespace Tavrin.Engine.Tests;

public class CameraTests
{
    static Camera NewCamera(Vector3 at, Vector3 euler)
    {
        var o = new SceneObject("camera") { Tag = ETag.MainCamera };
        o.Transform.SetLocal(at, Maths.Euler(euler), Vector3.One);
        return o.Add<Camera>();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_point_ahead_lies_in_the_middle_and_comes_back(bool isOrthographic)
    {
        var camera = NewCamera(new(10, 2, -5), new(0, 90, 0));
        camera.IsOrthographic = isOrthographic;
        var ahead = camera.WorldToScreen(new(30, 2, -5));
        Assert.Equal(Screen.Width / 2f, ahead.X, 0.01f);
        Assert.Equal(Screen.Height / 2f, ahead.Y, 0.01f);
        // Z is the distance along the view in world units, 30 - 10 = 20, in both projections.
        Assert.Equal(20, ahead.Z, 0.001f);
        // Looking along +x, +z lies to the left.
        Assert.True(camera.WorldToScreen(new(30, 2, -3)).X < ahead.X);
        var point = new Vector3(17, 3, -7);
        // The way back needs that depth in Z, as a screen position alone fits a whole line of
        // points.
        Assert.True(Vector3.Distance(point, camera.ScreenToWorld(camera.WorldToScreen(point))) < 1e-3f);
        // Whoever looks through the camera is nowhere in its picture.
        Assert.Equal(new Vector3(Screen.Width / 2f, Screen.Height / 2f, 0), camera.WorldToScreen(camera.Transform.Position));
    }

    [Fact]
    public void The_matrices_agree_with_the_screen_points()
    {
        var camera = NewCamera(new(1, 2, 3), new(20, 130, 0));
        // The point is chosen in the camera's own space, so its depth is known to be 9.
        var point = camera.Transform.TransformPoint(new(2, -1, 9));
        // Vectors are rows here, so the camera matrix comes first and the projection second.
        var clip = Vector4.Transform(new Vector4(point, 1), camera.WorldToCamera * camera.Projection);
        var screen = camera.WorldToScreen(point);
        // Dividing by W gives -1 to 1, which is moved to 0 to 1 and scaled to the screen. Y is not
        // flipped, so both sides count it in the same direction.
        Assert.Equal(screen.X, (clip.X / clip.W + 1) / 2 * Screen.Width, 0.05f);
        Assert.Equal(screen.Y, (clip.Y / clip.W + 1) / 2 * Screen.Height, 0.05f);
        Assert.Equal(9, clip.W, 0.001f);
    }

    [Theory]
    [InlineData(0, 0, 10, true)]
    [InlineData(0, 0, -10, false)]
    [InlineData(0, 0, 1100, false)]
    [InlineData(40, 0, 10, false)]
    [InlineData(0, -30, 10, false)]
    public void It_sees_what_touches_its_view(float x, float y, float z, bool isSeen)
    {
        var frustum = NewCamera(Vector3.Zero, Vector3.Zero).Frustum;
        // The cases lie ahead, behind, too far away, to the side and below. Box and sphere must
        // give the same verdict.
        Assert.Equal(isSeen, frustum.Touches(Bounds.Around(new(x, y, z), Vector3.One)));
        Assert.Equal(isSeen, frustum.Touches(new Vector3(x, y, z), 0.5f));
    }

    [Fact]
    public void Cameras_run_in_their_order_and_the_tag_finds_the_main_one()
    {
        var late = new SceneObject("late").Add<Camera>();
        // The later one in order is created first, so the list below must be sorted by Order and
        // not by creation.
        late.Order = 5;
        var first = NewCamera(default, default);
        Assert.Equal([first, late], Camera.Running);
        Assert.Same(first, Camera.Main);
        first.SceneObject.Active = false;
        Assert.Equal([late], Camera.Running);
        // The remaining camera runs but has no main tag, and it must not step in as the main one.
        Assert.Null(Camera.Main);
    }
}
