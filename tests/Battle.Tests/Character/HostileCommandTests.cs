/*
 * Puts a player in one state per case and sends him the commands of his components in random order
 * with hostile arguments. First another player sends them, and nothing about him may change. Then
 * he sends them himself, and limits are checked after each one: no return to his feet, no harm to
 * others, no goods from nothing, no broken numbers. Describe and CountGoods give the values from
 * before, so they are taken after the outfit and the state are set.
 */
using System.Text;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>Every command of every component of a player, over the wire, with arguments that no honest client sends.</summary>
public sealed class HostileCommandTests
{
    /// <summary>
    /// For each of the two senders. A command is sent once a round, but one that gives up only in
    /// the last.
    /// </summary>
    const int Rounds = 25;

    /// <summary>Refusals that are written to the log as errors.</summary>
    static readonly string[] refusals = ["memberId is not exist team", "要装备的不是武器", "要扔掉的装备不存在", "丢弃的物品不存在", "要装备的特殊道具不存在"];
    static readonly int[] outfit = [Rifle, SecondRifle, Revolver, Bat, 30300003, Armor, Helmet, RifleAmmo, Bandage, Smoke, 20102001, 30400001];

    readonly Arena arena = new();
    /// <summary>
    /// The seed is fixed, so that a failure can be repeated.
    /// </summary>
    readonly HostileValues hostile = new(seed: 18);

    [Theory]
    [InlineData(EStateType.Ready, ESubStateType.None), InlineData(EStateType.ParachutingState, ESubStateType.AirshipJump)]
    [InlineData(EStateType.Alive, ESubStateType.Normal), InlineData(EStateType.FallDown, ESubStateType.Weak)]
    [InlineData(EStateType.Died, ESubStateType.SurvivalDead), InlineData(EStateType.Died, ESubStateType.AgainstDead)]
    [InlineData(EStateType.Over, ESubStateType.None)]
    public void No_command_throws_or_does_more_than_it_may(EStateType main, ESubStateType sub)
    {
        var (player, bystander) = (arena.Red, arena.Red2);
        ServerConst.Settings.enableTestCommands = false;
        // Ids of real objects get the commands past a mere lookup. This test adds 3 players, 12 ×
        // 3 pieces of outfit and a sword, 40 in all.
        hostile.NetIds.AddRange([player.NetId, bystander.NetId, arena.Blue.NetId]);
        foreach (var itemId in outfit)
        {
            hostile.NetIds.AddRange([arena.Battle.Give(player, itemId).NetId, arena.Battle.Give(bystander, itemId).NetId, Lay(player, itemId).NetId]);
        }
        hostile.NetIds.Add(Lay(player, Const.EnergySwordId).NetId);
        player.StateComp.ChangeCharState(main, sub);
        var (his, others, goods) = (Describe(player), Describe(bystander), CountGoods());
        // Guards the search itself: if it found fewer commands, the rest of the test would pass
        // while trying less. The number has to be changed along with the component's commands.
        Assert.Equal(50, WireCommand.AllOf(player.SyncNetComp).Count);

        // Compared with the one description from the start, so that small changes cannot add up
        // unseen.
        SendAll(from: bystander, to: player, afterEach: _ => Assert.Equal(his, Describe(player)));

        SendAll(from: player, to: player, afterEach: command =>
        {
            // From any other state no command may bring him to Alive. A man in FallDown who stands
            // up fails here.
            var mayAct = main is EStateType.Ready or EStateType.Alive;
            Assert.True(mayAct || !player.StateComp.CheckCurState(EStateType.Alive), $"{command} put him on his feet");
            Assert.True(others == Describe(bystander), $"{command} changed another player");
            Assert.True(player.CharDataOwner.currentHealth <= 100, $"{command} healed him");
            Assert.True(player.CharDataOwner.bagItemData.All(entry => entry.Count > 0), $"{command} left an empty stack");
            // Goods may be used up, so fewer are allowed, but never more than at the start.
            Assert.True(CountGoods() <= goods, $"{command} made goods");
            Assert.True(double.IsFinite(NumbersThatOthersAreSent(player)), $"{command} passed on a number that is none");
        });
        // Lets what the commands began run on, so that errors which come later are caught below
        // too.
        arena.Battle.Run(6);
        Assert.Empty(GameWorld.TakeErrors().Where(error => !refusals.Any(error.Contains)).Distinct());
    }

    /// <summary>All that the server sends of him, to himself and to others, and what it keeps for itself.</summary>
    static string Describe(CharacterNetCore player)
    {
        var text = new StringBuilder();
        foreach (var component in player.SceneObject.GetAllInChildren<NetworkComponent>(hidden: true))
        {
            var writer = new NetworkWriter();
            // Written as bytes and compared as hex, so that a change in any field that is sent
            // shows without being named here.
            component.WriteState(writer, full: true);
            text.AppendLine($"{component.GetType().Name} {Convert.ToHexString(writer.Written)}");
        }
        // An item that is no longer found adds an empty entry instead of throwing.
        return text.AppendJoin(' ', NumbersThatOthersAreSent(player), player.CharDataOwner.IsOnSprint, player.CharDataOwner.IsAim, player.CharDataOwner.OnBarrier)
            .AppendJoin(' ', player.CharData.eqpItemData.Values.Select(static record => Item.Find<Item>(record.NetID)?.ownerId)).ToString();
    }

    /// <summary>Their sum, which is no number if one of them is none.</summary>
    static double NumbersThatOthersAreSent(CharacterNetCore player) =>
        (double)player.Transform.Position.Length() + player.Get<NetworkIK>()!.Aim.Position.Length() + player.Actor.cameraLocalPosition.Length()
        + (player.teamModel!.MarkPosData.GetValueOrDefault(player.NetId)?.MarkPos.Length() ?? 0);

    /// <summary>The bandages in his bag and on the ground.</summary>
    int CountGoods() => CountGoodsInBag() + NetworkServer.Objects.Select(o => o.Get<Item>())
        .Where(item => item is { ItemId: Bandage } && item.CheckCanCollect() && item.Transform.Position.Y > Center.Y - 5).Sum(item => item!.Count);

    /// <summary>A dead man's bag still lists what lies in his box.</summary>
    int CountGoodsInBag() => arena.Red.CharDataOwner.bagItemData
        .Where(entry => entry.ItemID == Bandage && Item.Find<Item>(entry.NetID)?.CheckCanCollect() != true).Sum(entry => entry.Count);

    void SendAll(CharacterNetCore from, CharacterNetCore to, Action<string> afterEach)
    {
        var guest = arena.Battle.GuestOf(from);
        var components = to.SceneObject.GetAll<NetworkComponent>();
        var commands = components.SelectMany(component => WireCommand.AllOf(component).Select(command => (component, command))).ToArray();
        for (var round = 1; round <= Rounds; round++)
        {
            // Shuffled again each round, so that commands meet the states that different others
            // have left behind.
            hostile.Random.Shuffle(commands);
            foreach (var (component, command) in commands)
            {
                // Giving up works in any state, and would leave only the dead to be tested.
                if (command.GivesUp && round < Rounds) continue;
                // New arguments for each sending, made for the player addressed and not for the
                // sender.
                guest.SendCommand(component, command, hostile.ArgumentsOf(command, to));
                afterEach(command.Name);
            }
        }
        // A closed connection would mean that the later commands had tested nothing.
        Assert.True(guest.Connection.IsOpen);
    }
}
