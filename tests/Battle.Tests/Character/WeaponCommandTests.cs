using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Items;
using Tavrin.Network;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

public sealed class WeaponCommandTests
{
    const int QuickMagazine = 20104002;
    const int Arrows = 40100006;

    readonly Arena arena = new();

    CharacterNetCore Red => arena.Red;

    ESubStateType Doing => Red.StateComp.CurSubStateType;

    [Fact]
    public void Hand_record_and_place_on_the_back_change_together()
    {
        var first = arena.Arm(Red, Rifle);
        var second = arena.Arm(Red, SecondRifle);
        Assert.Equal((false, true, BagNoWeaponType.NO_WEAPON), (first.isActive, second.isActive, second.MainWeaponPos));
        Assert.Equal(second.NetID, Red.ItemNetComp.GetActiveWeapon()!.NetId);

        Send(Red, "Cmd_SwitchWeapon", second.WeaponIndex);
        Assert.Null(Red.ItemNetComp.GetActiveWeapon());
        Assert.Equal([BagNoWeaponType.WEAPON_LEFT, BagNoWeaponType.WEAPON_RIGHT], new[] { first.MainWeaponPos, second.MainWeaponPos }.Order());

        Send(Red, "Cmd_BagSwitchWeapon", CharEqpItemType.WeaponMain2, first.NetID, CharEqpItemType.WeaponMain1);
        Assert.Equal(SecondRifle, Red.CharData.GetEqpDataOrin(CharEqpItemType.WeaponMain1)!.ItemID);

        Send(Red, "Cmd_DropEquipment", CharEqpItemType.WeaponMain1, second.NetID);
        Send(Red, "Cmd_BagSwitchWeapon", CharEqpItemType.WeaponMain1, first.NetID, CharEqpItemType.WeaponMain2);
        Assert.Equal((CharEqpItemType.WeaponMain1, Rifle), Red.CharData.eqpItemData.Select(static worn => (worn.Key, worn.Value.ItemID)).Single());
    }

    [Theory, InlineData(false, 2.4), InlineData(true, 1.92)]
    public void A_reload_takes_the_servers_time_whatever_the_client_says(bool quickMagazine, double seconds)
    {
        var gun = arena.ArmUnloaded(Red, Rifle, RifleAmmo, 20);
        if (quickMagazine) arena.Battle.Give(Red, QuickMagazine);
        Send(Red, "Cmd_Reload", 0f, true, ReloadAnimType.Single);
        Send(Red, "Cmd_FinishAction", ESubStateType.Reload);
        arena.Battle.Run(seconds - 0.05);
        Assert.Equal((ESubStateType.Reload, 0), (Doing, gun.Bullet));
        arena.Battle.Run(0.1);
        Assert.Equal((ESubStateType.Normal, 20, true), (Doing, gun.Bullet, Red.StateComp.curStateData.SubStateIsSuccess));

        // He has pressed the key once more before he heard of it.
        Send(Red, "Cmd_Reload", 2.4f, false, ReloadAnimType.Normal);
        Assert.Equal(ESubStateType.Normal, Doing);
    }

    /// <summary>The revolver opens for 0.5 s, then takes a cartridge every 0.45 s.</summary>
    [Theory, InlineData(0.9, 0), InlineData(1.05, 1), InlineData(1.55, 2), InlineData(5, 3)]
    public void Cartridges_that_went_in_singly_stay_when_the_reload_is_cut_off(double seconds, int rounds)
    {
        var gun = arena.ArmUnloaded(Red, Revolver, PistolAmmo, 3);
        Send(Red, "Cmd_Reload", 0.45f, true, ReloadAnimType.Single);
        arena.Battle.Run(seconds);
        Send(Red, "Cmd_SwitchWeapon", gun.WeaponIndex);
        arena.Battle.Run(3);
        Assert.Equal((rounds, ESubStateType.Normal), (gun.Bullet, Doing));
    }

    /// <summary>He has dropped it, or a banana peel has taken it, in the moment in which he begins.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_is_busy_with_a_gun_that_he_has_lost(bool isTooLate)
    {
        foreach (var (command, arguments) in ((string, object[])[])[("Cmd_ManualReload", []), ("Cmd_Reload", [2.4f, false, ReloadAnimType.Normal])])
        {
            var gun = arena.ArmUnloaded(Red, Rifle, RifleAmmo, 20);
            if (!isTooLate) Send(Red, command, arguments);
            Assert.Equal(isTooLate, Doing == ESubStateType.Normal);
            Send(Red, "Cmd_DropEquipment", gun.EqpType, gun.NetID);
            if (isTooLate) Send(Red, command, arguments);
            Assert.Equal(ESubStateType.Normal, Doing);
        }
    }

