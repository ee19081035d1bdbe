/*
 * Follows weapons through a player's slots: where each model hangs, which one is drawn after
 * overlapping or forbidden requests, and what becomes of a weapon that is put away or dropped. The
 * tests act through requests and server commands, then run the battle for a while, because a
 * switch takes game time.
 */
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public class WeaponSlotsTests
{
    /// <summary>
    /// The test framework makes a new instance of the class for each test case, so no weapons carry
    /// over.
    /// </summary>
    readonly Shooter shooter = new();

    WeaponsManger Weapons => shooter.Weapons;

    [Fact]
    public void Weapons_hang_in_the_hand_on_the_back_or_out_of_sight_and_a_third_main_one_is_refused()
    {
        var pistol = shooter.Take(Shooter.Pistol);
        var first = shooter.Take(Shooter.Rifle);
        var second = shooter.Take(Shooter.Submachine);
        // The weapon taken last is the one in hand. The main gun taken before it moves to the
        // back, and the pistol is hidden altogether.
        Assert.Same(Weapons.WeaponRoot, second.transform!.Parent);
        Assert.Contains(first.transform!.Parent, new[] { Weapons.WeaponBackLeft, Weapons.WeaponBackRight });
        Assert.False(pistol.transform!.SceneObject.Active);

        // Built and loaded by hand so that AddWeapon's answer can be seen directly. The count of 3
        // is the pistol and the two main guns.
        var third = new WeaponController(Shooter.BoltRifle);
        third.DataInit();
        Assert.False(Weapons.AddWeapon(third));
        Assert.Equal(3, Weapons.allWeaponCount);
    }

    [Fact]
    public void A_second_request_within_the_reach_replaces_the_first()
    {
        var pistol = shooter.Take(Shooter.Pistol);
        var bat = shooter.Take(Shooter.Bat);
        shooter.Take(Shooter.Rifle);
        List<WeaponController> drawn = [];
        // Subscribed only after the three weapons are taken, so that their own drawing is not in
        // the list.
        Weapons.onSwitchedToWeapon += drawn.Add;

        Weapons.SwitchWeapon_Req(pistol.WeaponIndex);
        // Short enough that the pistol is still being reached for. The bat must then be the only
        // weapon reported as drawn.
        shooter.Battle.Run(0.2);
        shooter.SwitchTo(bat);
        Assert.Equal([bat], drawn);
        Assert.Equal((CurWeaponType.Melee, false), (Weapons.CurWeaponType, shooter.Actor.ChangeWeapon));
    }

    [Theory, InlineData(0.1, false), InlineData(1, false), InlineData(1, true)]
    public void What_an_action_puts_away_comes_back_after_it_unless_it_is_gone(double actionSeconds, bool isDropped)
    {
        shooter.Take(Shooter.Pistol);
        var rifle = shooter.Take(Shooter.Rifle);
        Weapons.GetOffCurWeapon_Req();
        shooter.Battle.Run(actionSeconds);
        // After 0.1 seconds the rifle has not yet left the hand, after a whole second it has. Both
        // the cut-off and the finished case must lead back to it.
        Assert.Equal(actionSeconds < 0.3, rifle.isActive);
        if (isDropped) shooter.Player.SyncNetComp.Cmd_DropEquipment(rifle.EqpItemType, rifle.NetId);
        shooter.Battle.Run(0.05);

        Weapons.GetOnCurWeapon_Req();
        shooter.Battle.Run(1);
        // A weapon dropped during the action cannot come back, and nothing else is drawn in its
        // place.
        Assert.Same(isDropped ? null : rifle, Weapons.GetActiveWeapon());
    }

    [Fact]
    public void A_forbidden_kind_of_weapon_is_not_drawn()
    {
        var pistol = shooter.Take(Shooter.Pistol);
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.Player.CharDataOwner.changeWeaponUnuseTypeList(WeaponType.Pistol, true);
        shooter.SwitchTo(pistol);
        Assert.Same(rifle, Weapons.GetActiveWeapon());
    }

    [Fact]
    public void A_gun_that_is_dropped_from_before_the_eye_leaves_a_plain_model()
    {
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.Battle.Give(shooter.Player, Shooter.Scope4x);
        var model = rifle.transform!.SceneObject;
        shooter.Aim();
        shooter.Battle.Run(0.1);
        // Shows that the model really was on the first-person layer, without which the checks
        // after the drop would prove nothing.
        Assert.Equal(ELayer.FPS, model.Layer);

        shooter.Player.SyncNetComp.Cmd_DropEquipment(rifle.EqpItemType, rifle.NetId);
        shooter.Battle.Run(0.5);
        Assert.Equal(0, model.Find("Bone001/Scopes")!.Transform.ChildCount);
        // Hidden parts are searched too, so a part that aiming switched off and the drop did not
        // restore is found.
        Assert.All(model.GetAllInChildren<Renderer>(hidden: true), part => Assert.True(part is { Enabled: true, SceneObject: { Layer: not ELayer.FPS, Active: true } }));
        Assert.False(shooter.Actor.IsAim);
    }
}
