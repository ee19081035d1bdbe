using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Net;

/// <summary>In Survival a dead player returns as a spectator's soul.</summary>
public sealed class ConnectStrategySurvival(TavrinNetworkManager manager) : ConnectStrategyMatch(manager, BattleTemplates.Player)
{
    protected override bool WantsBots => netMgr.runServerData.aiNum > 0;

    public static CharacterNetCore? onServerCreateAI(CreatePlayerMessage bot)
    {
        Log.log("服务器创建AI ---", bot.PlayerID);
        return SpawnCharacter(BattleTemplates.SurvivalBot, bot with { IsRealPlayer = false }, "服务器生成AI ---");
    }

    public override void OnClientDisconnect(Connection connection)
    {
        base.OnClientDisconnect(connection);
        if (connection.PlayerObject?.Get<CharacterSoul>() is not { } soul) return;
        soul.OnPlayerDisconnectServer();
        if (CharacterManager.GetCharacterServer(soul.ownerPlayerNetId) is { } core) LoseLine(core);
    }

    /// <summary>Who has left the warm-up comes back to it, though it may be over before his client has loaded.</summary>
    protected override void OnLoading(CharacterNetCore core)
    {
        if (core.CharData.Presence == EPresence.Left) core.CharData.Presence = EPresence.Loading;
    }

    protected override void AddBots(CreatePlayerMessage[] bots)
    {
        foreach (var bot in bots) onServerCreateAI(bot);
    }

    protected override void Link(Connection connection, CharacterNetCore core, bool isReconnect)
    {
        if (core.StateComp.CurStateType == EStateType.Died)
        {
            LinkSoul(connection, core, isReconnect);
            return;
        }
        Log.log("客户端肉体连接", core.NetId, connection.Id);
        LinkCharacter(connection, core, isReconnect);
    }

    static void LinkSoul(Connection connection, CharacterNetCore core, bool isReconnect)
    {
        Log.log("灵魂链接", core.NetId);
        if (CharacterManager.GetCharacterSoulServerByPlayerUID(core.CharData.playerUID) is { } soul)
        {
            MakePlayerObject(connection, soul.Identity);
            if (isReconnect) soul.OnPlayerReconnectServer();
            return;
        }
        Log.log("灵魂不存在，重建一个灵魂", core.NetId);
        if (BattleHelper.GetNetManager<WatchBattleManager>() is { } watching) watching.ChangePlayerToWatchBattleStateForReconnect(connection, core.NetId);
        else Log.logError("观战管理器为空,请检查");
    }
}