    [Theory, InlineData(0.5, 0.5f, 0.5f), InlineData(0.4, 0.6f, 0.6f), InlineData(0.5, 9, 0.8f)]
    public void An_arrow_is_charged_little_longer_than_the_server_saw(double held, float claimed, float charge)
    {
        arena.Arm(Red, Bow);
        arena.Battle.Give(Red, Arrows);
        Send(Red, "Cmd_ChargeState", true);
        arena.Battle.Run(held);
        Assert.Equal(0.4f, Red.CharDataOwner.SpeedReduceFactor);
        var overhead = Red.Transform.Position + (Vector3.UnitY * 5);
        Send(Red, "Cmd_BowBurst", claimed, overhead, overhead, Vector3.UnitY);
        var arrow = NetworkServer.Objects.Select(o => o.Get<Arrow>()).Single(o => o is { fireStart: true })!;
        Assert.Equal(charge, arrow.ChargeTime, 0.03f);
        Assert.Equal((ESubStateType.Normal, 0), (Doing, Red.CharDataOwner.SpeedReduceFactor));
    }

    [Theory, InlineData("Cmd_MGLFire", Const.MGLId), InlineData("Cmd_BowBurst", Bow)]
    public void A_shot_from_nowhere_from_afar_or_in_no_direction_is_refused_and_a_real_one_flies(string command, int weaponId)
    {
        arena.Arm(Red, weaponId);
        var (chest, nowhere, ahead) = (Red.Transform.Position + Vector3.UnitY, new Vector3(float.NaN), -Vector3.UnitZ);
        var afar = chest + (Vector3.UnitX * 20);
        foreach (var (origin, camera, direction) in new[]
        {
            (nowhere, chest, ahead), (chest, nowhere, ahead), (afar, chest, ahead), (chest, afar, ahead), (chest, chest, nowhere), (chest, chest, Vector3.Zero),
        })
        {
            Shoot(origin, camera, direction);
            Assert.Empty(Flying());
        }
        // Out of his back, through himself.
        Shoot(chest + Vector3.UnitZ * 0.5f, chest, ahead);
        arena.Battle.Run(0.1);
        Assert.Single(Flying());

        void Shoot(Vector3 origin, Vector3 camera, Vector3 direction) =>
            Send(Red, command, weaponId == Bow ? [0.5f, origin, camera, direction] : [origin, camera, direction]);

        static IEnumerable<ProjectileBase?> Flying() => NetworkServer.Objects.Select(static o => o.Get<ProjectileBase>()).Where(static shot => shot is { fireStart: true });
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_sword_is_his_only_after_the_whole_draw(bool waits)
    {
        var sword = Lay(Red, Const.EnergySwordId);
        Send(Red, "Cmd_DrawEnergySword", sword.NetId, 0f);
        Send(arena.Red2, "Cmd_DrawEnergySword", sword.NetId, 0f);
        Assert.Equal(ESubStateType.Normal, arena.Red2.StateComp.CurSubStateType);
        arena.Battle.Run(waits ? 1.6 : 1.4);
        Send(Red, "Cmd_CancelAction", AgentActionFactory.AgentState.Draw);
        Assert.Equal((waits, !waits), (Red.CharData.eqpItemData.ContainsKey(CharEqpItemType.MeleeWeapon), sword.CheckCanCollect()));
    }

    [Fact]
    public void After_the_last_grenade_of_a_kind_comes_the_next_kind_and_then_the_gun()
    {
        var battle = arena.Battle;
        var player = battle.Player;
        battle.Place(player, Center + new Vector3(20, 0.1f, 20));
        var gun = arena.Arm(player, Rifle);
        battle.Give(player, Frag, 1);
        player.SyncNetComp.Cmd_SwitchGrenade(battle.Give(player, Smoke, 2).NetId);
        battle.Run(1);
        var inHand = new List<int?>();
        for (var i = 0; i < 3; i++)
        {
            inHand.Add(player.CharData.GetEqpDataOrin(CharEqpItemType.Grenade)?.ItemID);
            player.SyncNetComp.Cmd_ThrowState(true);
            player.SyncNetComp.Cmd_ThrowGrenade(player.Transform.Position + (Vector3.UnitY * 3), new(0, 1, 1));
            battle.Run(0.2);
        }
        battle.Run(2);
        Assert.Equal([Smoke, Smoke, Frag], inHand);
        Assert.Empty(player.CharDataOwner.bagItemData);
        Assert.True(gun.isActive);
    }
}
