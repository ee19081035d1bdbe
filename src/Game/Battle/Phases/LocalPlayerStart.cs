using System.Numerics;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>Where a battle without an airship begins for the local player.</summary>
public static class LocalPlayerStart
{
    static readonly Vector3 AboveTheIsland = new(IslandSize.Middle, 200, IslandSize.Middle);

    /// <summary>Puts him on the map's start point, or above the middle of the island where the map has none.</summary>
    public static void SetStartPos()
    {
        var player = NetworkClient.LocalPlayer;
        if (!player.IsAlive()) return;
        var start = BattleHelper.GetNetManager<MapManager>()?.StartPoint;
        if (start.IsAlive()) player.Transform.SetPositionAndRotation(start.Position, start.Rotation);
        else player.Transform.SetPositionAndRotation(AboveTheIsland, Quaternion.Identity);
    }
}
