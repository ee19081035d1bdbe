/*
 * Repeats a loss and a return within one battle, since a first success says little about state
 * left behind by the round before. Two tests replace a player's guest with a SilentClient, whose
 * Given holds the state last received for each object by its NetId, and the third plays through
 * real guests that rejoin with the same session. xUnit builds the class anew for each test, so the
 * battle is not shared between them.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Net;

/// <summary>The second time: what is seen again, and who is there again.</summary>
public sealed class ComingBackTests
{
    const int Bandage = 40300001;

    readonly TestBattle battle = TestBattle.Survival();

    [Fact]
    public void What_comes_back_into_sight_is_given_to_the_client_anew_as_it_is_now()
    {
        var (ann, ben, victim) = (battle.AddPlayer("ann"), battle.AddPlayer("ben"), battle.AddBot("victim"));
        battle.Begin();
        var place = battle.Player.Transform.Position;
        foreach (var player in new[] { ann, ben, victim }) battle.Place(player, place);
        battle.GuestOf(ann).Disconnect();
        var client = SilentClient.Play(ann.Identity);

        // The rifle is given before the bot dies, so that the objects watched below include one
        // that belonged to a dead character.
        var inBox = battle.Give(victim, Characters.Arena.Rifle);
        victim.CharDataOwner.Suicide();
        var goods = GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(Bandage, place, Vector3.Zero, 5)!.Get<Item>()!;
        NetworkIdentity[] near = [ben.Identity, goods.Identity, inBox.Identity];
        battle.Run(seconds: 1.5);
        for (var round = 1; round <= 2; round++)
        {
            // In round 1 this confirms the starting point, and in round 2 that what came back has
            // also stayed.
            Assert.DoesNotContain(near, o => !client.Given.ContainsKey(o.NetId));
            battle.Place(ann, place + Vector3.UnitX * 1500);
            battle.Run(seconds: 2.5);
            Assert.DoesNotContain(near, o => client.Given.ContainsKey(o.NetId));
            // Changed while the client cannot see them, so that an old copy would differ from the
            // new state: the count goes from 5 to 6 and then 8, the health is set to 51 and then
            // 52.
            goods.Count += round;
            ben.CharDataOwner.SetCurrentHealth(50 + round);
            ann.Transform.Position = place;
            foreach (var o in near)
            {
                TestBattle.RunUntil(() => client.Given.ContainsKey(o.NetId), $"{o} to be seen again", seconds: 5);
                // Compared as soon as the object is back, byte for byte with what the server would
                // write for it at this moment.
                Assert.Equal(StateOf(o), client.Given[o.NetId]);
            }
        }
    }

    [Fact]
    public void A_projectile_that_flies_again_is_given_to_the_client_again()
    {
        var ann = battle.AddPlayer("ann");
        battle.Begin();
        battle.GuestOf(ann).Disconnect();
        var client = SilentClient.Play(ann.Identity);
        var flown = new List<uint>();
        for (var shot = 1; shot <= 2; shot++)
        {
            var arrow = ItemPool.Instance.Get<Arrow>(Arrow.TemplatePath)!;
            arrow.OwnerId = battle.Player.NetId;
            arrow.Init(Characters.Arena.Bow);
            arrow.Fire(battle.Player.Transform.Position + Vector3.UnitY * 2, Vector3.UnitZ);
            battle.Run(seconds: 0.1);
            Assert.Contains(arrow.NetId, client.Given.Keys);
            TestBattle.RunUntil(() => !client.Given.ContainsKey(arrow.NetId), "the arrow to be gone", seconds: 30);
            flown.Add(arrow.NetId);
        }
        // Both shots had the same NetId, so the second really was the pooled arrow again. With a
        // new id, the test would not show that a client accepts a known object twice.
        Assert.Single(flown.Distinct());
    }

    [Fact]
    public void Who_loses_his_line_twice_has_twice_all_that_he_had_and_his_old_line_commands_nobody()
    {
        var ann = battle.AddPlayer("ann");
        battle.Begin();
        var bandages = battle.Give(ann, Bandage, 5);
        var drop = WireCommand.AllOf(ann.SyncNetComp).Find(static command => command.Name == "Cmd_AbandonItem")!;
        var line = battle.GuestOf(ann);
        // Starts with five bandages and drops one in each of three rounds, so `left` is the count
        // expected after the drop: 4, 3, 2.
        for (var left = 4; left >= 2; left--)
        {
            line.SendCommand(ann.SyncNetComp, drop, [bandages.NetId, 1]);
            Assert.Equal(left, ann.CharDataOwner.BagCount(Bandage));

            var old = line;
            // The line is closed in the first round alone. In the other two the new guest takes
            // over while the character still counts as online, so both ways of losing a line are
            // covered.
            if (left == 4) old.Disconnect();
            battle.Run(seconds: 0.5);
            Assert.Equal(left == 4, ann.CharData.isOffline);
            line = new Guest(old.Session);
            Assert.Equal(ServerErrorCode.OK, line.Join("ann"));
            // Sent over the replaced line. Had the server obeyed it, the bag would hold one
            // bandage less than `left` in the next assertion.
            old.SendCommand(ann.SyncNetComp, drop, [bandages.NetId, 1]);
            Assert.Equal((line.Connection, false, EStateType.Alive, left), (ann.PlayedBy, ann.CharData.isOffline, ann.StateComp.CurStateType, ann.CharDataOwner.BagCount(Bandage)));
        }
    }

    /// <summary>
    /// Written as for a client that does not own the object, which fits here because ann owns none
    /// of the objects compared.
    /// </summary>
    static byte[] StateOf(NetworkIdentity o)
    {
        var state = new NetworkWriter();
        o.WriteAll(state, forOwner: false);
        return [.. state.Written];
    }
}
