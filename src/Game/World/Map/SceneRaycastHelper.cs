using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Finds what lies below a point. A miss is logged and gives the point itself.</summary>
public static class SceneRaycastHelper
{
    /// <summary>A ray that starts at a character's soles may begin below the floor on which he stands.</summary>
    public const float KneeMetres = 0.5f;
    /// <summary>A portal keeps a character 10 km above his goal.</summary>
    public const float SearchDownMetres = 11_000;

    /// <summary>On land, a building or water.</summary>
    public static Vector3 GetGroundPoint(Vector3 point, float maxDistance)
    {
        GetGroundPoint(point, out var groundPoint, maxDistance);
        return groundPoint;
    }

    /// <inheritdoc cref="GetGroundPoint(Vector3, float)"/>
    public static bool GetGroundPoint(Vector3 point, out Vector3 groundPoint, float maxDistance) =>
        CastDown(point, maxDistance, LayerHelper.GetLandLayerMask(), "Can not find ground point.", out groundPoint);

    /// <summary>Where that comes to lie which a character lets go of, also in the air or on a ride.</summary>
    public static Vector3 GetGroundBelow(Transform character) => GetGroundPoint(character.Position + Vector3.UnitY * KneeMetres, SearchDownMetres);

    public static Vector3 GetDownPoint(Vector3 point, float maxDistance, params ELayer[] layers)
    {
        CastDown(point, maxDistance, LayerHelper.GetLayerMask(layers), "Can not find point.", out var below);
        return below;
    }

    static bool CastDown(Vector3 point, float maxDistance, int layers, string missed, out Vector3 below)
    {
        var isHit = Physics.Raycast(point, -Vector3.UnitY, out var hit, maxDistance, layers);
        below = isHit ? hit.Point : point;
        if (!isHit) Log.logError(missed);
        return isHit;
    }
}
