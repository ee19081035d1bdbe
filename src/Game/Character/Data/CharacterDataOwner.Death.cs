using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.Character;

// What the modes make of a player without health.
public sealed partial class CharacterDataOwner
{
    /// <summary>Somebody of his team is on his feet, and his client is there to help.</summary>
    bool HaveAliveTeammate => Teammates().Exists(static mate =>
        mate.StateComp.CurStateType is not (EStateType.FallDown or EStateType.Died or EStateType.Over) && !(mate.CharData is { IsRealPlayer: true, isOffline: true }));

    /// <summary>Survival and training: he goes down if he can be rescued, else he dies.</summary>
    public void SurvivalHP0(BattleDamageType type, DamagePart part, uint causerId)
    {
        var head = part == DamagePart.Head;
        if (type != BattleDamageType.SelfDamage && !DieDirectly())
        {
            beWeakByOther(causerId, head);
            Fall(HitOutcome.Downed, type, causerId, head);
            Core.SyncNetComp.Weak();
            return;
        }
        EndTimeStamp = BattleClock.Now;
        Log.log("玩家死亡", PlayerId, NetId, EndTimeStamp);
        beKillByOther(causerId, head);
        Fall(HitOutcome.Killed, type, causerId, head);
        if (BattleHelper.GetNetManager<PoisonCircle>() is { } circle) EscapePoisonNum = circle.LevelIndex;
        Core.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        KillWeakTeammate();
    }

    /// <summary>A battle of two teams knows no downing.</summary>
    public void AgainstHP0(BattleDamageType type, DamagePart part, uint causerId)
    {
        var head = part == DamagePart.Head;
        beKillByOther_Against(causerId, head);
        Fall(HitOutcome.Killed, type, causerId, head);
        Core.StateComp.ChangeCharState(EStateType.Died, ESubStateType.AgainstDead);
    }

    /// <summary>Nobody could rescue him, so he would die without going down. In training everybody goes down.</summary>
    bool DieDirectly()
    {
        if (MatchRules.IsTraining) return false;
        return !Core.CharData.IsRealPlayer
            || Core.StateComp.CheckCurState(EStateType.FallDown)
            || MatchRules.IsSolo
            || !HaveAliveTeammate
            || Core.Actor.Server_PoseState == eActorState.Swimming;
    }

    /// <summary>With nobody left who could help them, the downed of his team die too.</summary>
    void KillWeakTeammate()
    {
        if (HaveAliveTeammate) return;
        foreach (var mate in Teammates())
            if (mate.StateComp.CheckCurState(EStateType.FallDown)) mate.CharDataOwner.Suicide();
    }

    /// <summary>A list of its own, since a death can change the team.</summary>
    List<CharacterNetCore> Teammates() =>
        CharacterManager.GetTeamServer(Core.CharData.TeamId) is { } team
            ? [.. team.TeamMemberCharacterNetCore.Values.Where(member => member.IsAlive() && member != Core)]
            : [];
}
