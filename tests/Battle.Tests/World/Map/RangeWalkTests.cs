/*
 * Walks the player over the training map with the forward key held down and checks by his position
 * and pose how far he gets.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests.World;

/// <summary>The player walks north on the shooting range, by his key.</summary>
public sealed class RangeWalkTests
{
    readonly TestBattle battle = TestBattle.Training();

    Vector3 Feet => battle.Player.Transform.Position;

    [Fact]
    public void He_wades_into_the_pool_swims_across_and_walks_out()
    {
        WalkFrom(new Vector3(171, 0.1f, 15));
        TestBattle.RunUntil(() => battle.Player.Actor.PoseState == eActorState.Swimming, "him to swim", seconds: 15);
        // The wait for swimming comes first, since reaching the far side alone would not show that
        // he swam.
        TestBattle.RunUntil(() => Feet.Z > 53, "the far bank", seconds: 30);
        Assert.Equal(eActorState.Stand, battle.Player.Actor.PoseState);
    }

    [Fact]
    public void He_passes_through_the_house()
    {
        WalkFrom(new Vector3(43.5f, 0.1f, 30));
        TestBattle.RunUntil(() => Feet.Z > 50, "him to come out at the back", seconds: 15);
    }

    [Fact]
    public void He_cannot_jump_over_the_fence()
    {
        WalkFrom(new Vector3(100, 11, 196));
        battle.Run(seconds: 3);
        // The lower bound shows that he did move on from 196, the upper one that he is held back
        // though the key stays down.
        Assert.InRange(Feet.Z, 197, 198);
    }

    void WalkFrom(Vector3 place)
    {
        battle.Place(battle.Player, place);
        Input.FeedKey(EKey.W, isDown: true);
    }
}
