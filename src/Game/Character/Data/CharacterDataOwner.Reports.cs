/*
 * Answers network calls about this character's death or downing by sending MatchReport events,
 * with the other player looked up through CharacterManager by net id.
 */
using System.Numerics;
using Tavrin.Network;
using Tavrin.Social;

namespace Tavrin.Character;

// What his client tells the analytics of his downs and deaths.
public sealed partial class CharacterDataOwner
{
    [TargetCall]
    void OnTargetDotKill(uint killerId, int weaponId)
    {
        var killer = CharacterManager.GetCharacterClient(killerId);
        // If no killer is found the report still goes out, with an empty name, distance 0 and the
        // zero vector.
        var from = killer?.Transform.Position ?? Vector3.Zero;
        var distance = killer == null ? 0 : Vector3.Distance(from, Transform.Position);
        MatchReport.Send(eDotEvent.Kill, ("killType", killer?.name ?? ""), ("killDistance", distance), ("position", from), ("weaponId", weaponId));
        MatchReport.Send(eDotEvent.Dead, ("killDistance", distance), ("weaponId", weaponId), ("position", Transform.Position));
    }

    [TargetCall]
    void OnTargetDotWeak(uint attackerId, int weaponId)
    {
        (string, object)[] values = [("weaponId", weaponId), ("position", Transform.Position)];
        // Unlike the kill report, this one leaves the distance out when the attacker is not found.
        if (CharacterManager.GetCharacterClient(attackerId) is { } attacker)
            values = [("weakDistance", Vector3.Distance(attacker.Transform.Position, Transform.Position)), .. values];
        MatchReport.Send(eDotEvent.FallDown, values);
    }
}
