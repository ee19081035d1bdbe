/*
 * Keeps the list of souls that watch a player and, in team matches, decides whose team each soul's
 * connection observes. RegisterWatchPlayer takes the connection from the former team and adds it
 * to this one; UnregisterWatchPlayer removes it when the soul moves on to another team. In solo
 * matches only the list and the notice to Core matter.
 */
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.Character;

public sealed partial class CharacterData
{
    public bool IsBeWatch => watchedPlayerList.Count > 0;

    /// <summary>Client: this is the player whom the local soul watches.</summary>
    public bool isBeWatchByLocal => CharacterManager.GetLocalCharacterSoul()?.curWatchNetId == NetId;

    /// <summary>Server: a soul begins to watch this player, and from now on sees his team.</summary>
    public void RegisterWatchPlayer(uint watchNetId)
    {
        // A repeated registration ends here, so the list holds a soul once and Core is told once.
        if (watchedPlayerList.Contains(watchNetId)) return;
        Log.log("注册为观战者", NetId, watchNetId);
        watchedPlayerList.Add(watchNetId);
        Core.onWatchSelfPlayerAdd(watchNetId);

        if (MatchRules.IsSolo || Core.teamModel is not { } team) return;
        if (CharacterManager.GetCharacterSoulServer(watchNetId) is not { Owner: { } connection } soul) return;
        // A soul that watches nobody yet has 0 here and counts as watching its own player.
        // curWatchNetId must still hold the former target: were it this player already, the teams
        // would match and the old team would keep the connection.
        var formerNetId = soul.curWatchNetId != 0 ? soul.curWatchNetId : soul.ownerPlayerNetId;
        if (CharacterManager.GetPlayerDataServer(formerNetId) is not { } former) return;
        if (former.TeamID == TeamId)
        {
            Log.log("再添加到teamMode中", former.TeamID, TeamId, formerNetId);
        }
        else
        {
            Log.log("从之前的队伍中移除掉", former.TeamID, TeamId, formerNetId);
            var formerVisibility = former.CharCore?.teamModel?.teamVisibility;
            formerVisibility?.RemoveObs(connection);
            formerVisibility?.RebuildObservers();
            Log.log("再添加到新的teamMode中", former.TeamID, TeamId, formerNetId);
        }
        team.AddObsForSoul(connection);
    }

    /// <summary>Server: a soul leaves this player for another.</summary>
    public void UnregisterWatchPlayer(uint watchNetId, uint netWatchNetId)
    {
        if (!watchedPlayerList.Contains(watchNetId)) return;
        Log.log("取消注册观战者", NetId, watchNetId);
        watchedPlayerList.Remove(watchNetId);

        if (MatchRules.IsSolo || Core.teamModel is not { } team) return;
        if (CharacterManager.GetCharacterSoulServer(watchNetId)?.Owner is not { } connection) return;
        var nextTeam = CharacterManager.GetCharacterServer(netWatchNetId)?.teamModel;
        // Moving between two members of one team keeps the view of it. A next player who is not
        // found gives null, which differs from a set team id, so the connection is removed.
        if (nextTeam?.TeamID != team.TeamID) team.RemoveSoulFromObs(connection);
    }

    public void ClearWatchList()
    {
        Log.log("清空观战者", NetId);
        ClearWatchPlayerList();
    }

    public void ClearWatchPlayerList() => watchedPlayerList.Clear();

    /// <summary>Those who watch him are given somebody else once he does not want it any more.</summary>
    [Command]
    void OnCmd_ChangeWatchSettings(bool canBeWatched, bool showsRank, bool showsAvatar)
    {
        (canBeWatchBattle, showRankOnWatchBattle, showAvatarWatchBattle) = (canBeWatched, showsRank, showsAvatar);
        // The flags are stored first, so code run by this call already reads the new wish.
        if (!canBeWatched) BattleHelper.GetNetManager<WatchBattleManager>()?.enterChangeWatcherOnBeWatcherDied(NetId);
    }
}
