using Tavrin.App;
using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Training lets its player in at once, and has neither bots nor reconnects.</summary>
public sealed class ConnectStrategyTraining(TavrinNetworkManager manager) : ConnectStrategyBase(manager)
{
    public override void OnClientConnect(Connection connection, CheckPlayerConnectMessage message) => connection.Send(netMgr.createPlayerConnnectMsg());

    public override void OnClientDisconnect(Connection connection) => Log.log("训练场，玩家离开");

    protected override void CreatePlayer(Connection connection, CreatePlayerMessage message) => requestPlayerMsgFromServer(message, data =>
    {
        var core = SpawnCharacter(BattleTemplates.Player, data, "训练场，创建玩家网络实体");
        connection.Send(new PlayerCreateRspMessage(core != null ? ServerErrorCode.OK : ServerErrorCode.Error));
    });

    protected override ServerErrorCode Bind(Connection connection, string playerId, CharacterNetCore core)
    {
        MakePlayerObject(connection, core.Identity);
        core.CharData.Presence = EPresence.Plays;
        AnnounceLink(connection, core);
        return ServerErrorCode.OK;
    }
}
