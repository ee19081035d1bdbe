using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Battle.Tests.Characters;

/// <summary>
/// A running Survival battle of two pairs, on a floor high above whatever the map has. The reds stand 15 m behind the
/// blues, and all look along z. The host's own player is a third team, so that the battle goes on, and looks on from the side.
/// </summary>
public sealed class Arena
{
    public const int Rifle = 10101001, SecondRifle = 10101002, Revolver = 10201001, Bow = 10107002, Bat = 10301002, Frag = 10401001, Smoke = 10402001;
    public const int RifleAmmo = 40100001, PistolAmmo = 40100002, Armor = 30100001, Helmet = 30200001, Bandage = 40300001;

    public static readonly Vector3 Center = new(0, 400, 0);

    public Arena()
    {
        Battle = TestBattle.Survival(teamSize: 2);
        Red = Battle.AddPlayer("red", "reds");
        Red2 = Battle.AddPlayer("red2", "reds");
        Blue = Battle.AddPlayer("blue", "blues");
        Blue2 = Battle.AddPlayer("blue2", "blues");
        Battle.Begin();
        Box(new(0, -0.5f, 0), new(100, 1, 100), ETag.Stone);
        Battle.Place(Red, Center + new Vector3(0, 0, -15));
        Battle.Place(Red2, Center + new Vector3(5, 0, -15));
        Battle.Place(Blue, Center);
        Battle.Place(Blue2, Center + new Vector3(1.5f, 0, 0));
        Battle.Place(Battle.Player, Center + new Vector3(22, 0, -7), yaw: 270);
        EventCenter.register(Events.SERVER_BATTLE_HURT_INFO, Feed.Add);
    }

    public TestBattle Battle { get; }
    public CharacterNetCore Red { get; }
    public CharacterNetCore Red2 { get; }
    public CharacterNetCore Blue { get; }
    public CharacterNetCore Blue2 { get; }

    /// <summary>What the kill feed was told.</summary>
    public List<BattleHurtInfo> Feed { get; } = [];

    public static void Send(CharacterNetCore player, string command, params object?[] arguments) => TestBattle.Command(player.SyncNetComp, command, arguments);

    public static (EStateType, ESubStateType) StateOf(CharacterNetCore player) => (player.StateComp.CurStateType, player.StateComp.CurSubStateType);

    public static void Box(Vector3 offset, Vector3 size, string tag)
    {
        var box = new SceneObject("box") { Tag = tag };
        box.Transform.Position = Center + offset;
        box.Add<BoxCollider>().Size = size;
    }

    /// <summary>The middle of the hit box on a bone.</summary>
    public static Vector3 PointOn(CharacterNetCore player, CharacterBonePartType part)
    {
        var bone = player.Actor.CharBone.GetBone(part)!;
        return bone.TransformPoint(bone.Get<BoxCollider>()!.Center);
    }

    public static Item Lay(CharacterNetCore near, int itemId, uint count = 1) =>
        GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(itemId, near.Transform.Position, Vector3.Zero, count)!.Get<Item>()!;

    /// <summary>Takes all his health with one bullet of somebody's.</summary>
    public static void Fell(CharacterNetCore victim, CharacterNetCore by, DamagePart part = DamagePart.Body) =>
        victim.SyncNetComp.TakeDamage(victim.Transform.Position, part, by.NetId, Rifle, finalDamageRate: 100);

    /// <summary>Gives him a weapon, and draws it.</summary>
    public CharEqpItemGun Arm(CharacterNetCore player, int weaponId)
    {
        var record = player.CharData.GetEqpData<CharEqpItemGun>(Battle.Give(player, weaponId).NetId)!;
        if (!record.isActive) Send(player, "Cmd_SwitchWeapon", record.WeaponIndex);
        return record;
    }

    /// <summary>The same with an empty gun, and so many rounds in his bag.</summary>
    public CharEqpItemGun ArmUnloaded(CharacterNetCore player, int weaponId, int ammoId, uint rounds)
    {
        var record = Arm(player, weaponId);
        record.Bullet = 0;
        player.ItemNetComp.GetActiveWeapon()!.SetItemData(record);
        player.CharDataOwner.RemoveAllBagData();
        Battle.Give(player, ammoId, rounds);
        return record;
    }

    public void Shoot(CharacterNetCore victim, CharacterBonePartType part) => Battle.Shoot(Red, Rifle, PointOn(victim, part), range: 250);
}
