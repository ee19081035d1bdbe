/*
 * Spawns networked refresh points when the server starts, at the places that the config cache
 * lists for the current map.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Sets up the refresh points of an arena.</summary>
public sealed class AgainstGoodsRefreshManager : NetBehaviourSingleBase
{
    const float LiftMetres = 0.1f;

    public override void onServerStart()
    {
        var pointSettings = AgainstGoodsConfigCache.Instance.GetGoodsRefreshPoint(TavrinNetworkManager.Instance?.mapID ?? 0) ?? [];
        foreach (var (idx, (type, position, euler)) in pointSettings.Index())
        {
            // A point that cannot be made is skipped but uses up its index, so later points keep
            // their numbers.
            if (BattleHelper.CreateResourcePrefab(RESOURCES_RES_NAME.COMMON_AGINST_REFRESHGOODSPOINT)?.Get<AgainstRefreshGoodsPoint>() is not { } point) continue;
            // Type, index and pose are set before Spawn puts the point on the network.
            point.Init(idx, type);
            point.Transform.SetPositionAndRotation(position + Vector3.UnitY * LiftMetres, Maths.Euler(euler));
            NetworkServer.Spawn(point.SceneObject);
        }
    }
}
