using System.Numerics;
using System.Text.Json;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Skills;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>Every command of every component of a player, over the wire, with arguments that no honest client sends.</summary>
public sealed class HostileCommandTests
{
    const int Rounds = 25;

    /// <summary>Refusals that are written to the log as errors.</summary>
    static readonly string[] refusals = ["memberId is not exist team", "要装备的不是武器", "要扔掉的装备不存在", "丢弃的物品不存在", "要装备的特殊道具不存在"];
    static readonly int[] outfit = [Rifle, SecondRifle, Revolver, Bat, 30300003, Armor, Helmet, RifleAmmo, Bandage, Smoke, 20102001, 30400001];
    static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    readonly Arena arena = new();
    readonly Random random = new(18);
    readonly List<uint> netIds = [0, uint.MaxValue, 50000034, 50001003];

    [Theory]
    [InlineData(EStateType.Ready, ESubStateType.None), InlineData(EStateType.ParachutingState, ESubStateType.AirshipJump)]
    [InlineData(EStateType.Alive, ESubStateType.Normal), InlineData(EStateType.FallDown, ESubStateType.Weak)]
    [InlineData(EStateType.Died, ESubStateType.SurvivalDead), InlineData(EStateType.Died, ESubStateType.AgainstDead)]
    [InlineData(EStateType.Over, ESubStateType.None)]
    public void No_command_throws_or_does_more_than_it_may(EStateType main, ESubStateType sub)
    {
        var (player, bystander) = (arena.Red, arena.Red2);
        ServerConst.enableTestCommands = false;
        netIds.AddRange([player.NetId, bystander.NetId, arena.Blue.NetId]);
        foreach (var itemId in outfit)
        {
            netIds.AddRange([arena.Battle.Give(player, itemId).NetId, arena.Battle.Give(bystander, itemId).NetId, Lay(player, itemId).NetId]);
        }
        netIds.Add(Lay(player, Const.EnergySwordId).NetId);
        player.StateComp.ChangeCharState(main, sub);
        var (his, others, goods) = (Describe(player), Describe(bystander), CountGoods());
        Assert.Equal(50, WireCommand.AllOf(player.SyncNetComp).Count);

        SendAll(from: bystander, to: player, afterEach: _ => Assert.Equal(his, Describe(player)));

        SendAll(from: player, to: player, afterEach: command =>
        {
            var mayAct = main is EStateType.Ready or EStateType.Alive;
            Assert.True(mayAct || !player.StateComp.CheckCurState(EStateType.Alive), $"{command} put him on his feet");
            Assert.True(others == Describe(bystander), $"{command} changed another player");
            Assert.True(player.CharDataOwner.currentHealth <= 100, $"{command} healed him");
            Assert.True(player.CharDataOwner.bagItemData.All(entry => entry.Count > 0), $"{command} left an empty stack");
            Assert.True(CountGoods() <= goods, $"{command} made goods");
            Assert.True(double.IsFinite(NumbersThatOthersAreSent(player)), $"{command} passed on a number that is none");
        });
        arena.Battle.Run(6);
        Assert.Empty(GameWorld.TakeErrors().Where(error => !refusals.Any(error.Contains)).Distinct());
    }

    static string Describe(CharacterNetCore player) => JsonSerializer.Serialize(
        new object[]
        {
            player.StateComp.curStateData, player.CharDataOwner.bagItemData.ToArray(), player.CharData.eqpItemData.Values.ToArray<object>(),
            player.CharData.avatartProjectDic.Values, player.CharData.curUseIndex, player.CharDataOwner.currentHealth, player.CharDataOwner.IsOnSprint,
            player.CharDataOwner.IsAim, player.CharDataOwner.OnBarrier, player.CharData.IsInRoomBoo, NumbersThatOthersAreSent(player),
            player.CharData.eqpItemData.Values.Select(record => Item.Find<Item>(record.NetID)?.ownerId),
        },
        withFields);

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
            random.Shuffle(commands);
            foreach (var (component, command) in commands)
            {
                // Giving up works in any state, and would leave only the dead to be tested.
                if (command.Name is "Cmd_Die" or "Cmd_ActiveDied" && round < Rounds) continue;
                guest.SendCommand(component, command, [.. command.Parameters.Select(type => Hostile(type, to))]);
                afterEach(command.Name);
            }
        }
        Assert.True(guest.Connection.IsOpen);
    }

    object? Hostile(Type type, CharacterNetCore player)
    {
        if (type.IsEnum) return Enum.ToObject(type, random.Next(4) == 0 ? Pick(-1, 255, int.MaxValue) : Pick([.. Enum.GetValues(type).Cast<object>().Select(Convert.ToInt32)]));
        if (type == typeof(bool)) return Pick(true, false);
        if (type == typeof(uint)) return random.Next(5) == 0 ? player.NetId : Pick([.. netIds]);
        if (type == typeof(int)) return Pick(int.MinValue, -1, 0, 1, 2, 3, 4, int.MaxValue, Rifle, Bat, Const.RiotId, Bandage, Configs.Expression_Action.Keys.First());
        if (type == typeof(float)) return Number();
        if (type == typeof(Vector3)) return Pick(player.Transform.Position + Vector3.UnitY, -Vector3.UnitZ, Vector3.Zero, new(Number(), Number(), Number()));
        if (type == typeof(Quaternion)) return new Quaternion(Number(), Number(), Number(), Number());
        if (type == typeof(Vector2)) return new Vector2(Number(), Number());
        if (type == typeof(IkPayload)) return new IkPayload(new(Number(), Number(), Number()), Number());
        if (type == typeof(SkillConjureAimData)) return new SkillConjureAimData(Pick(-1, 0, 1), new(Number()), new(Number()), Number());
        if (type == typeof(byte)) return Pick<byte>(0, 1, 255);
        if (type == typeof(int[])) return Pick<int[]?>(null, [], [Bandage], [int.MinValue], [RifleAmmo, -1]);
        if (type == typeof(uint[])) return Pick<uint[]?>(null, [], [.. netIds]);
        if (type == typeof(string)) return Pick(null, "", "blues", player.CharData.TeamId, "Assets/GameAssets/Effect/Prefabs/../x", BATTLE_EFFECT.SMOKE_BANANA_VFX);
        // A parameter or a layer's weight of an animation. What cannot be read at all closes the connection.
        return Pick<byte[]?>(null, [], [Pick<byte>(0, 2), Pick<byte>(0, 1, 11, 255), .. BitConverter.GetBytes(Number())]);
    }

    float Number() => Pick(float.NaN, float.PositiveInfinity, float.MinValue, float.Epsilon, 0, -1, 1, 100);

    T Pick<T>(params T[] values) => values[random.Next(values.Length)];
}
