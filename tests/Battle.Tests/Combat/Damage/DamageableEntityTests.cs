using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.Battle.Tests;

public class DamageableEntityTests
{
    readonly Shooter shooter = new();

    [Theory]
    [InlineData(BattleDamageType.GrenadeDamege, 0.2f, 99), InlineData(BattleDamageType.OilDrumDamage, 30, 70)]
    [InlineData(BattleDamageType.GrenadeWeaponDamege, -5, 100), InlineData(BattleDamageType.PoisonDamage, 30, 100)]
    [InlineData(BattleDamageType.TrueDamage, 30, 100)]
    public void It_loses_whole_points_by_the_kind_of_damage_and_tells_of_every_hit(BattleDamageType type, float damage, int health)
    {
        var animal = shooter.AddAnimal(new(0, 0, 10), health: 100);
        animal.CanDamagedByEnergyBurst = false;
        animal.TakeDamage(new DamageData { DamageType = type, ResultDamageVal = damage });
        GameWorld.RunFrames(2);
        Assert.Equal(health, animal.CurrentHealth);
        Assert.Equal(type, animal.LastClientDamageData.DamageType);
    }

    [Fact]
    public void A_bullet_counts_by_distance_part_and_the_entitys_own_multiplier()
    {
        var animal = shooter.AddAnimal(new(0, 0, 10), health: 200);
        animal.WeaponDamageMultiplier = [1.5f];
        var hit = new RayHit(animal.Get<Collider>()!, shooter.Position + Vector3.UnitZ * 10, -Vector3.UnitZ, 10);
        animal.TakeDamage(new DamageData(Shooter.Rifle, shooter.Player.NetId, hit, 1, DamagePart.Head, BattleDamageType.GunDamage, 0));
        GameWorld.RunFrames(2);
        Assert.Equal(23.5f * 2 * 1.5f, animal.LastClientDamageData.ResultDamageVal, 0.01f);
        Assert.Equal(200 - 71, animal.CurrentHealth);
    }

    [Theory, InlineData(0, DamagePart.Head), InlineData(0.4f, DamagePart.Body)]
    public void A_bullet_strikes_the_head_where_the_neck_lies_behind_and_else_only_the_air_around_it(float aside, DamagePart part)
    {
        shooter.Take(Shooter.Rifle);
        var animal = shooter.AddAnimal(new(0, 0, 10));
        foreach (var (tag, metres) in ((string, float)[])[(ETag.Head, 1), (ETag.Neck, 0.4f)])
        {
            var box = new SceneObject(tag, animal.SceneObject) { Tag = tag, Layer = ELayer.Damageable };
            box.Transform.LocalPosition = Vector3.UnitY * 2;
            box.Add<BoxCollider>().Size = new(metres);
        }
        shooter.Battle.Shoot(shooter.Player, Shooter.Rifle, at: animal.Transform.Position + new Vector3(aside, 2, 0), range: 50);
        Assert.Equal(part, animal.LastServerDamageData.Part);
    }

    [Fact]
    public void It_dies_once_after_the_news_of_the_hit_and_leaves_the_lists_with_its_object()
    {
        var animal = shooter.AddAnimal(new(0, 0, 10), health: 10);
        List<string> news = [];
        foreach (var name in new[] { Events.ON_ENTITY_SERVER_DAMAGED, Events.ON_ENTITY_SERVER_DIED, Events.CLIENT_ON_ENTITY_DAMAGED, Events.CLIENT_ON_ENTITY_DIED })
            EventCenter.targetRegister(animal, name, () => news.Add(name.Text));

        var blast = new DamageData { DamageType = BattleDamageType.GrenadeDamege, ResultDamageVal = 50 };
        animal.TakeDamage(blast);
        animal.TakeDamage(blast);
        GameWorld.RunFrames(2);
        Assert.Equal(["ON_ENTITY_SERVER_DAMAGED", "ON_ENTITY_SERVER_DIED", "CLIENT_ON_ENTITY_DAMAGED", "CLIENT_ON_ENTITY_DIED"], news);
        Assert.Equal(0, animal.CurrentHealth);

        Assert.Contains(animal, DamageableManager.GetAllOilDrumDamageables());
        NetworkServer.Destroy(animal.SceneObject);
        GameWorld.RunFrames(1);
        Assert.DoesNotContain(animal, DamageableManager.GetAllOilDrumDamageables());
    }
}
