/*
 * Moves a living character to a drawn place when the handler is called with his id. Send marks him
 * as in transfer, picks the point, halts a bot and sends the Rpc; Arrive does the server's move
 * two seconds later. The cache holds each team's next landing point until the entity ends.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;

namespace Tavrin.Skills;

/// <summary>Sends whoever steps in toward the safe area. A team lands together; each bot gets a place of its own.</summary>
public sealed class SkillPortal : RangeSkillBase
{
    public const int RangeId = 3002;

    /// <summary>Where the next of the team lands.</summary>
    readonly Dictionary<TeamModel, Vector3> teamTransferPointCache = [];

    public override SkillAcountHandler GetAcountHandler() => Send;

    public override void Exit() => teamTransferPointCache.Clear();

    void Send(uint playerId)
    {
        // ServerTransfer is false while his id is still in the set, so a repeated call during the
        // two seconds does nothing.
        if (FindLiving(playerId) is not { } character || !SkillTransferHandler.ServerTransfer(character)) return;
        if (!GetTransferPoint(character, out var point))
        {
            // Without a place the mark must come off again, or he could not be sent later.
            SkillTransferHandler.ServerExitTransfer(character);
            return;
        }
        character.SyncNetComp.ShutDownCurState();
        SetBotRunning(character, isRunning: false);
        Entity.SyncComp.Rpc_EneterTransferGate(playerId, point);
        Arrive(character, point);
    }

    static void Arrive(CharacterNetCore character, Vector3 point) => character.After(SkillTransferHandler.Seconds, () =>
    {
        SetBotRunning(character, isRunning: true);
        SkillTransferHandler.ServerExitTransfer(character);
        character.Transform.Position = point;
    });

    bool GetTransferPoint(CharacterNetCore character, out Vector3 point)
    {
        var team = character.CharData.IsRealPlayer ? BattleHelper.GetNetManager<TeamManager>()?.GetTeamModel(character.NetId) : null;
        if (team == null) return SkillTransferHandler.GetTransferPoint(character.Transform.Position, out point);
        if (!teamTransferPointCache.TryGetValue(team, out point) && !SkillTransferHandler.GetTransferPoint(character.Transform.Position, out point)) return false;
        // Stores the spot for the next member, not the one given out: after x = 10 it holds x =
        // 11, or 10 again if the ground there is missing or differs by 0.5 or more in height.
        teamTransferPointCache[team] = SkillTransferHandler.Beside(point);
        return true;
    }
}
