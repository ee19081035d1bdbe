/*
 * Puts buffs on players in a simulated battle and checks what those buffs lead to: further buffs,
 * marks on the map, a worn-out shield, swapped items or regained health. Most tests set up
 * players, call ServerDoAddBuffer, advance the game clock, then compare buff lists, health or
 * scene objects with the expected state. Tests that place players by distance first call Begin and
 * measure from the spot it returns.
 */
using System.Numerics;
using Tavrin.App;

using Tavrin.Battle.Tests.Audio;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Buffs;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public sealed class GrantTests
{
    const int Sprint = 60130001, Poisoned = 60130002, Spotted = 60130003, Rallied = 60130004, Shield = 70123456, ShieldBearer = 70123457;
    const int Bird = 60121013, Shadow = 60801502, IronStomach = 60121033, Banner = 60121036, SecondWind = 30702007;

    [Fact]
    public void A_halo_reaches_near_mates_and_takes_back_only_what_it_gave()
    {
        var battle = TestBattle.Survival(teamSize: 4);
        CharacterNetCore mate = battle.AddPlayer("mate", TestBattle.PlayerId), lucky = battle.AddPlayer("lucky", TestBattle.PlayerId);
        CharacterNetCore[] all = [battle.Player, mate, lucky, battle.AddPlayer("enemy")];
        var ground = Begin(battle);
        // The four stand at 0, 2, 4 and 6 along X in the order of the array, which is also the
        // order of the flags given to AssertRallied.
        foreach (var (index, player) in all.Index()) battle.Place(player, ground + Vector3.UnitX * 2 * index);
        // Lucky has the buff from another source before the halo starts, so the last assertion can
        // tell a halo that removes its own grants from one that strips whoever holds the buff.
        lucky.Buffer.ServerDoAddBuffer(Rallied);

        battle.Player.Buffer.ServerDoAddBuffer(Banner);
        AssertRallied(true, true, true, false);
        battle.Place(mate, ground + Vector3.UnitX * 13);
        AssertRallied(true, false, true, false);
        battle.Player.Buffer.ServerDoRemoveBuffer(Banner);
        AssertRallied(false, false, true, false);

        void AssertRallied(params bool[] expected)
        {
            battle.Run(seconds: 0.5);
            Assert.Equal(expected, all.Select(static player => player.Buffer.CheckHasBufferServer(Rallied)));
        }
    }

    [Fact]
    public void A_shield_stops_bullets_until_its_points_are_gone()
    {
        var arena = new Arena();
        var bearer = arena.Blue;
        arena.Battle.Place(bearer, Arena.Center, yaw: 180);
        arena.Arm(arena.Red, Arena.Rifle);
        bearer.Buffer.ServerDoAddBuffer(Shield);
        bearer.Buffer.ServerDoAddBuffer(ShieldBearer);
        GameWorld.RunFrames(3);

        // The event takes 119.9 off the shield without a shot, and both buffs are still listed.
        // One rifle hit then uses up the rest and ends both. Health stays at 100 although the head
        // was hit, so the excess of the breaking shot is not passed on.
        EventCenter.fire(Events.BUFFER_SHIELD_ON_HIT, bearer.NetId, 119.9f);
        Assert.Equal([Shield, ShieldBearer], bearer.Buffer.bufferList);
        arena.Shoot(bearer, CharacterBonePartType.Head);

        Assert.Empty(bearer.Buffer.bufferList);
        Assert.Equal(100, bearer.CharDataOwner.currentHealth);
    }

    [Theory, InlineData("Common/Prefabs/battle/Skill/ShieldGrid"), InlineData("")]
    public void A_shield_hums_until_it_ends_with_or_without_its_object(string template)
    {
        const int HumSound = 151;
        Assert.True(ConfigOverrides.Add($"Buff_Data.{Shield}.Value1_1={template}"));
        var buffs = new HudRig().Player.Buffer;
        buffs.ServerDoAddBuffer(Shield);
        GameWorld.Run(seconds: 0.5);
        Assert.Contains(HumSound, Ears.InUse);
        buffs.ServerDoRemoveBuffer(Shield);
        GameWorld.Run(seconds: 2);
        Assert.DoesNotContain(HumSound, Ears.InUse);
    }

    [Fact]
    public void Who_comes_back_sees_a_shown_enemy_too_and_not_for_ever()
    {
        var battle = TestBattle.Survival();
        var data = battle.Player.CharDataOwner;
        data.ChangePlayerSeeDic(battle.AddPlayer("enemy").NetId, time: 1000);
        data.onClientClear();
        // The trace opens after the clear, so the single event counted comes from the restart and
        // not from the first sighting. The entry's time of 1000 has run out after 1.5 seconds,
        // which leaves the dictionary empty.
        var shown = new EventTrace().Of(Events.MAP_SHOW_PLAYER_POSITION);
        data.onClientStart();
        battle.Run(seconds: 1.5);
        Assert.Single(shown.Lines);
        Assert.Empty(data.playerSeeDic);
    }

    [Fact]
    public void A_bird_marks_near_enemies_and_shows_those_who_are_not_hidden()
    {
        var battle = TestBattle.Survival();
        CharacterNetCore[] enemies = [battle.AddPlayer("near"), battle.AddPlayer("hidden"), battle.AddPlayer("far"), battle.AddPlayer("dead")];
        var ground = Begin(battle);
        battle.Place(battle.Player, ground);
        // Near, hidden and far stand at 25, 50 and 75, so the expected marks put the bird's reach
        // between 50 and 75. The dead one is then moved to the scout's own spot, where distance
        // cannot be what excludes him.
        foreach (var (index, enemy) in enemies.Index()) battle.Place(enemy, ground + Vector3.UnitX * 25 * (index + 1));
        battle.Place(enemies[3], ground);
        enemies[3].CharDataOwner.Suicide();
        enemies[1].Buffer.ServerDoAddBuffer(Shadow);

        for (var use = 0; use < 2; use++)
        {
            if (use > 0) battle.Run(seconds: 10.5);
            battle.Player.Buffer.ServerDoAddBuffer(Bird);
            battle.Player.Buffer.resetActiveSkillTimeRefresh();
            HudRig.Tap(EKey.D6, thenSeconds: 0);
            battle.Run(seconds: 0.5);
        }

        // Marking and showing are separate: Shadow does not keep the hidden enemy from getting
        // Spotted, but it does keep him out of playerSeeDic.
        Assert.Equal([true, true, false, false], enemies.Select(static enemy => enemy.Buffer.CheckHasBufferServer(Spotted)));
        Assert.Equal([true, false, false, false], enemies.Select(enemy => battle.Player.CharDataOwner.playerSeeDic.ContainsKey(enemy.NetId)));
        AssertCircles(battle.Player);
        // The next one's comes from the pool.
        battle.Player.Buffer.ServerDoRemoveBuffer(Bird);
        enemies[2].Buffer.ServerDoAddBuffer(Bird);
        enemies[2].Buffer.useSkill();
        AssertCircles(enemies[2]);

        void AssertCircles(CharacterNetCore scout)
        {
            battle.Run(seconds: 1);
            var bird = Assert.Single(Scenes.FindComponents<ScoutBird>()).Transform;
            Assert.Equal(30, ((bird.Position - scout.Transform.Position) with { Y = 0 }).Length(), tolerance: 0.5);
        }
    }

    [Fact]
    public void An_immunity_replaces_a_buff_and_two_that_name_each_other_end()
    {
        const int Antidote = 60121014;
        // Makes Antidote the reverse of IronStomach: one exchanges Poisoned for Sprint, the other
        // Sprint for Poisoned. The overrides are in place before the battle is built.
        foreach (var cell in (string[])["TriggerType=26", $"TriggerArgs={Sprint}", "BuffType1=40", $"Value1_1={Sprint}", $"Value1_2={Poisoned}"])
            Assert.True(ConfigOverrides.Add($"Buff_Data.{Antidote}.{cell}"));
        var buffs = TestBattle.Training().Player.Buffer;

        buffs.ServerDoAddBuffer(IronStomach);
        buffs.ServerDoAddBuffer(Poisoned);
        Assert.Equal([IronStomach, Sprint], buffs.bufferList);

        // Sprint goes first, so the final list shows whether the circle left a buff behind.
        // Poisoned would become Sprint and then Poisoned again; the chain ends with one error and
        // neither is added.
        buffs.ServerDoRemoveBuffer(Sprint);
        buffs.ServerDoAddBuffer(Antidote);
        buffs.ServerDoAddBuffer(Poisoned);
        Assert.Equal([IronStomach, Antidote], buffs.bufferList);
        Assert.Contains("circle", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void The_blast_experts_frags_become_cluster_grenades_and_nothing_else_does()
    {
        const int BlastExpert = 60801001, Cluster = 10401002;
        var battle = TestBattle.Training();
        battle.Player.Buffer.ServerDoAddBuffer(BlastExpert);
        foreach (var found in (int[])[Arena.Smoke, Arena.Frag, Arena.Bandage]) battle.Give(battle.Player, found);
        Assert.Equal([Arena.Smoke, Cluster, Arena.Bandage], battle.Player.CharDataOwner.bagItemData.Select(static entry => entry.ItemID));
    }

    [Fact]
    public void In_Against_breathing_heals_after_its_wait_until_he_is_well()
    {
        var hud = new HudRig(TestBattle.Against().Begin());
        TestBattle.RunUntil(() => hud.Player.StateComp.CheckCurSubState(ESubStateType.Normal), "his protection to end");
        // Each hit takes 5 and is followed by 5.5 seconds without healing, hence 100, 95, 90. The
        // second hit must start the wait anew: counted from the first, healing would have begun
        // well before these 11 seconds are over.
        for (var hit = 0; hit < 2; hit++)
        {
            hud.Hurt(5);
            GameWorld.Run(seconds: 5.5);
        }
        Assert.Equal(90, hud.Player.CharDataOwner.currentHealth);
        // Healing starts between 5.5 and 6.5 seconds after the last hit. It has brought 90 to 96
        // by the first check and stops at 100, where SecondWind is gone too.
        GameWorld.Run(seconds: 1);
        Assert.Equal((96, true), (hud.Player.CharDataOwner.currentHealth, hud.Player.Buffer.CheckHasBufferServer(SecondWind)));
        GameWorld.Run(seconds: 1);
        Assert.Equal((100, false), (hud.Player.CharDataOwner.currentHealth, hud.Player.Buffer.CheckHasBufferServer(SecondWind)));
    }

    [Fact]
    public void In_Against_a_buff_outlasts_a_death()
    {
        var battle = TestBattle.Against().Begin();
        var player = battle.Player;
        TestBattle.RunUntil(() => player.StateComp.CheckCurSubState(ESubStateType.Normal), "his protection to end");
        player.Buffer.ServerDoAddBuffer(Rallied);
        // In this mode the buff must still be there after the return, unlike in Survival, where
        // ShippedBuffTests expects a death to empty the list.
        Arena.Fell(player, by: TestBattle.Team(TestBattle.Enemies)[0]);
        Assert.True(player.CharDataOwner.CheckIsDie());
        TestBattle.RunUntil(() => !player.CharDataOwner.CheckIsDie(), "his return");
        Assert.Equal([Rallied], player.Buffer.bufferList);
        Assert.Equal(0, player.Buffer.activeSkillCoolTime);
    }

    /// <summary>Where the host's player stands once he has come to rest.</summary>
    static Vector3 Begin(TestBattle battle)
    {
        battle.Begin().Run(seconds: 1);
        return battle.Player.Transform.Position;
    }

    [Fact]
    public void A_tracker_shows_whoever_fights_him_on_his_teams_maps_each_time_anew()
    {
        const int Tracker = 60121022;
        var battle = TestBattle.Survival(teamSize: 2);
        CharacterNetCore mate = battle.AddPlayer("mate", TestBattle.PlayerId), enemy = battle.AddPlayer("enemy");
        Begin(battle);
        var hud = new HudRig(battle);
        battle.Player.Buffer.ServerDoAddBuffer(Tracker);
        // The tracker strikes in the first and third fights and is struck in the second, so both
        // directions count. Each sighting is up half a second after the hit and gone by six
        // seconds (0.5 + 5 + 0.5), so the next fight starts from an empty map.
        for (var fight = 0; fight < 3; fight++)
        {
            if (fight == 1) Hit(battle.Player, by: enemy);
            else Hit(enemy, by: battle.Player);
            AssertShown(true);
            Assert.True(mate.CharDataOwner.playerSeeDic.ContainsKey(enemy.NetId));
            battle.Run(seconds: 5);
            AssertShown(false);
        }

        // A tenth of the damage lets both live through the three hits.
        void Hit(CharacterNetCore victim, CharacterNetCore by) =>
            victim.SyncNetComp.TakeDamage(victim.Transform.Position, DamagePart.Body, by.NetId, Arena.Rifle, finalDamageRate: 0.1f);

        void AssertShown(bool isShown)
        {
            battle.Run(seconds: 0.5);
            Assert.Equal(isShown ? 1 : 0, hud.ShownChildren("BattleMap/littleMap/recLittleMap/map/recShowPos").Count);
            Assert.Equal(isShown, Assert.Single(hud.ShownChildren("BoxBuffer")).Transform.Children.Any(static child => child.SceneObject.Name != "caption"));
        }
    }
}
