using System.Numerics;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public class DamageRulesTests
{
    [Theory]
    [InlineData(0, 40), InlineData(30, 37), InlineData(50, 35), InlineData(80, 33.5), InlineData(100, 32.5), InlineData(200, 32.5)]
    [InlineData(300, 32.5), InlineData(300.01f, 0)]
    public void A_bullet_weakens_on_two_slopes_and_ends_at_its_range(float metres, float damage)
    {
        var gun = new Configs.WeaponItem { Damage = 40, DecDamage = 0.1f, DecDamage2 = 0.05f, WeaponPos = [0, 50, 100, 300] };
        Assert.Equal(damage, CommonTool.GetGunDamage(gun, metres), 0.01f);
    }

    [Theory]
    [InlineData(0, 100), InlineData(1, 75), InlineData(2, 53.35), InlineData(3.7f, 18.84), InlineData(3.71f, 18.05), InlineData(8.69f, 9.4), InlineData(8.7f, 9.11)]
    [InlineData(10, 1.45), InlineData(10.01f, 1.49), InlineData(11, 0), InlineData(12, -1.5)]
    public void A_blast_weakens_along_its_curve_whatever_its_radius(float metres, float damage)
    {
        Assert.Equal(damage, CommonTool.GetGrenadeDamage(100, metres, 11), 0.01f);
        Assert.Equal(damage * 2, CommonTool.GetGrenadeDamage(200, metres * 2, 22), 0.02f);
    }

    [Theory]
    [InlineData(10101001, DamagePart.Head, 2), InlineData(10101001, DamagePart.Limb, 0.8f), InlineData(10101001, DamagePart.OilDrum, 1)]
    [InlineData(10301002, DamagePart.Head, 1.5f), InlineData(10401001, DamagePart.Head, 1)]
    public void The_part_that_is_hit_counts_by_the_weapons_own_table(int weaponId, DamagePart part, float rate)
    {
        TestBattle.OpenLobby();
        Assert.Equal(rate, CommonTool.GetDamageRate(weaponId, part));
    }

    [Theory, InlineData(0, 0, 9.9f), InlineData(90, 0, 8), InlineData(0, 1.5f, 9.9f), InlineData(90, 1.5f, -1)]
    public void A_ray_meets_a_box_as_that_is_turned(float yaw, float aside, float metres)
    {
        var size = new Vector3(4, 1, 0.2f);
        var box = new BoxBounds(new(0, 0, 10), size, size / 2, Maths.Euler(0, yaw, 0));
        var hits = box.IntersectRay(new(aside, 0, 0), Vector3.UnitZ, out var distance);
        Assert.Equal(metres, hits ? distance : -1, 0.001f);
    }
}
