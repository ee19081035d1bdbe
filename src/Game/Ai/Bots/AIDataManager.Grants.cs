using Tavrin.App;
using Tavrin.Network;

namespace Tavrin.Ai;

// Handing bots to players' clients, and taking them back.
public sealed partial class AIDataManager
{
    /// <summary>Lets a player's client simulate a bot. Nothing happens for a player without a connection.</summary>
    public void GrantToClient(NetworkIdentity? client, NetworkIdentity bot)
    {
        if (bot.Owner != null)
        {
            Log.log("AI已经分配到其他客户端");
            return;
        }
        if (client?.Owner is not { IsOpen: true } connection || GetAIInfo(bot.NetId) is not { } info) return;

        Log.log("分配AI：：：", client.NetId, bot.NetId, SparedAICount);
        if (!playerGrantedAI.TryGetValue(client.NetId, out var bots)) playerGrantedAI[client.NetId] = bots = [];
        bots.Add(bot);
        bot.AssignOwner(connection);
        bot.RebuildObservers();
        TakeFromSpares(bot);
        onGranted?.Invoke(connection, bot.NetId, info.LevelID);
        EventCenter.fire(Events.AGAINST_AI_GRANT, bot.NetId);
    }

    /// <summary>Takes a bot back, also from a client that is gone. One that lives is spare again.</summary>
    public void RevokeFromClient(NetworkIdentity bot, bool isDied)
    {
        var connection = bot.Owner;
        if (!TakeFromPlayer(bot) && connection == null) return;
        bot.RemoveOwner();
        if (!isDied && aiInfos.ContainsKey(bot.NetId)) MakeSpare(bot);
        if (connection is { IsOpen: true }) onRevoked?.Invoke(connection, bot.NetId);
        EventCenter.fire(Events.AGAINST_AI_REVOKE, bot.NetId);
    }

    /// <summary>Shares all bots but <paramref name="numOffset"/> evenly among the players, taking from those who have too many.</summary>
    /// <param name="callback">Gets the net id of each bot offered.</param>
    public void AutoGrant(int numOffset, Action<uint>? callback)
    {
        var toShare = AICount - numOffset;
        if (toShare < 1 || PlayerCount == 0) return;
        var quota = (toShare + PlayerCount - 1) / PlayerCount;
        foreach (var playerId in playerIds.Take(toShare).ToArray())
        {
            var held = playerGrantedAI.GetValueOrDefault(playerId)?.Count ?? 0;
            if (held > quota)
            {
                RevokeBeyond(playerId, quota);
                continue;
            }
            if (SparedAICount == 0 || NetworkServer.Objects.Find(playerId) is not { } player) return;
            GrantSpares(player, quota - held, callback);
        }
    }

    /// <summary>Gives all spare bots to one player, drawn at random.</summary>
    /// <inheritdoc cref="AutoGrant"/>
    public void AgainstAutoGrant(Action<uint>? callback)
    {
        if (PlayerCount > 0) GrantSpares(NetworkServer.Objects.Find(playerIds.RandomPick()), SparedAICount, callback);
    }

    public void RevokeAllFromClientByClinetId(uint playerNetId) => RevokeBeyond(playerNetId, 0);

    /// <summary>The player's list goes too.</summary>
    public void AgainstRevokeAllFromClientByClinetId(uint playerNetId)
    {
        RevokeAllFromClientByClinetId(playerNetId);
        playerGrantedAI.Remove(playerNetId);
    }

    public void RevokeAllFromClient()
    {
        foreach (var bot in aiObjects) RevokeFromClient(bot, isDied: false);
    }

    void GrantSpares(NetworkIdentity? player, int count, Action<uint>? callback)
    {
        for (var left = Math.Min(count, SparedAICount); left > 0; left--)
        {
            var bot = sparedAIObjects[^1];
            GrantToClient(player, bot);
            callback?.Invoke(bot.NetId);
        }
    }

    void RevokeBeyond(uint playerNetId, int kept)
    {
        if (!playerGrantedAI.TryGetValue(playerNetId, out var bots)) return;
        while (bots.Count > kept) RevokeFromClient(bots[^1], isDied: false);
    }
}
