/*
 * Gathers task progress in memory and posts it in batches. The static calls look up the current
 * manager and end in Count, which lets only human players through to addProcessForItemCount, where
 * equal steps merge into one record. The start event of the battle sets the report loop going; the
 * end event sends what is left and stops it. Both listeners must therefore be added before the
 * battle starts.
 */
using System.Globalization;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;

namespace Tavrin.Net;

/// <summary>Counts what the human players do for their tasks, and tells the backend every ten seconds and at the end.</summary>
public sealed class RequestDataManager : NetBehaviourSingleBase
{
    const int ReportMilliseconds = 10_000;

    /// <summary>The progress since the last report, by player id.</summary>
    readonly OrderedDictionary<string, OrderedDictionary<ETaskCondition, List<RequestItemData>>> requestData = [];

    /// <summary>
    /// While no manager is current this is null, and the static calls below then count nothing.
    /// </summary>
    static RequestDataManager? Current => BattleHelper.GetNetManager<RequestDataManager>();

    public static void ReqReportKill(uint netId) => Current?.ReportKill(netId);

    public static void ReqReportUseMotion(uint netId) => Current?.ReportUseMotion(netId);

    public static void ReqReportCollect(uint netId, int itemId, int count) => Current?.ReportCollect(netId, itemId, count);

    public static void ReqReportUseItem(uint netId, int itemId) => Current?.ReportUseItem(netId, itemId);

    public override void onServerAddListener()
    {
        EventCenter.register(Events.SERVER_START_BATTLE, onBattleStart);
        EventCenter.register(Events.SERVER_END_BATTLE, onBattleEnd);
    }

    public override void onServerRemoveListener()
    {
        EventCenter.unRegister(Events.SERVER_START_BATTLE, onBattleStart);
        EventCenter.unRegister(Events.SERVER_END_BATTLE, onBattleEnd);
    }

    /// <summary>
    /// Stops the loop for a battle that is cleared without an end event; nothing is sent here.
    /// </summary>
    public override void onServerClear() => TimerManager.instance.ClearTimer(reportRequestDataToServer);

    void ReportKill(uint netId) => Count(netId, ETaskCondition.killOther);

    void ReportUseMotion(uint netId) => Count(netId, ETaskCondition.useMotion);

    void ReportCollect(uint netId, int itemId, int count) => Count(netId, ETaskCondition.collectItem, itemId, count);

    void ReportUseItem(uint netId, int itemId)
    {
        // An item without a row in Battle_Bag has no known type, so its use isn't counted.
        if (!Configs.Battle_Bag.TryGetValue(itemId, out var row)) return;
        if ((BattleItemType)row.Type is BattleItemType.Grenade or BattleItemType.Power or BattleItemType.Drug or BattleItemType.Shrup) Count(netId, ETaskCondition.useItem, itemId);
    }

    void Count(uint netId, ETaskCondition condition, int? itemId = null, int count = 1)
    {
        // An unknown character and a bot both fail this pattern and are dropped without a log
        // line.
        if (CharacterManager.GetCharacterServer(netId)?.CharData is not { IsRealPlayer: true } player) return;
        addProcessForItemCount(player.playerUID, itemId?.ToString(CultureInfo.InvariantCulture) ?? "", condition, count);
    }

    void addProcessForItemCount(string playerUID, string extra, ETaskCondition condition, int count)
    {
        if (!requestData.TryGetValue(playerUID, out var conditions)) requestData[playerUID] = conditions = [];
        if (!conditions.TryGetValue(condition, out var records)) conditions[condition] = records = [];
        // Records differ by condition and Extra. Collecting 2 and then 3 of item 7 leaves one
        // record with Process 5, while item 8 gets its own. Kills have an empty Extra, so they
        // share one.
        if (records.Find(record => record.Extra == extra) is { } known) known.Process += count;
        else records.Add(new RequestItemData { BehaviorID = (int)condition, Process = count, Extra = extra });
    }

    void onBattleStart() => TimerManager.instance.Loop(ReportMilliseconds, reportRequestDataToServer, coverBefore: true);

    void onBattleEnd()
    {
        // Sends what was counted since the loop last ran.
        reportRequestDataToServer();
        TimerManager.instance.ClearTimer(reportRequestDataToServer);
    }

    void reportRequestDataToServer()
    {
        if (requestData.Count == 0) return;
        // This query is lazy: it reads requestData only when InfoList is filled, so the Clear must
        // stay below that.
        var players = requestData
            .Select(static player => new RequestInfoData { UID = player.Key, ReportList = [.. player.Value.Values.SelectMany(static records => records)] });
        ServerHttpManager.Instance.ReportTaskProcess(new RequestReportData { CommonJudge = [], InfoList = [.. players] });
        // Clears without waiting for the answer, so that no step is reported twice.
        requestData.Clear();
    }
}
