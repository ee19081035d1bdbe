using System.Numerics;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

/// <summary>A battle of Survival on level ground, with ways to put things near the host's player and to hit them.</summary>
public sealed class Field
{
    /// <summary>What the battle was stocked with. Some of it lies near, by chance.</summary>
    readonly HashSet<Item> stock;

    /// <param name="settings">Cells of tables, as "Weapon.10101001.Damage=50".</param>
    public Field(params string[] settings) : this(teamSize: 1, settings) { }

    public Field(int teamSize, params string[] settings)
    {
        // The rifle hits for 10 at any distance.
        string[] rifle = [$"Weapon.{Shooter.Rifle}.Damage=10", $"Weapon.{Shooter.Rifle}.DecDamage=0", $"Weapon.{Shooter.Rifle}.DecDamage2=0"];
        foreach (var setting in rifle.Concat(settings)) Assert.True(ConfigOverrides.Add(setting), setting);
        Battle = TestBattle.Survival(teamSize);
        Other = Battle.AddPlayer("other");
        Battle.Begin();
        Battle.Run(0.5);
        Origin = Player.Transform.Position with { Y = 0 };
        Battle.Place(Other, At(-20, -20));
        stock = [.. All<Item>()];
    }

    public TestBattle Battle { get; }
    public CharacterNetCore Player => Battle.Player;

    /// <summary>An enemy, who stands aside.</summary>
    public CharacterNetCore Other { get; }

    /// <summary>Where the player stood at first.</summary>
    public Vector3 Origin { get; }

    /// <summary>All of this kind that the server has spawned.</summary>
    public static List<T> All<T>() where T : class => [.. NetworkServer.Objects.Select(static identity => identity.Get<T>()).OfType<T>()];

    public Vector3 At(float x, float z) => Origin + new Vector3(x, 0, z);

    /// <summary>The goods with this id that have come since the start, and lie within 30 m of a place, or of the origin.</summary>
    public List<Item> Goods(int id, Vector3? near = null) =>
        All<Item>().FindAll(item => item.ItemId == id && !stock.Contains(item) && item.SceneObject.Active && Vector3.Distance(item.Transform.Position, near ?? Origin) < 30);

    public T Put<T>(string template, float x, float z) where T : class
    {
        var thing = BattleHelper.LoadResourcesPrefab(template)!.Instantiate(At(x, z), Quaternion.Identity);
        NetworkServer.Spawn(thing);
        Battle.Run(0.1);
        return thing.Get<T>()!;
    }

    /// <param name="value">The rate of a weapon's hit, and the damage of any other.</param>
    public void Hit(IDamageable target, BattleDamageType type, float value, int weaponId = Shooter.Rifle) =>
        target.TakeDamage(new DamageData { WeaponId = weaponId, AttackerNetId = Player.NetId, DamageType = type, DamageRate = value, ResultDamageVal = value });

    public void Kill(IDamageable target) => Hit(target, BattleDamageType.GrenadeDamege, 10000, Shooter.Frag);

    public BoxCollider AddWall(Vector3 centre, Vector3 size)
    {
        var wall = new SceneObject("wall").Add<BoxCollider>();
        wall.Transform.Position = Origin + centre;
        wall.Size = size;
        return wall;
    }
}
