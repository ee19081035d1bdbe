using System.Numerics;
using Tavrin.Character;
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
        Assert.Equal([0, 1, 2, 0, 1], Owners());

        battle.GuestOf(players[1]).Disconnect();
        battle.Run(0.1);
        Assert.Equal([0, 0, 0, 2, 2], Owners().Order());

        NetworkServer.Destroy(animals[0].SceneObject);
        battle.Run(0.1);
        Assert.Equal(4, BattleHelper.GetNetManager<EntityManager>()!.entities.Count);

        IEnumerable<int> Owners() => animals.Select(animal => Array.FindIndex(players, player => player.PlayedBy == animal.Owner));
    }
}
