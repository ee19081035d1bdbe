/*
 * Sets up a battle with one armed player and gives tests short ways to equip him, pull his trigger
 * and put walls and animals before him. The constructor applies the table settings, builds the
 * floor, places the player and starts to log shot times. The methods that equip him let the battle
 * run until the change has taken hold, so their callers can go on at once. Press and Release only
 * raise events, and the caller runs the battle.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>The host's player in Training, on a level floor of his own high above the range, looking along +z.</summary>
public sealed class Shooter
{
    public const int Rifle = 10101001;
    public const int BurstRifle = 10101003;
    public const int MarksmanRifle = 10102001;
    public const int BoltRifle = 10103001;
    public const int Submachine = 10105005;
    public const int PumpShotgun = 10106002;
    public const int Pistol = 10201002;
    public const int Bat = 10301002;
    public const int Frag = 10401001;
    public const int RedDot = 20102001;
    public const int Scope4x = 20102004;

    static readonly Vector3 floor = new(100, 150, 100);

    /// <param name="settings">Cells of tables, as "Weapon.10101001.Damage=50".</param>
    public Shooter(params string[] settings)
    {
        // The settings go in before the battle is made, so that it starts with them. One that is
        // refused fails the test here and is named in the message.
        foreach (var setting in settings) Assert.True(ConfigOverrides.Add(setting), setting);
        Battle = TestBattle.Training();
        // The slab is 1 thick and centred half a unit down, so its top lies exactly at the height
        // of the floor point.
        AddWall(-Vector3.UnitY / 2, new(400, 1, 400));
        Battle.Place(Player, floor);
        Battle.Run(0.5);
        // This subscribes once, to the weapon logic of this moment. Shots therefore counts on over
        // a change of weapon only while the same logic object serves the next gun.
        Gun.evtOnFire += () => Shots.Add(Time.Now);
    }

    public TestBattle Battle { get; }

    /// <summary>The time of each shot so far.</summary>
    public List<double> Shots { get; } = [];

    public CharacterNetCore Player => Battle.Player;

    public CharacterActor Actor => Player.Actor;

    public WeaponsManger Weapons => Actor.m_WeaponsManger!;

    public WeaponBase Gun => Actor.playerController!.GetWeaponLogic()!;

    public Vector3 Position => Player.Transform.Position;

    /// <summary>Picks a weapon up, with spare rounds for a gun, and takes it in hand.</summary>
    public WeaponController Take(int weaponId, uint spareRounds = 0)
    {
        // The weapon can be looked up by its id only after the battle has run a little. It may
        // come into the hand by itself, so the switch is made only if it is not active.
        var netId = Battle.Give(Player, weaponId).NetId;
        Battle.Run(0.5);
        var weapon = Weapons.GetWeaponByNetId(netId)!;
        if (!weapon.isActive) SwitchTo(weapon);
        if (spareRounds > 0) Battle.Give(Player, weapon.GetAmmoId(), spareRounds);
        Assert.Same(weapon, Weapons.GetActiveWeapon());
        return weapon;
    }

    public void TakeGrenade(int grenadeId, uint count)
    {
        Weapons.SwitchGrenade_Req(Battle.Give(Player, grenadeId, count).NetId);
        TestBattle.RunUntil(() => Weapons.ActiveGrenade != null, "the grenade in hand");
    }

    public void SwitchTo(WeaponController weapon)
    {
        Weapons.SwitchWeapon_Req(weapon.WeaponIndex);
        Battle.Run(0.5);
    }

    /// <summary>
    /// The right button stays down afterwards; a test that wants the sights closed must feed its
    /// release.
    /// </summary>
    public void Aim()
    {
        Input.FeedKey(EKey.MouseRight, isDown: true);
        TestBattle.RunUntil(() => Actor.IsAim, "the sights", seconds: 2);
    }

    public void Press() => EventCenter.targetFire(Actor, Events.ACTION_START_FIRE);

    public void Release() => EventCenter.targetFire(Actor, Events.ACTION_STOP_FIRE);

    public void Fire(double seconds)
    {
        Press();
        Battle.Run(seconds);
        Release();
    }

    /// <summary>The rounds in a gun as the server has them.</summary>
    public int RoundsOnServer(WeaponController gun) => Player.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet;

    /// <param name="centre">From where the shooter stands.</param>
    public static BoxCollider AddWall(Vector3 centre, Vector3 size)
    {
        var wall = new SceneObject("wall").Add<BoxCollider>();
        wall.Transform.Position = floor + centre;
        wall.Size = size;
        return wall;
    }

    /// <param name="place">From where the shooter stands.</param>
    public DamageableEntity AddAnimal(Vector3 place, int health = 1000)
    {
        // The place is part of the registered name, so animals at different places do not share
        // one. MaxHealth is set before the spawn, so that the animal enters the battle with it.
        var template = SceneObject.NewTemplate("animal");
        template.Layer = ELayer.Damageable;
        template.Add<NetworkIdentity>();
        template.Add<DamageableEntity>();
        template.Add<BoxCollider>().Center = Vector3.UnitY / 2;
        NetworkTemplates.Register($"animal at {place}", template);
        var animal = template.Instantiate(floor + place, Quaternion.Identity).Get<DamageableEntity>()!;
        animal.MaxHealth = health;
        NetworkServer.Spawn(animal.SceneObject);
        Battle.Run(0.05);
        return animal;
    }
}
