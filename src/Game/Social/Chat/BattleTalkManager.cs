/*
 * Takes a team's chat lines and quick marks from the sending client over the server to the
 * players. CLIENT_SEND_TEAM_MSG and Quick_Mark both lead to _SendTeamMsg, which sends the record
 * as bytes through the local soul or player. On the server SERVER_RECEIVE_TEAM_MSG leads to
 * _ReceiveTeamMsgServer, which compares the sender and relays the bytes unchanged. Each client
 * decodes them in OnTargetRpcReveiceMsg and fires its own events. Records for sending come from a
 * static pool that all instances share.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Social;

/// <summary>Carries chat lines and quick marks between the players of a team. The server passes them on, and keeps nothing.</summary>
public sealed partial class BattleTalkManager : NetBehaviourSingleBase
{
    /// <summary>
    /// The least number after initialisation and not a limit: recycled records can make the pool
    /// larger.
    /// </summary>
    const int SpareRecords = 15;

    static readonly Queue<BattleTalkInfo> pool = [];

    static BattleTalkManager() => Statics.OnReset(pool.Clear);

    /// <summary>A record to send. It comes back if <see cref="Events.CLIENT_SEND_TEAM_MSG"/> says so.</summary>
    public static BattleTalkInfo GetBattleTalkInfoFromPool() => pool.TryDequeue(out var spare) ? spare : new();

    /// <summary>
    /// The caller must let go of the record, since the next taker gets the same object.
    /// </summary>
    public static void _RecycleBattleTalkInfoToPool(BattleTalkInfo record)
    {
        record.Reset();
        pool.Enqueue(record);
    }

    /// <summary>
    /// Tops the pool up instead of filling it anew: with 10 spare records it adds 5, with 20 none.
    /// </summary>
    public override void onCommonInit()
    {
        base.onCommonInit();
        while (pool.Count < SpareRecords) pool.Enqueue(new());
    }

    public override void onServerAddListener() => EventCenter.register(Events.SERVER_RECEIVE_TEAM_MSG, _ReceiveTeamMsgServer);

    public override void onServerRemoveListener() => EventCenter.unRegister(Events.SERVER_RECEIVE_TEAM_MSG, _ReceiveTeamMsgServer);

    public override void onClientAddListener()
    {
        EventCenter.register(Events.CLIENT_SEND_TEAM_MSG, _SendTeamMsg);
        EventCenter.register(Events.Quick_Mark, _ReceiveQuickMarkMsg);
    }

    public override void onClientRemoveListener()
    {
        EventCenter.unRegister(Events.CLIENT_SEND_TEAM_MSG, _SendTeamMsg);
        EventCenter.unRegister(Events.Quick_Mark, _ReceiveQuickMarkMsg);
    }

    /// <summary>
    /// A local soul takes precedence over the player. With neither, nothing is sent, but the record
    /// is still recycled if asked.
    /// </summary>
    static void _SendTeamMsg(BattleTalkInfo record, bool recycle)
    {
        if (CharacterManager.GetLocalCharacterSoul() is { } soul) soul.Cmd_ReceiveTeamMsgServer(_SerializeItem(record));
        else if (CharacterManager.GetLocalCharacter() is { IsLocalPlayer: true } player)
            player.SyncNetComp.Cmd_ReceiveTeamMsgServer(player.CharData.TeamId, _SerializeItem(record));
        // Has to be logged before recycling, because Reset sets the type to None.
        Log.log($"发送聊天类型：{record.m_Type}");
        if (recycle) _RecycleBattleTalkInfoToPool(record);
    }

    static void _ReceiveQuickMarkMsg(uint netId, int id, Vector3 position, bool isItem)
    {
        var record = GetBattleTalkInfoFromPool();
        record.m_PlayerNetId = netId;
        record.Position = position;
        if (isItem)
        {
            // The id means an item or a row of QuickTag, and the field it is stored in carries
            // that difference to the receiver.
            record.m_ItemId = id;
            record.m_Type = TalkInfoType.TeamMark;
        }
        else record.m_MarkId = id;
        // An id without a row is still sent, with its m_MarkId but no type or content set here.
        if (!isItem && Configs.QuickTag.TryGetValue(id, out var row))
        {
            record.m_Type = row.LeavesMark() ? TalkInfoType.TeamMark : TalkInfoType.TeamNormal;
            record.m_Content = row.Line();
        }
        Log.log($"快捷标记：接收标记，{DescribeMark(record)}");
        _SendTeamMsg(record, recycle: true);
    }

    /// <summary>The team is the sender's own, whichever he names.</summary>
    void _ReceiveTeamMsgServer(string teamId, byte[] bytes, CharacterNetCore sender)
    {
        // Drops a record that names another player as its sender. Unreadable bytes end here too,
        // since null never equals a NetId.
        if (_DeserializeItem(bytes)?.m_PlayerNetId != sender.NetId) return;
        var teams = BattleHelper.GetNetManager<TeamManager>();
        // Three cases: a team that is found gets the bytes member by member; if there is a
        // TeamManager but no such team, only the sender gets them; without a TeamManager he gets
        // them only in training, and otherwise they are dropped.
        if (teams?.GetTeamModel(sender.CharData.TeamId) is { } team)
        {
            foreach (var member in team.TeamMemberCharacterNetCore.Keys) Relay(bytes, member);
        }
        else if (teams != null || BattleHelper.GetNetManager<BattleManager>()?.StateManager.CurrState == eGameState.GameStateTraining) Relay(bytes, sender.NetId);
    }

    void Relay(byte[] bytes, uint member) => TargetRpcReveiceMsg(CharacterManager.ClientOf(member), bytes);

    [TargetCall]
    void OnTargetRpcReveiceMsg(byte[]? bytes)
    {
        if (bytes == null || _DeserializeItem(bytes) is not { } record) return;
        // Comes before the event, so that its listeners get the record as Translate leaves it.
        QuickTags.Translate(record);
        EventCenter.fire(Events.CLIENT_RECEIVE_TEAM_MSG, record);
        Log.log($"接收聊天类型：{record.m_Type}");
        if (record.m_Type != TalkInfoType.TeamMark)
            Log.log($"战斗聊天：接收聊天信息，netId = {record.m_PlayerNetId}, 内容 = {record.m_Content}, 类型 = {record.m_Type} ");
        else if (record.m_PlayerNetId == CharacterManager.GetOwnNetId())
            Log.log($"快捷标记：是自己所发，不进行转发，{DescribeMark(record)}");
        else
        {
            // Undoes the choice made in _ReceiveQuickMarkMsg: m_ItemId 7 is fired as id 7 with
            // true, m_MarkId 7 as id 7 with false. An item therefore needs an id other than 0.
            var isItem = record.m_ItemId != 0;
            EventCenter.fire(Events.Transfer_Quick_Mark, record.m_PlayerNetId, isItem ? record.m_ItemId : record.m_MarkId, record.Position, isItem);
            Log.log($"快捷标记：广播标记，{DescribeMark(record)}");
        }
    }

    /// <summary>For the log.</summary>
    public static string DescribeMark(BattleTalkInfo mark) =>
        $"netId = {mark.m_PlayerNetId}, itemId = {mark.m_ItemId}, markId = {mark.m_MarkId}, 位置信息 = {mark.Position}, 内容 = {mark.m_Content}, 类型 = {mark.m_Type} ";
}
