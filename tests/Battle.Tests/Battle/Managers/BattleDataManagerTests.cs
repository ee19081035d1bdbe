/*
 * Checks the player registry of BattleDataManager from both sides, driving it through EventCenter
 * as the game does and reading the result from the registry. Each test builds its own battle, so
 * the expected lists hold just the players it added.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Managers;

public sealed class BattleDataManagerTests
{
    [Fact]
    public void The_server_holds_a_player_once_and_remembers_him_when_he_is_removed()
    {
        var battle = TestBattle.Survival();
        var (registry, other) = (battle.Manager.DataManager, battle.AddPlayer("other"));
        var trace = new EventTrace().Of(Events.SERVER_ADD_PLAYER_FINISH);

        // The refused duplicate must leave the first record alone: "other", not "impostor", is
        // what the removed players' dictionary gives at the end.
        EventCenter.fire(Events.SERVER_ADD_PLAYER, other.Identity, new CreatePlayerMessage { PlayerID = "impostor" });
        Assert.Contains("玩家数据节点重复添加", Assert.Single(GameWorld.TakeErrors()));
        Assert.Empty(trace.Lines);

        EventCenter.fire(Events.SERVER_REMOVE_PLAYER, other.NetId);
        Assert.Null(registry.GetPlayerActor(other.NetId));
        Assert.Equal("other", registry.hasDelPlayerDataDict[other.NetId].PlayerID);
    }

    [Fact]
    public void The_client_sorts_whom_it_has_by_team_and_can_follow_a_watched_player()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var registry = battle.Manager.DataManager;
        // Without a second team the answer is null, not an empty list.
        Assert.Null(registry.GetEnemyTeamPlayersByMyTeamID(TestBattle.PlayerId));
        var rival = battle.AddPlayer("rival", "theirs");
        Assert.Equal([rival], registry.GetEnemyTeamPlayersByMyTeamID(TestBattle.PlayerId));
        Assert.Equal([battle.Player], registry.GetEnemyTeamPlayersByMyTeamID("theirs"));

        EventCenter.fire(Events.CLIENT_ON_WATCHED_PLAYER_CREATE, rival.NetId);
        Assert.Same(rival, CharacterManager.GetLocalCharacter());

        // Destroying the last member keeps the team's list, now empty.
        EventCenter.fire(Events.CLIENT_DESTORY_PLAYER, rival.NetId);
        Assert.Empty(registry.GetTeamPlayers("theirs")!);
    }
}
