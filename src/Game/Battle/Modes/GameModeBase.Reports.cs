using System.Collections;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle;

// What the backend is told of the whole battle: after a human's death, and at the end.
public abstract partial class GameModeBase
{
    /// <summary>Who lives at the end has outlasted whoever died in its last second.</summary>
    const int SurvivorSeconds = 10;
    const int SecondsPerDay = 86_400;

    /// <summary>The players wait no longer for a backend that does not answer.</summary>
    const double ReportSeconds = 1;

    int reportsUnderWay;

    public BattleAllData makeAllBattleData() => new()
    {
        RoundId = RoundId,
        StartTime = roundStartTimeStamp,
        EndTime = BattleClock.Now,
        BattleType = ServerHttpManager.playMode2battleType(playMode),
        Teams = fillTeamDatas(),
    };

    /// <summary>Adds the figures that only this mode counts.</summary>
    protected virtual void fillPlayerData(BattlePlayeModel record, CharacterNetCore player) { }

    protected static void repairPlayerEndTimeStamp()
    {
        var end = BattleClock.Now + SurvivorSeconds;
        foreach (var player in CharacterManager.Players())
            if (player.CharDataOwner.EndTimeStamp == 0) player.CharDataOwner.EndTimeStamp = end;
    }

    protected void reportBattleDataOnBattleEnd()
    {
        if (!checkNeedSendHttpData()) return;
        Log.log("战斗结束，上报全部战局数据");
        reportsUnderWay++;
        ServerHttpManager.Instance.SendBattleEnd(makeAllBattleData(), OnReported);
    }

    protected void reportBattleDataToLobServer()
    {
        if (battleHasEnd || !checkNeedSendHttpData()) return;
        Log.log("上报实时战局数据");
        reportsUnderWay++;
        ServerHttpManager.Instance.SendUpdateBattleData(makeAllBattleData(), OnReported);
    }

    /// <summary>Runs once the backend has all reports, since it is there that a player's client asks how he has done.</summary>
    protected void AfterReports(Action next)
    {
        if (reportsUnderWay == 0 || !IsRunning) next();
        else StartRoutine(Steps());

        IEnumerator Steps()
        {
            var latest = Time.Real + ReportSeconds;
            yield return Wait.Until(() => reportsUnderWay == 0 || Time.Real > latest);
            next();
        }
    }

    void OnReported() => reportsUnderWay--;

    List<BattleTeamModel> fillTeamDatas() =>
        [.. CharacterManager.Players().GroupBy(static player => player.CharData.TeamId, (team, members) => new BattleTeamModel { TeamId = team, Players = [.. members.Select(makePlayerData)] })];

    BattlePlayeModel makePlayerData(CharacterNetCore player)
    {
        var owner = player.CharDataOwner;
        var record = new BattlePlayeModel
        {
            PlayerId = owner.PlayerId,
            BeginTime = roundStartTimeStamp,
            EndTime = owner.EndTimeStamp,
            PickupItems = [.. ItemsToTakeHome(owner)],
        };
        fillPlayerData(record, player);
        return record;
    }

    static IEnumerable<PickupItem> ItemsToTakeHome(CharacterDataOwner owner)
    {
        foreach (var entry in owner.bagItemData)
        {
            if (entry == null) Log.log("背包内战斗物品为空");
            if (entry == null || ItemConfigUtils.GetItemType(entry.ItemID) != ItemType.UnCombat) continue;
            var days = Configs.NonCombatBag.GetValueOrDefault(entry.ItemID)?.TimeLimit ?? 0;
            yield return new PickupItem { ItemId = (uint)entry.ItemID, Number = entry.Count, TTL = days * SecondsPerDay };
        }
    }
}
