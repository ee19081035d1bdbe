/*
 * Checks how weapon rules read their tables: recoil patterns, speeds, fire modes, fitting parts
 * and built-in magazines. Most tests change single cells through override texts of the form
 * table.row.column=value, which Load applies before it opens the lobby and builds the weapon.
 */
using Tavrin.Combat;
using Tavrin.Config;

namespace Tavrin.Battle.Tests;

public class WeaponTablesTests
{
    static WeaponController Load(int weaponId, params string[] settings)
    {
        // The overrides go in before the lobby opens and the weapon reads its data, so that both
        // work with the changed cells.
        foreach (var setting in settings) ConfigOverrides.Add(setting);
        TestBattle.OpenLobby();
        var weapon = new WeaponController(weaponId);
        weapon.DataInit();
        return weapon;
    }

    /// <summary>
    /// RecoilID 0 leads to the default pattern of 30 steps. In the other case only the yaw list is
    /// cut to three values, and the pattern must shrink to 3 with it.
    /// </summary>
    [Theory, InlineData("Weapon.10101001.RecoilID=0", 30), InlineData("Weapon_RecoilTemplete.1.Yaw_params=0|1|2", 3)]
    public void A_recoil_pattern_is_as_long_as_its_shorter_list_and_there_is_a_default_one(string setting, int length)
    {
        Load(Shooter.Rifle, setting);
        var data = new WeaponData();
        data.SetWeaponId(Shooter.Rifle);
        Assert.Equal(length, data.RecoilCfgLength);
    }

    [Fact]
    public void A_grenade_changes_only_the_speeds_and_an_unknown_id_nothing()
    {
        Load(Shooter.Rifle, "Grenade.10401001.RunSpeedRate=0.5");
        var data = new WeaponData();
        data.SetWeaponId(Shooter.Rifle);
        data.SetWeaponId(Shooter.Frag);
        // The same data takes three ids in turn. The run speed of 0.5 comes from the grenade, the
        // fire rate and range are still the rifle's, and the unknown id leaves only a logged
        // error.
        data.SetWeaponId(10101999);
        Assert.Equal((0.5f, 0.1f, 250f), (data.runSpeedRate, data.FireRate, data.ValidFireRange));
        Assert.Contains("Error WeaponId:10101999", Assert.Single(GameWorld.TakeErrors()));
    }

    /// <summary>
    /// With the modes 1|3 the rifle alternates between auto and burst. A mode that is not in its
    /// list, plug, leads to auto.
    /// </summary>
    [Theory, InlineData(FireMode.auto, FireMode.burst), InlineData(FireMode.burst, FireMode.auto), InlineData(FireMode.plug, FireMode.auto)]
    public void Fire_modes_go_round(FireMode mode, FireMode next) =>
        Assert.Equal(next, Load(Shooter.Rifle, "Weapon.10101001.FireType=1|3").GetNextMode(mode));

    [Theory]
    [InlineData(Shooter.Rifle, Shooter.Scope4x, true), InlineData(Shooter.Rifle, 20102005, false), InlineData(10101901, Shooter.Scope4x, true)]
    [InlineData(Shooter.Rifle, 20106002, true), InlineData(Shooter.PumpShotgun, 20106002, false), InlineData(Shooter.PumpShotgun, 20106001, true)]
    [InlineData(Shooter.Rifle, 40300001, false), InlineData(Shooter.Bat, Shooter.RedDot, false)]
    public void A_part_fits_by_the_row_of_the_gun_or_of_the_gun_behind_a_skin(int weaponId, int partId, bool fits) =>
        Assert.Equal(fits, Load(weaponId).CanEquipSlot(partId));

    [Theory, InlineData("30|40|50|60", 40), InlineData("30|40|50", 30)]
    public void A_built_in_magazine_adds_rounds_by_its_quality(string sizes, int size)
    {
        // The player is given no parts, so both the magazine size and the magnification of 2
        // checked below come from the DefultSlot cell.
        var shooter = new Shooter("Weapon_Slot.10101001.DefultSlot=323|341", "Weapon.10101001.MagzineChange=" + sizes);
        var gun = shooter.Take(Shooter.Rifle);
        Assert.Equal(size, FittedParts.MagazineSize(shooter.Player, gun));
        Assert.Equal(2, shooter.Weapons.m_ItemParts.Magnification);
    }
}
