/*
 * Follows a player's main state and sub-state on the server through damage, downing, respawn, lost
 * connections and timers. The tests bring a player into a state by command, damage or direct
 * change, let battle time run and compare the pair that StateOf returns. Many of them look for a
 * timer that outlives its state: an old respawn, invincibility or action must not overwrite what
 * came after it. Kill and Respawned at the end prepare the arena tests that start from a death.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Network;
using Tavrin.World;
using static Tavrin.Battle.Tests.Characters.Arena;

namespace Tavrin.Battle.Tests.Characters;

public sealed class StateTests
{
    /// <summary>
    /// The player begins in ManualReload. Null means the request is dropped and he stays in it.
    /// Otherwise the sub-state is fitted to the main one: None becomes Normal when alive and
    /// Airplane when parachuting, and Reload becomes None for somebody who is down.
    /// </summary>
    [Theory]
    [InlineData(EStateType.Alive, ESubStateType.ManualReload, null)]
    [InlineData(EStateType.Alive, ESubStateType.Weak, null)]
    [InlineData(EStateType.Alive, ESubStateType.None, ESubStateType.Normal)]
    [InlineData(EStateType.FallDown, ESubStateType.Reload, ESubStateType.None)]
    [InlineData(EStateType.ParachutingState, ESubStateType.None, ESubStateType.Airplane)]
    public void A_request_is_published_only_when_something_comes_of_it(EStateType main, ESubStateType sub, ESubStateType? published)
    {
        var arena = new Arena();
        var player = arena.Red;
        arena.Arm(player, Rifle);
        Send(player, "Cmd_ManualReload");
        // Kept to be compared with the state data afterwards: a dropped request must leave it
        // equal, not publish the same state again.
        var before = player.StateComp.curStateData;
        player.StateComp.ChangeCharState(main, sub);
        Assert.Equal(published != null, player.StateComp.curStateData != before);
        Assert.Equal((main, published ?? ESubStateType.ManualReload), StateOf(player));
        // Only the parachuting case takes the say over his position away from the client.
        Assert.Equal(main != EStateType.ParachutingState, player.Get<NetworkTransform>()!.ClientAuthority);
    }

    [Fact]
    public void In_the_warm_up_only_he_himself_can_hurt_him_and_he_can_ask_back_to_his_place()
    {
        var battle = TestBattle.Survival();
        var (player, other) = (battle.AddPlayer("a"), battle.AddPlayer("b"));
        player.CharDataOwner.TakeDamage(10, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        Assert.Equal(100, player.CharDataOwner.currentHealth);

        battle.Place(player, Center);
        Send(player, "Cmd_ResetToReadyPosition");
        Assert.NotEqual(Center, player.Transform.Position);
        // The move back is logged as an error, and it must be the only one so far.
        Assert.Contains("拉回出生点", Assert.Single(GameWorld.TakeErrors()));

        // His own command to die works even though the damage above did nothing. AddPlayer's name
        // serves as the team id here, which is how he is found again.
        Send(battle.AddPlayer("c"), "Cmd_Die");
        Assert.True(CharacterManager.Players().Single(static each => each.CharData.TeamId == "c").CharDataOwner.CheckIsDie());

        // Once the battle has begun the same command must leave a player where he stands, or it
        // would be a free way out of a fight.
        battle.Begin().Place(other, Center);
        Send(other, "Cmd_ResetToReadyPosition");
        Assert.Equal(Center, other.Transform.Position);
    }

    [Fact]
    public void In_training_he_goes_down_alone_and_gets_up_by_himself()
    {
        var battle = TestBattle.Training();
        battle.Player.CharDataOwner.TakeDamage(500, BattleDamageType.BoomDamage, 0, DamagePart.Body);
        Assert.Equal(EStateType.FallDown, battle.Player.StateComp.CurStateType);
        TestBattle.RunUntil(() => battle.Player.StateComp.CheckCurState(EStateType.Alive), "him to get up", seconds: 4);
        Assert.Equal(30, battle.Player.CharDataOwner.currentHealth);
    }

    [Theory, InlineData(false, 0.2f, false), InlineData(false, 3, true), InlineData(true, 3, false)]
    public void Who_is_down_drowns_only_in_deep_water_and_never_in_training(bool inTraining, float depth, bool drowns)
    {
        var battle = inTraining ? TestBattle.Training() : TestBattle.Survival(teamSize: 2);
        // Outside training he gets a mate and an enemy team before the battle begins. In training
        // he goes down alone, so nobody else is needed.
        if (!inTraining)
        {
            battle.AddPlayer("mate", team: TestBattle.PlayerId);
            battle.AddPlayer("enemy");
            battle.Begin();
        }
        var ground = new Playground(battle);
        battle.Player.CharDataOwner.TakeDamage(500, BattleDamageType.BoomDamage, 0, DamagePart.Body);
        // The water comes only after he is down, so the case is about a downed player and not
        // about one who swims. 0.2 leaves him alive, 3 drowns him except in training.
        Playground.Flood(depth);
        battle.Run(1);
        Assert.Equal(drowns, ground.Actor.Core.CharDataOwner.CheckIsDie());
    }

    [Theory, InlineData("waits"), InlineData("fires"), InlineData("walks")]
    public void After_a_respawn_he_is_invincible_until_he_acts_or_his_time_is_up(string he)
    {
        var arena = new Arena();
        var player = Respawned(arena);
        // Tried before he acts: the 10 points must bounce off and leave the full 100.
        player.CharDataOwner.TakeDamage(10, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        Assert.Equal(((EStateType.Alive, ESubStateType.Invincible), 100), (StateOf(player), player.CharDataOwner.currentHealth));

        if (he == "fires") player.SyncNetComp.Fire(player.Transform.Position, Vector3.UnitY, 10, Rifle);
        // One more than the distance that ends the protection, so the step is surely long enough.
        // The shot above goes straight up and hits nobody.
        if (he == "walks") arena.Battle.Place(player, player.Transform.Position + (Vector3.UnitX * (AgainstGoodsConfigCache.Instance.MoveInterupt + 1)));
        arena.Battle.Run(1.1);
        Assert.Equal(he == "waits", player.StateComp.CheckCurSubState(ESubStateType.Invincible));
        // Together with the 1.1 seconds this is longer than the whole protection, so it must be
        // over for the one who waited too.
        arena.Battle.Run(AgainstGoodsConfigCache.Instance.InvulnerableDuration);
        Assert.Equal((EStateType.Alive, ESubStateType.Normal), StateOf(player));
    }

    [Fact]
    public void Neither_the_respawn_nor_the_invincibility_outlives_its_state()
    {
        var arena = new Arena();
        // Charging ends the invincibility early. When its time would have run out, the player must
        // still be charging and not be put back to Normal.
        Send(Respawned(arena), "Cmd_ChargeState", true);
        Kill(arena.Blue);
        // Blue gives up while his respawn is pending, so it must not bring him back to life from
        // Over.
        Send(arena.Blue, "Cmd_ActiveDied");
        // The respawn time is in milliseconds and the protection in seconds, hence the division.
        arena.Battle.Run(AgainstGoodsConfigCache.Instance.InvulnerableDuration + (AgainstGoodsConfigCache.Instance.RespawnTime / 1000.0));
        Assert.Equal(ESubStateType.Charge, arena.Red.StateComp.CurSubStateType);
        Assert.Equal(EStateType.Over, arena.Blue.StateComp.CurStateType);
    }

    [Fact]
    public void Whoever_loses_his_line_while_he_does_something_stops_and_has_used_up_nothing()
    {
        var arena = new Arena();
        var gun = arena.ArmUnloaded(arena.Red, Rifle, RifleAmmo, 60);
        var bandages = arena.Battle.Give(arena.Red2, Bandage, 2);
        var sword = Lay(arena.Blue, Const.EnergySwordId);
        Send(arena.Red, "Cmd_Reload", 1f, false, ReloadAnimType.Normal);
        Send(arena.Red2, "Cmd_UseItem", bandages.NetId);
        Send(arena.Blue, "Cmd_DrawEnergySword", sword.NetId, 1f);
        Send(arena.Blue2, "Cmd_ChargeState", true);
        CharacterNetCore[] players = [arena.Red, arena.Red2, arena.Blue, arena.Blue2];
        // Makes sure that all four are in the middle of their actions. Without this the checks
        // after the disconnect could pass with nothing ever begun.
        Assert.Equal([ESubStateType.Reload, ESubStateType.UseItem, ESubStateType.Draw, ESubStateType.Charge], players.Select(static player => player.StateComp.CurSubStateType));

        foreach (var player in players) arena.Battle.GuestOf(player).Disconnect();
        // Long enough for an action that was not stopped to finish and show itself as a loaded
        // gun, a used bandage or a taken sword.
        arena.Battle.Run(4);
        Assert.All(players, static player => Assert.Equal((EStateType.Alive, ESubStateType.Normal), StateOf(player)));
        Assert.Equal((0, 2, true), (gun.Bullet, arena.Red2.CharDataOwner.BagCount(Bandage), sword.CheckCanCollect()));
    }

    [Fact]
    public void Bolt_work_ends_by_itself_when_the_client_never_says_so()
    {
        var arena = new Arena();
        arena.Arm(arena.Red, Rifle);
        Send(arena.Red, "Cmd_ManualReload");
        // After 3 seconds the bolt work still runs and after 6 it has ended, though no finishing
        // command was sent.
        arena.Battle.Run(3);
        Assert.Equal(ESubStateType.ManualReload, arena.Red.StateComp.CurSubStateType);
        arena.Battle.Run(3);
        Assert.Equal(ESubStateType.Normal, arena.Red.StateComp.CurSubStateType);
    }

    /// <summary>By the rules of a battle of two teams.</summary>
    static void Kill(CharacterNetCore player)
    {
        player.CharDataOwner.SetCurrentHealth(0);
        player.CharDataOwner.AgainstHP0(BattleDamageType.GunDamage, DamagePart.Body, 0);
    }

    static CharacterNetCore Respawned(Arena arena)
    {
        Kill(arena.Red);
        // Stops as soon as he is alive, so the protection has only just begun when the caller gets
        // him.
        TestBattle.RunUntil(() => arena.Red.StateComp.CheckCurState(EStateType.Alive), "the respawn");
        return arena.Red;
    }
}
