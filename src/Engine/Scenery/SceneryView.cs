using System.Numerics;

namespace Tavrin.Engine;

/// <summary>What scenery must know of a camera to choose its detail.</summary>
/// <param name="Zoom">How much nearer things look than to the naked eye.</param>
/// <param name="Reach">Metres beyond which nothing is shown.</param>
/// <param name="Sun">What the shadow map covers; null without shadows.</param>
public readonly record struct SceneryView(Vector3 Eye, Frustum Frustum, float Zoom, float Reach, Frustum? Sun)
{
    public static SceneryView Of(Camera camera, ELayer layer, Frustum? sun = null)
    {
        var limit = (int)layer < camera.LayerCullDistances.Length ? camera.LayerCullDistances[(int)layer] : 0;
        return new SceneryView(camera.Transform.Position, camera.Frustum, MathF.Max(1, camera.Zoom) * Quality.LodBias, limit > 0 ? limit : camera.Far, sun);
    }

    public bool Shows(in Bounds bounds) => Frustum.Touches(bounds) && bounds.DistanceTo(Eye) <= Reach;

    public bool MayShade(in Bounds bounds) => Sun is { } sun && sun.Touches(bounds);

    /// <summary>How far off the nearest point of a box seems.</summary>
    public float SeemingDistance(in Bounds bounds) => bounds.DistanceTo(Eye) / Zoom;
}
