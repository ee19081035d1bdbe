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
        if (GetAIInfo(bot.NetId) is not { } info || shares.Give(client, bot) is not { } connection) return;

        Log.log("分配AI：：：", client!.NetId, bot.NetId, SparedAICount);
        TakeFromSpares(bot);
        onGranted?.Invoke(connection, bot.NetId, info.LevelID);
        EventCenter.fire(Events.AGAINST_AI_GRANT, bot.NetId);
    }

    /// <summary>Takes a bot back, also from a client that is gone. One that lives is spare again.</summary>
    public void RevokeFromClient(NetworkIdentity bot, bool isDied)
    {
        var connection = bot.Owner;
        if (!shares.Remove(bot) && connection == null) return;
        Release(bot, connection, isDied);
    }

    /// <summary>Takes back the bots whose client has left, dead or alive, or came back on another connection. True if there were any.</summary>
    public bool RevokeLost()
    {
        var lost = shares.TakeLost();
        foreach (var bot in lost) Release(bot, bot.Owner, isDied: false);
        return lost.Count > 0;
    }

    void Release(NetworkIdentity bot, Connection? connection, bool isDied)
    {
        bot.RemoveOwner();
        if (!isDied && aiInfos.ContainsKey(bot.NetId)) MakeSpare(bot);
        if (connection is { IsOpen: true }) onRevoked?.Invoke(connection, bot.NetId);
        EventCenter.fire(Events.AGAINST_AI_REVOKE, bot.NetId);
    }

    /// <summary>Shares all bots but <paramref name="numOffset"/> evenly among the players, taking from those who have too many.</summary>
    public void AutoGrant(int numOffset)
    {
        var toShare = AICount - numOffset;
        if (toShare < 1 || PlayerCount == 0) return;
        var quota = (toShare + PlayerCount - 1) / PlayerCount;
        foreach (var playerId in playerIds.Take(toShare).ToArray())
        {
            var held = AllAiWithPlayer.GetValueOrDefault(playerId)?.Count ?? 0;
            if (held > quota)
            {
                RevokeBeyond(playerId, quota);
                continue;
            }
            if (SparedAICount == 0 || NetworkServer.Objects.Find(playerId) is not { } player) return;
            GrantSpares(player, quota - held);
        }
    }

    /// <summary>Gives all spare bots to one player, drawn at random.</summary>
    public void AgainstAutoGrant()
    {
        if (PlayerCount > 0) GrantSpares(NetworkServer.Objects.Find(playerIds.RandomPick()), SparedAICount);
    }

    public void RevokeAllFromClientByClinetId(uint playerNetId) => RevokeBeyond(playerNetId, 0);

    public void RevokeAllFromClient()
    {
        foreach (var bot in aiObjects) RevokeFromClient(bot, isDied: false);
    }

    void GrantSpares(NetworkIdentity? player, int count)
    {
        for (var left = Math.Min(count, SparedAICount); left > 0; left--) GrantToClient(player, sparedAIObjects[^1]);
    }

    void RevokeBeyond(uint playerNetId, int kept)
    {
        if (!AllAiWithPlayer.TryGetValue(playerNetId, out var bots)) return;
        while (bots.Count > kept) RevokeFromClient(bots[^1], isDied: false);
    }
}
