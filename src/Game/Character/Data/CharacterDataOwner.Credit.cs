/*
 * Settles who is credited when this player goes down or dies, and keeps the counts of kills, downs
 * and assists. On the victim, beWeakByOther stores who downed him, from how far and with what
 * weapon; beKillByOther later weighs that record against whoever struck the last blow. The victim
 * then calls KillOther, DownOther or AssitsOther on the owner of the credited character, which
 * raises its own counter and announces it. Credit must be settled before Fall runs, since Fall
 * reads killerId and killerWeaponID.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

// Who gets a down, a kill and an assist.
public sealed partial class CharacterDataOwner
{
    /// <summary>Who was credited with his death; 0 for nobody.</summary>
    public uint killerId { get; set; }

    /// <summary>The weapon that hurt him last; once he is dead, that of whoever was credited.</summary>
    public int killerWeaponID { get; set; }

    // His last downing. It outlasts a rescue.
    uint weakCauserId { get; set; }
    bool weakCauserHeadBoo { get; set; }
    int weakCauserDistance { get; set; }
    int weakCauserWeaponID;

    void beWeakByOther(uint otherId, bool head)
    {
        // Measured at the downing, since both may have moved by the time he dies.
        if (CharacterManager.GetCharacterServer(otherId) is { } other) weakCauserDistance = MetresTo(other);
        weakCauserId = otherId;
        weakCauserHeadBoo = head;
        // HPModify has already put this hit's weapon into killerWeaponID; later damage overwrites
        // that, so a copy is kept.
        weakCauserWeaponID = killerWeaponID;
        beDownByOther(otherId);
    }

    void beDownByOther(uint downerId) => CharacterManager.GetCharacterServer(downerId)?.CharDataOwner.DownOther(NetId);

    /// <summary>A death by his own hand or his own team's is nobody's kill.</summary>
    void beKillByOther(uint killerId, bool head)
    {
        // An id without a character gives a null team, which matches no team, so such a death goes
        // on to the other branch, where the downer may be credited.
        if (CharacterManager.GetCharacterServer(killerId)?.CharData.TeamId == Core.CharData.TeamId) this.killerId = killerId;
        else beKillByOther_Against(killerId, head);
    }

    void beKillByOther_Against(uint killerId, bool head)
    {
        this.killerId = 0;
        if (killerId == 0 && weakCauserId == 0) return;
        var killer = CharacterManager.GetCharacterServer(killerId);
        var downer = CharacterManager.GetCharacterServer(weakCauserId);
        var toDowner = KillCreditRules.GoesToDowner(killer?.CharData.TeamId, downer?.CharData.TeamId, Core.CharData.TeamId, killer == downer);
        var credited = toDowner ? downer : killer;
        this.killerId = credited?.NetId ?? 0;
        if (credited == null) return;
        // With no character behind the last blow, as when he bleeds out, the weapon of the downing
        // is shown.
        if (killer == null) killerWeaponID = weakCauserWeaponID;

        credited.CharDataOwner.KillOther(NetId, toDowner ? weakCauserHeadBoo : head);
        _CheckAssistant(credited);
        // Downed from 80 metres and finished from 5 by the same player, he counts as a kill at 80.
        credited.CharDataOwner.UpdateEliminateDistance(credited == downer ? weakCauserDistance : MetresTo(credited));
    }

    void KillOther(uint victimId, bool head)
    {
        if (!IsEnemy(victimId)) return;
        if (Core.CharData.IsRealPlayer) RequestDataManager.ReqReportKill(NetId);
        KillNum++;
        Core.CharData.totalKillNum = KillNum;
        if (head) headKillNum++;
        else normalKillNum++;
        if (Core.SimulatedBy == null) Log.log("Target_KillNumChange,connectionToClient is null !!!");
        AnnounceCounter(head ? BattleInfoEffectType.HeadKill : BattleInfoEffectType.NormalKill, headKillNum + normalKillNum);
        EventCenter.fire(Events.SERVER_ON_PLAYER_KILL, Core.CharData.TeamId, NetId);
    }

    void DownOther(uint victimId)
    {
        if (!IsEnemy(victimId)) return;
        DownNum++;
        AnnounceCounter(BattleInfoEffectType.Down, DownNum);
    }

    void AssitsOther()
    {
        AssistNum++;
        AnnounceCounter(BattleInfoEffectType.Assist, AssistNum);
        EventCenter.fire(Events.SERVER_ON_PLAYER_ASSIST, Core.CharData.TeamId, NetId);
    }

    /// <summary>The killer's teammates who hurt this player lately get an assist.</summary>
    void _CheckAssistant(CharacterNetCore credited)
    {
        // The attackers searched are the victim's. Teammates leaves out the credited player
        // himself, so he gets no assist beside his kill.
        foreach (var mate in credited.CharDataOwner.Teammates())
        {
            if (CheckPlayerInHateDic(mate.NetId)) mate.CharDataOwner.AssitsOther();
        }
    }

    bool IsEnemy(uint netId) => CharacterManager.GetCharacterServer(netId) is { } other && other.CharData.TeamId != Core.CharData.TeamId;

    /// <summary>
    /// The cast drops the fraction: 37.9 metres become 37.
    /// </summary>
    int MetresTo(CharacterNetCore other) => (int)Vector3.Distance(Transform.Position, other.Transform.Position);

    /// <summary>
    /// Callers raise their counter first, because each watcher is given all the totals before the
    /// change is shown.
    /// </summary>
    void AnnounceCounter(BattleInfoEffectType type, int count)
    {
        Target_KillNumChange(Core.PlayedBy, type, count);
        ForeachAllWatchSelfPlayer(soul =>
        {
            CopyCountersTo(soul);
            soul.KillNumChange(type, count);
        });
    }

    void CopyCountersTo(CharacterSoul soul)
    {
        soul.killNum = KillNum;
        soul.normalKillNum = normalKillNum;
        soul.headKillNum = headKillNum;
        soul.DownNum = DownNum;
        soul.AssistNum = AssistNum;
    }

    [TargetCall]
    void OnTarget_KillNumChange(BattleInfoEffectType type, int num)
    {
        if (Core.CharData.IsRealPlayer) EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, type, num);
    }
}
