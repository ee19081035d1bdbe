using Tavrin.App;
using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Net;

// Making a player's character, from what the backend knows of him.
public abstract partial class ConnectStrategyBase
{
    /// <summary>The sessions of the players whose data is under way, by player id.</summary>
    readonly Dictionary<string, string> creating = [];

    public void OnCreatePlayer(Connection connection, CreatePlayerMessage message)
    {
        if (PassOf(connection) is not { } pass || !pass.TryClaim(message))
        {
            connection.Send(new PlayerCreateRspMessage(ServerErrorCode.NoPlayerIdentity));
        }
        else if (SessionOf(message.PlayerID!) is { } session)
        {
            // He returns: nothing is made again.
            var isHis = pass.Owns(session);
            if (isHis && CharacterManager.GetCharacterDataServerByPlayerUID(message.PlayerID) is { CharCore: var core }) OnLoading(core);
            connection.Send(new PlayerCreateRspMessage(isHis ? ServerErrorCode.OK : ServerErrorCode.NoPlayerIdentity));
        }
        else
        {
            CreatePlayer(connection, OnlyClientFields(message));
        }
    }

    /// <summary>For a player who is who he says, and has no character yet. It answers the connection.</summary>
    protected abstract void CreatePlayer(Connection connection, CreatePlayerMessage message);

    /// <summary>There is his character, and his client loads the maps.</summary>
    protected virtual void OnLoading(CharacterNetCore core) { }

    /// <summary>Calls back also when the backend fails, but not when the battle is over by then.</summary>
    protected void requestPlayerMsgFromServer(CreatePlayerMessage message, CallBack<CreatePlayerMessage> callback)
    {
        var playerId = message.PlayerID!;
        creating[playerId] = message.PlayerSessionID ?? "";
        ServerHttpManager.Instance.RequestBattleDataModel(message, data =>
        {
            creating.Remove(playerId);
            if (!IsOver) callback(data);
        });
    }

    /// <summary>The session under which a player was made, or is being made; null for a stranger.</summary>
    string? SessionOf(string playerId) =>
        CharacterManager.GetCharacterDataServerByPlayerUID(playerId) is { } player ? player.PlayerSessionId ?? "" : creating.GetValueOrDefault(playerId);

    /// <summary>Skills, cards, level and looks are the backend's to say. Where it is silent, the character is a plain one.</summary>
    static CreatePlayerMessage OnlyClientFields(in CreatePlayerMessage message) => new()
    {
        IsRealPlayer = true,
        PlayerID = message.PlayerID,
        PlayerSessionID = message.PlayerSessionID,
        RoundId = message.RoundId,
        TeamId = message.TeamId,
        joinTime = message.joinTime,
        canBeWatchBattle = message.canBeWatchBattle,
        showRankOnWatchBattle = message.showRankOnWatchBattle,
        showAvatarWatchBattle = message.showAvatarWatchBattle,
        isOnBattle = message.isOnBattle,
    };
}
