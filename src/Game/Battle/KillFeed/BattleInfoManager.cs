/*
 * Carries a hurt event from the server to the kill feed of the clients. _CommondRpcHurt looks up
 * the names on the server and passes plain ids, names and numbers to RpcHurtInfo; OnRpcHurtInfo
 * turns them back into enums on the client, works out what the line means for the local player,
 * and fires the feed line before the voice events.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Social;
using Tavrin.View;

namespace Tavrin.Battle;

/// <summary>Tells every client who was downed or killed, with names, since most clients see neither of the two.</summary>
public sealed partial class BattleInfoManager : NetBehaviourSingleBase
{
    const string Nobody = " ";

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_BATTLE_HURT_INFO, _CommondRpcHurt);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_BATTLE_HURT_INFO, _CommondRpcHurt);

    void _CommondRpcHurt(BattleHurtInfo canInfo)
    {
        // Without a victim nothing is sent. A missing attacker is allowed, as with id 0, and gets
        // the blank name.
        if (CharacterManager.GetCharacterServer(canInfo.hitNetID) is not { } victim) return;
        var attackerName = CharacterManager.GetCharacterServer(canInfo.attackNetID)?.CharData.curName ?? Nobody;
        RpcHurtInfo(
            canInfo.attackNetID, canInfo.hitNetID, attackerName, victim.CharData.curName,
            (int)canInfo.damageType, (int)canInfo.dieType, canInfo.weaponID);
    }

    [ClientCall]
    void OnRpcHurtInfo(uint canAttackId, uint canHitId, string? canAttackNetName, string? canHitNetName, int canDamageType, int canDieType, int canWeaponID)
    {
        EngineLog.Info($"attack id = {canAttackNetName}, hit id = {canHitNetName}, damageType = {canDamageType}, dieType = {canDieType}, weapon = {canWeaponID}");
        var line = new EventKillMsg
        {
            canFrontName = canAttackNetName ?? "",
            canBackName = canHitNetName ?? "",
            canDamageType = (KillDamageType)canDamageType,
            canDieType = (KillDieType)canDieType,
            canTeamType = TeamTypeOf(canAttackId, canHitId),
            canWeaponId = canWeaponID,
            FrontSide = SideOf(canAttackId),
            BackSide = SideOf(canHitId),
        };
        EventCenter.fire(Events.SEND_KILL_INFO, line);
        // Only the client whose own character died reports the cause, so one death is not counted
        // by every client; being downed does not count.
        var isOwnDeath = line.canDieType is KillDieType.DIE or KillDieType.HEAD_DIE && CharacterManager.GetCharacterClient(canHitId) is { IsLocalPlayer: true };
        if (isOwnDeath) DotHelper.Event(eDotEvent.clearance, "Way_of_death", line.canDamageType.ToString());
        TriggerVoices(line.canDieType, canAttackId, canHitId);
    }

    static KillSide SideOf(uint player)
    {
        // Id 0 stands for nobody and must not match a character. Own is asked before the team, as
        // the player may be in it himself.
        if (player != 0 && CharacterManager.GetLocalCharacter()?.NetId == player) return KillSide.Own;
        return CharacterManager.CheckPlayerInTeam(player) ? KillSide.Team : KillSide.Other;
    }

    static KillTeamType TeamTypeOf(uint attacker, uint victim)
    {
        // The attacker decides first: if both are in the local team, the line is TEAM_WIN.
        if (CharacterManager.CheckPlayerInTeam(attacker)) return KillTeamType.TEAM_WIN;
        return CharacterManager.CheckPlayerInTeam(victim) ? KillTeamType.TEAM_LOSE : KillTeamType.NONE;
    }

    static void TriggerVoices(KillDieType dieType, uint attacker, uint victim)
    {
        // The value came as a number, and a cast accepts any; an undefined one would otherwise
        // sound like a downing.
        if (!Enum.IsDefined(dieType)) return;
        var isKill = dieType is KillDieType.DIE or KillDieType.HEAD_DIE;
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, attacker, isKill ? AudioTriggerType.KILL_OTHER : AudioTriggerType.DOWN_OTHER);
        EventCenter.fire(Events.CLIENT_AUDIO_TRIGGER_EVENT, victim, isKill ? AudioTriggerType.BE_KILL : AudioTriggerType.BE_DOWN);
    }
}
