using System.Numerics;
using System.Reflection;
using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

// Who else is in the battle, and what a test does with them.
public sealed partial class TestBattle
{
    readonly Dictionary<CharacterNetCore, Guest> guests = [];

    /// <summary>Another human, who joins by the real messages and owns his character.</summary>
    /// <param name="team">Without one he is alone. <see cref="PlayerId"/> is that of the host's player.</param>
    public CharacterNetCore AddPlayer(string id, string? team = null)
    {
        var guest = new Guest(session: $"session of {id}");
        Assert.Equal(ServerErrorCode.OK, guest.Join(id, team));
        var player = guest.Connection.PlayerObject!.Get<CharacterNetCore>()!;
        guests[player] = guest;
        GameWorld.RunFrames(5);
        return player;
    }

    /// <summary>A dummy: the bots' manager neither hides it nor lets it think.</summary>
    public CharacterNetCore AddBot(string id, string? team = null)
    {
        var data = new CreatePlayerMessage { TeamId = team ?? id };
        ServerHttpManager.CharacterData2CreateMsg(TestBackend.PlainPlayer(id), ref data);
        var bot = ConnectStrategySurvival.onServerCreateAI(data)!;
        (BattleHelper.GetNetManager<AIManager>() as SurvivalAIManager)?.DataManager.RemoveAI(bot.NetId);
        GameWorld.RunFrames(5);
        return bot;
    }

    public Guest GuestOf(CharacterNetCore player) => guests[player];

    public void Place(CharacterNetCore player, Vector3 position, float yaw = 0)
    {
        player.Transform.Position = position;
        player.Transform.Rotation = Maths.Euler(new Vector3(0, yaw, 0));
        GameWorld.RunFrames(1);
    }

    /// <summary>Drops an item at his feet, and lets him pick it up.</summary>
    /// <param name="count">0 for what its table says.</param>
    public Item Give(CharacterNetCore player, int itemId, uint count = 0)
    {
        var goods = GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(itemId, player.Transform.Position, Vector3.Zero, count)!;
        Command(player.SyncNetComp, "Cmd_PickupItem", goods.Get<NetworkIdentity>()!.NetId);
        GameWorld.RunFrames(5);
        return goods.Get<Item>()!;
    }

    /// <summary>One bullet from a shooter's chest, with a gun that he holds.</summary>
    public void Shoot(CharacterNetCore shooter, int weaponId, Vector3 at, float range = 300)
    {
        var origin = shooter.Transform.Position + Vector3.UnitY * 1.2f;
        Command(shooter.SyncNetComp, "CmdFire", origin, Vector3.Normalize(at - origin), range, weaponId);
        GameWorld.RunFrames(2);
    }

    /// <summary>Runs a command on the server at once, as if the object's owner had sent it. The host's own player can also just call it.</summary>
    public static void Command(NetworkComponent target, string name, params object?[] arguments)
    {
        var handler = target.GetType().GetMethod("On" + name, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!;
        var wantsSender = handler.GetParameters().Length > arguments.Length;
        handler.Invoke(target, BindingFlags.DoNotWrapExceptions, null, wantsSender ? [.. arguments, target.Owner] : arguments, null);
    }
}
