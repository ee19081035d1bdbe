using Tavrin.App;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

public sealed class HitOutcomeTests
{
    [Theory]
    [InlineData(BattleDamageType.GunDamage, Rifle, KillDamageType.WEAPON, WeaponType.Assault)]
    [InlineData(BattleDamageType.GrenadeWeaponDamege, Bow, KillDamageType.WEAPON, WeaponType.Special)]
    [InlineData(BattleDamageType.GrenadeDamege, Frag, KillDamageType.ZOOM, WeaponType.None)]
    [InlineData(BattleDamageType.MeleeDamage, Bat, KillDamageType.MELLEE_WEAPON, WeaponType.Melee)]
    [InlineData(BattleDamageType.TrueDamage, Const.EnergySwordId, KillDamageType.MELLEE_WEAPON, WeaponType.Melee)]
    public void Every_weapon_that_downs_or_kills_is_named_and_sets_off_the_buffs_of_a_kill(
        BattleDamageType type, int weaponId, KillDamageType named, WeaponType buffsHear)
    {
        var arena = new Arena();
        var kills = new List<(uint, WeaponType, uint)>();
        EventCenter.register(Events.BUFFER_TRIGGER_ON_KILL, (killer, weapon, victim) => kills.Add((killer, weapon, victim)));
        var at = new RayHit { Point = arena.Blue.Transform.Position };
        var hit = new DamageData(weaponId, arena.Red.NetId, at, DamageRate: 100, DamagePart.Body, type, ResultDamageVal: 500);

        Strike();
        Assert.Empty(kills);
        Strike();

        Assert.Equal(
            [(arena.Red.NetId, named, KillDieType.DOWN, weaponId), (arena.Red.NetId, named, KillDieType.DIE, weaponId)],
            arena.Feed.Select(static line => (line.attackNetID, line.damageType, line.dieType, line.weaponID)));
        Assert.Equal([(arena.Red.NetId, buffsHear, arena.Blue.NetId)], kills);
        Assert.Equal((arena.Red.NetId, weaponId), (arena.Blue.CharDataOwner.killerId, arena.Blue.CharDataOwner.killerWeaponID));

        void Strike()
        {
            arena.Blue.CharDataOwner.SetCurrentHealth(1);
            arena.Blue.SyncNetComp.TakeDamage(hit);
        }
    }

    [Fact]
    public void Who_bleeds_out_was_killed_by_the_weapon_that_downed_him()
    {
        const int Gardener = 60121037;
        var arena = new Arena();
        arena.Red.Buffer.ServerDoAddBuffer(Gardener);
        Fell(arena.Blue, by: arena.Red);
        arena.Blue.CharDataOwner.TakeDamageByOther(1, BattleDamageType.MeleeDamage, arena.Battle.Player.NetId, Bat, DamagePart.Body);
        arena.Blue.CharDataOwner.SetCurrentHealth(1);
        arena.Battle.Run(1.2);
        var line = arena.Feed[^1];
        Assert.Equal((arena.Red.NetId, KillDamageType.BLOOD, KillDieType.DIE, Rifle), (line.attackNetID, line.damageType, line.dieType, line.weaponID));
        Assert.Equal(Goods.Bush, arena.Red.In(CharEqpItemType.Special));
    }

    [Fact]
    public void Who_is_finished_by_a_mate_of_his_downer_reads_her_name_and_her_gun()
    {
        var arena = new Arena();
        Fell(arena.Blue, by: arena.Red);
        arena.Blue.SyncNetComp.TakeDamage(arena.Blue.Transform.Position, DamagePart.Body, arena.Red2.NetId, Revolver, finalDamageRate: 100);
        Assert.Equal((arena.Red2.NetId, Revolver), (arena.Feed[^1].attackNetID, arena.Feed[^1].weaponID));
        Assert.Equal((arena.Red.NetId, Rifle), (arena.Blue.CharDataOwner.killerId, arena.Blue.CharDataOwner.killerWeaponID));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_waves_before_the_battle_begins_cannot_be_hurt(bool inTeams)
    {
        const int Wave = 80101001;
        var battle = inTeams ? TestBattle.Against() : TestBattle.Survival();
        var enemy = inTeams ? TestBattle.Team(TestBattle.Enemies)[0] : battle.AddPlayer("enemy");
        Assert.Equal(HitOutcome.Nothing, Strike());
        if (inTeams) TestBattle.RunUntil(() => battle.Manager.StateManager.CurrState == eGameState.GameStateAgainstBattle, "the countdown on the born points");
        Assert.Equal(HitOutcome.Nothing, Strike());

        battle.Begin();
        Assert.Equal(HitOutcome.Killed, Strike());

        HitOutcome Strike()
        {
            Send(battle.Player, "Cmd_DisplayAction", Wave);
            Assert.Equal(EStateType.Alive, battle.Player.StateComp.CurStateType);
            return battle.Player.CharDataOwner.TakeDamageByOther(500, BattleDamageType.GrenadeDamege, enemy.NetId, Frag, DamagePart.Body);
        }
    }
}
