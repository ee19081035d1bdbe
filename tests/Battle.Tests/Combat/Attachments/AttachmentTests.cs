using System.Numerics;
using Tavrin.App;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public class AttachmentTests
{
    const int Magazine = 20104001, QuickMagazine = 20104002;

    [Fact]
    public void Built_in_and_fitted_parts_add_up_for_the_gun_in_hand_only()
    {
        var shooter = new Shooter("Weapon_Slot.10101001.DefultSlot=351", "Slot_Properties.20105001.DeReloadTime=-10");
        var parts = shooter.Weapons.m_ItemParts;
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.Battle.Give(shooter.Player, QuickMagazine);
        Assert.Equal(0.7f, parts.ReloadRate, 0.001f);
        Assert.Equal(45, FittedParts.MagazineSize(shooter.Player, rifle));

        shooter.SwitchTo(rifle);
        Assert.Equal((1, 1, 1, 0), (parts.ReloadRate, parts.GetCurScopeTime(), parts.Magnification, parts.GunPosIncrement));
    }

    [Fact]
    public void A_magazine_that_comes_off_takes_its_extra_rounds_along()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle, spareRounds: 30);
        shooter.Battle.Give(shooter.Player, QuickMagazine);
        EventCenter.targetFire(shooter.Actor, Events.ACTION_RELOAD);
        shooter.Battle.Run(3);
        Assert.Equal(45, rifle.CurAmmo);

        var smaller = shooter.Battle.Give(shooter.Player, Magazine);
        shooter.Player.SyncNetComp.Cmd_SwitchWeaponPart(CharEqpItemType.WeaponMain1, smaller.NetId, CharEqpItemType.None);
        shooter.Battle.Run(0.2);
        Assert.Equal(38, rifle.CurAmmo);

        shooter.Player.SyncNetComp.Cmd_tfWeaponPartToBag(CharEqpItemType.WeaponMain1_Magazine, smaller.NetId);
        shooter.Battle.Run(0.2);
        Assert.Equal(30, rifle.CurAmmo);
    }

    [Fact]
    public void A_scope_whose_model_came_before_its_gun_is_mounted_when_the_gun_arrives()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        shooter.Battle.Give(shooter.Player, Shooter.RedDot);
        var scope = shooter.Weapons.m_ItemParts.GetCurWeaponSlot(WeaponPartType.Scope)!.transform!;
        scope.SetParent(null);
        shooter.Weapons.AddWeapon(rifle);
        Assert.Same(rifle.ScopePoint, scope.Parent);
    }

    [Fact]
    public void A_scope_takes_the_place_of_the_sights_and_is_looked_through_from_behind_its_lens()
    {
        var shooter = new Shooter();
        var rifle = shooter.Take(Shooter.Rifle);
        var scope = shooter.Battle.Give(shooter.Player, Shooter.RedDot);
        Assert.Equal(ScopeType.ScopeRed, shooter.Weapons.GetCurWeaponScope());
        Assert.False(rifle.MuzzlePart[0].Active);

        shooter.Aim();
        shooter.Battle.Run(1);
        var camera = shooter.Actor.playerController!.m_Scope!.ScopeCam;
        Assert.True(camera.IsRunning);
        Assert.Equal(0, Vector3.Distance(new(0, -0.091f, 0.6f), camera.Transform.InverseTransformPoint(rifle.ScopePoint!.Position)), 0.002f);

        shooter.Player.SyncNetComp.Cmd_tfWeaponPartToBag(CharEqpItemType.WeaponMain1_Scope, scope.NetId);
        shooter.Battle.Run(0.2);
        Assert.True(rifle.MuzzlePart[0].Active);
        Assert.False(camera.IsRunning);
    }
}
