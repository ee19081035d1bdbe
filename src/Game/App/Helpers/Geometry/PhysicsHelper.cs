using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

public static class PhysicsHelper
{
    static readonly RayHit[] tempHits = new RayHit[50];

    /// <summary>Nearest first.</summary>
    public static readonly IComparer<RayHit> SortByDistance = Comparer<RayHit>.Create(static (x, y) => x.Distance.CompareTo(y.Distance));

    /// <summary>Farthest first.</summary>
    public static readonly IComparer<RayHit> SortByDistanceDesc = Comparer<RayHit>.Create(static (x, y) => y.Distance.CompareTo(x.Distance));

    /// <summary>Sorts the first hits of an array, the nearest first.</summary>
    public static void SortHits(RayHit[] hits, int count) => Array.Sort(hits, 0, Math.Min(hits.Length, count), SortByDistance);

    /// <summary>
    /// The surface on which something at a point lies: the ground below it, or the water above that ground. False,
    /// with the point itself, when there is nothing within <paramref name="maxDistance"/> above and below.
    /// </summary>
    public static bool RaycastGoodsGround(Vector3 goodsPoint, out Vector3 point, float maxDistance)
    {
        var top = goodsPoint + new Vector3(0, maxDistance, 0);
        var count = Physics.RaycastAll(top, -Vector3.UnitY, tempHits, 2 * maxDistance, LayerHelper.GetGoodsGroundLayerMask());
        point = goodsPoint;
        if (count == 0) return false;

        SortHits(tempHits, count);
        point = tempHits[0].Point;
        for (var i = count - 1; i >= 1; i--)
        {
            var (above, below) = (tempHits[i - 1], tempHits[i]);
            if (below.Point.Y >= goodsPoint.Y || above.Point.Y <= goodsPoint.Y) continue;
            var probe = IsEnviroment(below) ? above : below;
            point = probe.SceneObject.Layer == ELayer.Water ? above.Point : below.Point;
            break;
        }
        // A hit that stayed here would keep its map in memory after the battle.
        Array.Clear(tempHits, 0, count);
        return true;
    }

    static bool IsEnviroment(in RayHit hit) => (LayerHelper.GetEnviromentLayerMask() & LayerHelper.GetLayerMask(hit.SceneObject.Layer)) != 0;
}
