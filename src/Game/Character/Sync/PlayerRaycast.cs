using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Rays against the players' hit boxes. On the server those are data only, and unknown to the physics.</summary>
public static class PlayerRaycast
{
    /// <summary>No hit box is farther than this from its character's feet.</summary>
    const float BodyRadiusMetres = 3;

    /// <summary>Whether a ray meets a hit box of a player nearer than so many metres; with that box's tag, and its distance.</summary>
    public static bool Meets(CharacterNetCore player, Vector3 origin, Vector3 unitDirection, float within, out string tag, out float metres)
    {
        (tag, metres) = ("", -1);
        if (player.Actor.AvatarRoot is not { Position: var feet }) return false;
        if (Vector3.Distance(feet, origin) - BodyRadiusMetres > within || ShotRules.DistanceToLine(feet, origin, unitDirection) > BodyRadiusMetres) return false;
        tag = player.Actor.GetFirstHitBobyTag(origin, unitDirection, out metres);
        return metres > 0 && metres < within;
    }

    /// <summary>Server: of the players who count, the one whose hit box the ray meets first; with that box's tag, and its distance.</summary>
    public static CharacterNetCore? First(Vector3 origin, Vector3 unitDirection, Predicate<CharacterNetCore> counts, out string tag, out float metres)
    {
        CharacterNetCore? nearest = null;
        tag = "";
        metres = float.MaxValue;
        if (CharacterManager.GetAllPlayersServer() is not { } players) return null;
        foreach (var node in players.Values)
        {
            var player = node.CharCore;
            if (!player.IsAlive() || !counts(player) || !Meets(player, origin, unitDirection, metres, out var part, out var distance)) continue;
            nearest = player;
            tag = part;
            metres = distance;
        }
        return nearest;
    }
}
