/*
 * Plants a witness component in the player prefab, lets it and two player events write into one
 * shared list, then spawns and destroys a player and compares the order.
 */
using Tavrin.App;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Characters;

public sealed class HubTests
{
    [Fact]
    public void On_a_host_a_component_gets_each_hook_once_between_the_hubs_two_announcements()
    {
        var battle = TestBattle.Survival();
        var template = BattleHelper.LoadResourcesPrefab(BattleTemplates.Player)!;
        var inTemplate = template.Add<HookWitness>();
        var heard = HookWitness.Heard = [];
        EventCenter.register(Events.CLIENT_CREATE_PLAYER, (_, _, _) => heard.Add("created"));
        EventCenter.register(Events.CLIENT_DESTORY_PLAYER, _ => heard.Add("destroyed"));
        var player = battle.AddPlayer("other");
        // The witness leaves the template once the player is spawned, so it isn't handed on to
        // players made later.
        inTemplate.DestroyNow();

        NetworkServer.Destroy(player.SceneObject);
        GameWorld.RunFrames(2);
        Assert.Equal(["server init", "common init", "created", "client dress-up", "client stop", "destroyed", "common clear"], heard);
    }
}
