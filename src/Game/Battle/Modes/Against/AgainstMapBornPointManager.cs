using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.World;

namespace Tavrin.Battle;

/// <summary>On the server: hands out the places where the two teams begin and return. The first team to ask gets the first base.</summary>
public sealed class AgainstMapBornPointManager : NetBehaviourSingleBase
{
    /// <summary>Whoever appears nearer to somebody would stand in him.</summary>
    const float BodyMetres = 0.8f;

    /// <summary>The groups that no team has yet.</summary>
    readonly Queue<List<(Vector3 Position, Vector3 EulerAngles)>> againstBornPointsMap = [];

    readonly Dictionary<string, BornPoints> teambornPointsMap = [];
    readonly Dictionary<uint, (Vector3 Position, Vector3 Euler)> playerbornPointsMap = [];

    /// <summary>Puts a player on his own born point.</summary>
    /// <param name="player">A human or a bot.</param>
    /// <param name="tellsClient">For one who is already moved by a client.</param>
    /// <param name="liftMetres">So far above the point the server has him until that client reports again.</param>
    /// <param name="keepsView">He looks around already, and goes on looking where he does.</param>
    public static void Place(CharacterNetCore player, bool tellsClient, float liftMetres = 0, bool keepsView = false)
    {
        if (BattleHelper.GetNetManager<AgainstMapBornPointManager>() is not { } points)
        {
            Log.logError("对抗模式出生点管理类为空");
            return;
        }
        var (position, euler) = points.GetBornPoint(player.CharData.TeamId, player.NetId);
        if (keepsView) euler = Maths.ToEuler(player.Transform.Rotation);
        if (tellsClient) player.Actor.TargetSetPoint(player.SimulatedBy, position, euler);
        player.Transform.SetPositionAndRotation(position + Vector3.UnitY * liftMetres, Maths.Euler(euler));
    }

    public override void onServerStart()
    {
        var groups = AgainstBornPointConfigCache.Instance.GetAgainstPoint(TavrinNetworkManager.Instance?.mapID ?? 0) ?? [];
        foreach (var group in groups.Values) againstBornPointsMap.Enqueue(group);
    }

    /// <summary>A player's own point: the same all through the battle.</summary>
    public (Vector3 Position, Vector3 Euler) GetBornPoint(string? teamId, uint playerNetId)
    {
        if (!playerbornPointsMap.TryGetValue(playerNetId, out var point)) playerbornPointsMap[playerNetId] = point = GetBornPoint(teamId, isRandom: false);
        return point;
    }

    /// <summary>One of a team's least used free points: any, or the first. The origin for a team that has none.</summary>
    public (Vector3 Position, Vector3 Euler) GetBornPoint(string? teamId, bool isRandom)
    {
        if (string.IsNullOrEmpty(teamId)) return default;
        if (!teambornPointsMap.TryGetValue(teamId, out var points))
        {
            if (!againstBornPointsMap.TryDequeue(out var group))
            {
                Log.logError("Born point setting error,please check.");
                return default;
            }
            teambornPointsMap[teamId] = points = new BornPoints();
            points.Points.AddRange(group.Select(static point => new BornPoint(point.Position, point.EulerAngles)));
        }
        return points.GetPoint(isRandom, IsTaken) ?? default;
    }

    static bool IsTaken(Vector3 place) =>
        CharacterManager.Players().Exists(player => !player.CharDataOwner.CheckIsDie() && Vector3.Distance(player.Transform.Position, place) < BodyMetres);
}
