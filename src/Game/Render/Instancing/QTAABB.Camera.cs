using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The ground below what a camera sees. A far plane of NaN means the camera's own.</summary>
public partial record struct QTAABB
{
    public const int DEFAULT_GET_CAM_FRUSTUM_TO_AABB_LEVEL = 3;
    public const float DEFAULT_GET_CAM_FRUSTUM_AABB_H_PADDING = 0;

    /// <summary>Fills the list with one box for an orthographic camera, or with <paramref name="level"/> slices from near to far.</summary>
    public static void GetCameraAABBs(Camera cam, List<QTAABB> ret, float overrideFarPlane = float.NaN,
        int level = DEFAULT_GET_CAM_FRUSTUM_TO_AABB_LEVEL, float h_padding = DEFAULT_GET_CAM_FRUSTUM_AABB_H_PADDING)
    {
        ret.Clear();
        if (!cam.IsOrthographic)
        {
            GetFrustumCameraAABBs(cam, ret, overrideFarPlane, level, h_padding);
            return;
        }
        var aabb = Zero;
        GetOrthorCameraAABB(cam, ref aabb, overrideFarPlane, h_padding);
        ret.Add(aabb);
    }

    /// <summary>Around the centre of the near plane and the corners of the far one.</summary>
    public static void GetOrthorCameraAABB(Camera cam, ref QTAABB aabb, float overrideFarPlane = float.NaN, float h_padding = DEFAULT_GET_CAM_FRUSTUM_AABB_H_PADDING)
    {
        var near = cam.Transform.Position + cam.Transform.Forward * cam.Near;
        aabb = new QTAABB(near.X, near.Z, 0, 0);
        aabb.Union(AroundPlane(cam, FarOf(cam, overrideFarPlane), h_padding));
    }

    /// <summary>Appends the slices, from near to far.</summary>
    public static void GetFrustumCameraAABBs(Camera cam, List<QTAABB> aabbs, float overrideFarPlane = float.NaN,
        int level = DEFAULT_GET_CAM_FRUSTUM_TO_AABB_LEVEL, float h_padding = DEFAULT_GET_CAM_FRUSTUM_AABB_H_PADDING)
    {
        var depth = FarOf(cam, overrideFarPlane) - cam.Near;
        for (var i = 0; i < level; i++)
        {
            var slice = AroundPlane(cam, cam.Near + depth * i / level, h_padding);
            slice.Union(AroundPlane(cam, cam.Near + depth * (i + 1) / level, h_padding));
            aabbs.Add(slice);
        }
    }

    static float FarOf(Camera cam, float overrideFarPlane) => float.IsNaN(overrideFarPlane) ? cam.Far : overrideFarPlane;

    /// <summary>Around the four corners of the picture at a depth, widened to the left and right.</summary>
    static QTAABB AroundPlane(Camera cam, float depth, float padding)
    {
        var view = cam.Transform;
        var halfHeight = cam.IsOrthographic ? cam.OrthographicSize : depth * MathF.Tan(cam.FieldOfView / 2 * Maths.ToRadians);
        var reach = Vector3.Abs(view.Right * (halfHeight * cam.Aspect + padding)) + Vector3.Abs(view.Up * halfHeight);
        return Bounds.Around(view.Position + view.Forward * depth, reach * 2);
    }
}
