using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Server: rays against the players' hit boxes, which are data only and so unknown to the physics.</summary>
public static class PlayerRaycast
{
    /// <summary>No hit box is farther than this from its character's feet.</summary>
    const float BodyRadiusMetres = 3;

    /// <summary>Of the players who count, the one whose hit box the ray meets first; with that box's tag, and its distance.</summary>
    public static CharacterNetCore? First(Vector3 origin, Vector3 unitDirection, Predicate<CharacterNetCore> counts, out string tag, out float metres)
    {
        CharacterNetCore? nearest = null;
        tag = "";
        metres = float.MaxValue;
        if (CharacterManager.GetAllPlayersServer() is not { } players) return null;
        foreach (var node in players.Values)
        {
            var player = node.CharCore;
            if (!player.IsAlive() || !counts(player) || player.Actor.AvatarRoot is not { Position: var feet }) continue;
            if (Vector3.Distance(feet, origin) - BodyRadiusMetres > metres) continue;
            if (ShotRules.DistanceToLine(feet, origin, unitDirection) > BodyRadiusMetres) continue;
            var part = player.Actor.GetFirstHitBobyTag(origin, unitDirection, out var distance);
            if (distance <= 0 || distance >= metres) continue;
            nearest = player;
            tag = part;
            metres = distance;
        }
        return nearest;
    }
}
