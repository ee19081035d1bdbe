using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Home;

// Which hint stands: the most important of those that are asked for, and only while he can follow it.
public sealed partial class GuidanceManager
{
    const int LookFrames = 10;

    /// <summary>What is asked for and has not come yet, with the thing that it points at.</summary>
    readonly Dictionary<GuideType, uint> wishes = [];

    bool hasFired;

    bool HelpsMate => target.Core.StateComp.CheckCurSubState(ESubStateType.Rescue);

    void Look()
    {
        if (Current is { } standing && !CanFollow(standing.GuideType, standing.CaseNetId)) standing.OnFail();
        ShowMostImportant();
    }

    void ShowMostImportant()
    {
        GuideType? best = null;
        foreach (var (type, netId) in wishes)
        {
            if ((best == null || GuidanceUtils.Rank(type) < GuidanceUtils.Rank(best.Value)) && !m_GuidanceDic[type].isCompleted && CanFollow(type, netId)) best = type;
        }
        if (best is not { } next) return;
        if (Current is { } standing)
        {
            if (!GuidanceUtils.GivesWay(standing.GuideType, next) && CanFollow(standing.GuideType, standing.CaseNetId)) return;
            standing.OnFail();
        }
        wishes.Remove(next, out var thing);
        m_GuidanceDic[next].OnEnter(thing);
        m_GuideView.SetData(m_GuidanceDic[next]);
    }

    bool CanFollow(GuideType type, uint netId)
    {
        var state = target.Core.StateComp;
        return type switch
        {
            GuideType.Move or GuideType.Rotate => state.CheckCurState(EStateType.Ready) || state.CheckCurState(EStateType.Alive),
            GuideType.Parachuting => state.CheckCurState(EStateType.ParachutingState) && target.Get<ParachutingTeamInteraction>() is not { IsFollowing: true },
            GuideType.ParachutingOp or GuideType.AirshipAllow => state.CheckCurState(EStateType.ParachutingState),
            // A swimmer can only read.
            _ => state.CheckCurState(EStateType.Alive) && (!target.PoseState.BindsHands() || GuidanceUtils.IsTimerWaitType(type)) && HoldsOnGround(type, netId),
        };
    }

    bool HoldsOnGround(GuideType type, uint netId) => type switch
    {
        GuideType.Explore => !target.Core.CharData.HasGun,
        GuideType.Fire => ActiveWeapon is { } weapon && GuidanceUtils.GetWeaponGuideType(weapon.ConfigId) == type,
        GuideType.EnergyCharge => ActiveWeapon?.ConfigId == App.Const.EnergySwordId,
        GuideType.ChangeWeapon => target.m_WeaponsManger?.mainWeaponCount == 2,
        // It makes him faster, where nobody is near and he has learnt to use it.
        GuideType.GetOffWeapon => hasFired && !MatchRules.IsTeamBattle && ActiveWeapon?.weaponPos == WeaponPos.Main && GameModeSurvival.IsQuiet(),
        GuideType.UseItem => target.Core.CharDataOwner.NeedsMedicine,
        GuideType.Rescue => !HelpsMate && BattleHelper.GetNetWorkIdentity(netId)?.Get<CharacterNetCore>()?.StateComp.CheckCurState(EStateType.FallDown) == true,
        GuideType.RescueOp => target.RescueUId != 0 && !HelpsMate,
        GuideType.PickupBox => BagModel.Instance.CheckBoxShow(),
        GuideType.KilledBox or GuideType.OilDrum or GuideType.BananaTree => BattleHelper.GetNetWorkIdentity(netId) is { } thing && GuidanceResMgr.IsNear(GuidanceResMgr.GetEntityType(type), target, thing),
        _ => true,
    };
}
