/*
 * Checks which client owns each animal as players join, reconnect, die and leave. Animals are
 * spawned beside the host's player, and a short run follows before owners are read, since they are
 * assigned while the battle runs. Ownership is compared by connection, because a player's
 * character and his connection can part ways.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.Battle.Tests.Characters;

public sealed class EntityTests
{
    [Fact]
    public void Each_entity_goes_to_the_client_with_the_fewest_and_outlives_him()
    {
        var battle = TestBattle.Survival();
        var players = new[] { battle.Player, battle.AddPlayer("b"), battle.AddPlayer("c") };
        var animals = Enumerable.Range(0, 5).Select(_ => EntityManager.SpawnAnimal(1, battle.Player.Transform.Position + Vector3.UnitZ * 5)!).ToList();
        battle.Run(0.1);
        // The fewest animals decide, and on a tie the earlier player: 0, 1, 2, then 0 and 1 again.
        Assert.Equal([0, 1, 2, 0, 1], Owners());

        battle.GuestOf(players[1]).Disconnect();
        battle.Run(0.1);
        // The counts were 2, 2 and 1. The two orphans go one to each remaining player, making 3
        // and 2. Sorting leaves open which animal went where.
        Assert.Equal([0, 0, 0, 2, 2], Owners().Order());

        NetworkServer.Destroy(animals[0].SceneObject);
        battle.Run(0.1);
        Assert.Equal(4, BattleHelper.GetNetManager<EntityManager>()!.entities.Count);

        IEnumerable<int> Owners() => animals.Select(animal => Array.FindIndex(players, player => player.PlayedBy == animal.Owner));
    }

    [Fact]
    public void The_animal_of_who_comes_back_while_his_old_line_is_still_open_is_not_left_on_that_line()
    {
        var battle = TestBattle.Survival();
        var ann = battle.AddPlayer("ann");
        battle.Begin();
        var animals = Enumerable.Range(0, 2).Select(_ => EntityManager.SpawnAnimal(1, battle.Player.Transform.Position + Vector3.UnitZ * 5)!).ToList();
        battle.Run(0.1);
        var hers = animals.Single(animal => animal.Owner == ann.PlayedBy);

        // The same session joins again without a disconnect, so both lines are open for a moment.
        var again = new Guest("session of ann");
        Assert.Equal(ServerErrorCode.OK, again.Join("ann"));
        battle.Run(0.1);
        Assert.Equal((again.Connection, again.Connection), (ann.PlayedBy, hers.Owner));
    }

    [Fact]
    public void After_a_humans_death_and_after_he_has_left_watching_every_animal_has_a_client()
    {
        var battle = TestBattle.Survival();
        var (ann, bob) = (battle.AddPlayer("ann"), battle.AddPlayer("bob"));
        battle.Begin();
        // Connections are kept from the start, since after her death hers no longer plays ann.
        var (hers, his, host) = (battle.GuestOf(ann).Connection, battle.GuestOf(bob).Connection, battle.Player.PlayedBy!);
        var animals = Spawn(3);
        Assert.Equal([1, 1, 1], Held());

        ann.CharDataOwner.Suicide();
        TestBattle.RunUntil(() => hers.PlayerObject != ann.Identity, "her to watch", seconds: 20);
        animals.AddRange(Spawn(2));
        // While watching she keeps her animal but gets no new ones, so both go to the living.
        Assert.Equal([2, 1, 2], Held());

        battle.GuestOf(ann).Disconnect();
        battle.Run(0.1);
        Assert.Equal([3, 0, 2], Held());

        IEnumerable<int> Held() => new[] { host, hers, his }.Select(client => animals.Count(animal => animal.Owner == client));

        List<Animal> Spawn(int count)
        {
            var born = Enumerable.Range(0, count).Select(_ => EntityManager.SpawnAnimal(1, battle.Player.Transform.Position + Vector3.UnitZ * 5)!).ToList();
            battle.Run(0.1);
            return born;
        }
    }
}
