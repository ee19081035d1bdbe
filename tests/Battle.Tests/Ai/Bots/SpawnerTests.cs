/*
 * Stages battles against bots and checks who is sent to the player, where they appear and when. A
 * battle test builds a BotBattle, begins it, mostly adds Shelter and Arm, and then drives either
 * the battle's own spawners or a single AISpawner made by hand. What came of it is read from
 * Placed, from the number of bots the registry still has to spare, or from a recording of the hurt
 * info events. Config overrides are added before the BotBattle is built. Stack sizes, spawn points
 * and weapon weights are checked without any battle.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle.Tests;

public class SpawnerTests
{
    /// <summary>Of AISpawnPosition: he is only heard.</summary>
    const int FarAway = 2;

    /// <summary>
    /// Looked up at each use, so that a test reads the battle it has just built and not one that
    /// was there when the class was loaded.
    /// </summary>
    static AIDataManager Registry => BotBattle.Registry;

    static SurvivalAIManager.AISpawnerManager Spawners => BotBattle.Manager.spawnerMgr;

    /// <summary>
    /// Gathers the bots of all players into a new array at each use, so the length is that of the
    /// moment. The order is that of the dictionary's values, which is why Placed[0] is taken as the
    /// first comer only while he is alone.
    /// </summary>
    static CharacterNetCore[] Placed => [.. Registry.AllAiWithPlayer.Values.SelectMany(static bots => bots).Select(static bot => bot.Get<CharacterNetCore>()!)];

    /// <summary>
    /// AmmoStacks splits a number of bullets into fractions of a stack and StackCount turns each
    /// back into pieces. 230 is 2.3 stacks: two whole ones of 30 and 0.3 × 30 = 9. 200 leaves no
    /// empty third stack, and 2 gives 0.02 × 30 = 0.6, which still counts as one bullet.
    /// </summary>
    [Theory]
    [InlineData(230, new[] { 30, 30, 9 })]
    [InlineData(200, new[] { 30, 30 })]
    [InlineData(2, new[] { 1 })]
    public void Bullets_are_hundredths_of_a_stack(int bullets, int[] stacks) =>
        Assert.Equal(stacks, BotLoadout.AmmoStacks(bullets).Select(static fraction => BotLoadout.StackCount(fraction, wholeStack: 30)));

    /// <summary>
    /// The rows fit distances rounded to the nearest five: 4 counts as 5 and 12 as 10, so both lie
    /// between 5 and 10, while 13 counts as 15 and is first found from 13 upwards. The point at 60
    /// is beyond each row's reach.
    /// </summary>
    [Theory]
    [InlineData(0, 2, new[] { 0f })]
    [InlineData(5, 10, new[] { 4, 12f })]
    [InlineData(13, 50, new[] { 13f })]
    public void Spawn_points_are_found_by_rings_of_five_metres(float min, float max, float[] found)
    {
        var points = new SceneObject("points").Add<AISpawnPosition>();
        // All points are 9 metres up, yet the one above the origin has to be found within 2
        // metres, so height must not count as distance.
        foreach (var x in (float[])[0, 4, 12, 13, 60]) points.AddPoint(new Vector3(x, 9, -x / 2));
        var result = new List<Vector3>();
        AISpawnPosition.GetPoints(Vector3.Zero, min, max, result);
        // Sorted, because the order in which the points are found is not part of the rule.
        Assert.Equal(found, result.Select(static point => point.X).Order());
    }

    [Fact]
    public void A_rule_for_all_teams_starts_at_the_last_landing_and_ends_inside_a_wave()
    {
        // Assert.True makes a cell that is not accepted fail here, and not later as a puzzling
        // number of bots.
        foreach (var cell in (string[])["SpawnerCreateRules.3.TriggerType=0", "SpawnerCreateRules.12.TriggerType=0", "SpawnerCreateRules.1.IntParam0=0", "AISpawnRules.1.TimingOfStart=1", "AISpawnRules.1.Amount=2", "AISpawnRules.1.EndingCondition=0|3"])
            Assert.True(ConfigOverrides.Add(cell));
        var game = new BotBattle(bots: 12);
        var ann = game.Battle.AddPlayer("ann");
        game.Begin().Shelter().Arm();
        Spawners.OnBattleStart();

        // Neither a second landing of the same player nor the landing of a bot may stand in for
        // ann, who is still in the air.
        foreach (var lander in (uint[])[game.Player.NetId, game.Player.NetId, Registry.GetAI(0).NetId]) EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, lander);
        Assert.Empty(Placed);
        EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, ann.NetId);
        Assert.Equal(2, Placed.Length);
        Assert.InRange(Vector3.Distance(Placed[0].Transform.Position, Placed[1].Transform.Position), 8, 55);
        // Two waves of two would make four. The rule ends at three, so the second wave has to stop
        // after its first bot.
        PassSeconds(100);
        Assert.Equal(3, Placed.Length);
        Assert.All(Placed, bot => Assert.InRange(Vector3.Distance(bot.Transform.Position, game.Player.Transform.Position), 35, 140));
    }

    [Fact]
    public void Two_bots_that_appear_one_after_the_other_are_no_mates()
    {
        var game = new BotBattle(bots: 6).Begin().Shelter();
        // Gives bots 0 and 1 the team "pair 0", 2 and 3 "pair 1", 4 and 5 "pair 2", so that
        // everybody has exactly one mate who could wrongly come next.
        for (var i = 0; i < 6; i++) Registry.GetSparedAI(i)!.Get<CharacterNetCore>()!.CharData.TeamId = $"pair {i / 2}";
        // ToList is needed: each RandomAIToClient call takes a bot, and the check below runs
        // through teams twice, which would otherwise send further bots.
        var teams = Enumerable.Range(0, 4).Select(_ => BotBattle.Manager.RandomAIToClient(aiType: 1, Vector3.UnitX * 60, null)!.Get<CharacterNetCore>()!.CharData.TeamId).ToList();
        Assert.All(teams.Zip(teams.Skip(1)), static pair => Assert.NotEqual(pair.First, pair.Second));
    }

    /// <summary>
    /// The circle has a radius of 60 around the player, so that distance is the border between
    /// kinds 3 and 4: the first has to lie inside the edge, the second outside. Kind 5 has to be
    /// close to him.
    /// </summary>
    [Theory]
    [InlineData(3, 10, 60)]
    [InlineData(4, 60, 110)]
    [InlineData(5, 0, 25)]
    public void A_place_by_the_circle_lies_on_the_right_side_of_its_edge(int kind, float least, float most)
    {
        var game = new BotBattle().Begin().Shelter();
        game.SetCircle(Vector3.Zero, radius: 60);
        BotBattle.Circle.poisoning = true;
        Assert.True(new SurvivalAIManager.AISpawner(BotBattle.Manager).SpawnAI(aiType: 3, kind));
        var bot = Assert.Single(Placed);
        Assert.InRange(Maths.LevelDistance(bot.Transform.Position, game.Player.Transform.Position), least, most);

        // The bot gets a second to take its gun in hand before that is looked at. Its level has to
        // be the aiType it was asked for with.
        game.Battle.Run(1);
        Assert.Equal((3, EStateType.Alive), (bot.CharData.level, bot.StateComp.CurStateType));
        var gun = bot.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Assert.True(gun.weaponPos == WeaponPos.Main && bot.CharDataOwner.bagItemData.Any(entry => entry.ItemID == gun.GetAmmoId()));
    }

    /// <summary>
    /// Row by row: armed and hidden from view, he gets an enemy; unarmed he gets none nearby, but
    /// one at FarAway; and a gun does not help where he stands in the open, since there is no
    /// unseen place.
    /// </summary>
    [Theory]
    [InlineData(true, true, 0, true)]
    [InlineData(false, true, 0, false)]
    [InlineData(false, true, FarAway, true)]
    [InlineData(true, false, 0, false)]
    public void An_enemy_comes_to_whoever_has_a_gun_or_far_away_and_where_nobody_can_see_it(bool isArmed, bool isSheltered, int place, bool comes)
    {
        var game = new BotBattle().Begin();
        if (isSheltered) game.Shelter();
        if (isArmed) game.Arm();
        Spawners.OnBattleStart();
        Assert.Equal(comes, new SurvivalAIManager.AISpawner(BotBattle.Manager).SpawnAI(aiType: 1, place));
    }

    [Fact]
    public void The_others_of_a_wave_come_on_the_same_side_of_a_wall_as_its_first()
    {
        var game = new BotBattle(bots: 12).Begin().Shelter().Arm();
        Spawners.OnBattleStart();
        // One spawner serves the whole wave, as the later bots are placed with regard to its
        // first.
        var wave = new SurvivalAIManager.AISpawner(BotBattle.Manager);
        Assert.True(wave.SpawnAI(aiType: 1, positionType: 0));
        var first = Placed[0].Transform.Position;
        // Wall takes an offset from the player, hence the subtraction. The wall stands 2 metres
        // from the first bot towards positive X and runs 200 metres along Z, so the X coordinate
        // alone tells the sides apart.
        game.Wall(first - game.Player.Transform.Position + Vector3.UnitX * 2, new Vector3(0.5f, 20, 200));
        while (Registry.SparedAICount > 0 && wave.SpawnAI(aiType: 1, positionType: 0)) { }
        // At least four, or the check of the sides would have little more than the first bot to
        // look at.
        Assert.InRange(Placed.Length, 4, 12);
        Assert.All(Placed, bot => Assert.True(bot.Transform.Position.X < first.X + 2));
    }

    /// <summary>
    /// The first cover is too narrow, the second is wide but only 1.8 metres high, and the third
    /// hides him both ways.
    /// </summary>
    [Theory]
    [InlineData(3, 4, false, false)]
    [InlineData(12, 1.8f, true, false)]
    [InlineData(12, 4, false, true)]
    public void Nobody_appears_where_the_camera_sees_past_or_over_the_player_s_cover(float width, float height, bool hasWallBehind, bool comes)
    {
        var game = new BotBattle().Begin();
        // A wall is centred on its offset and half of it is below the ground, so the height is
        // doubled: 4 becomes a box of 8 that reaches 4 metres up.
        game.Wall(Vector3.UnitZ * 1.5f, new Vector3(width, height * 2, 0.5f));
        if (hasWallBehind) game.Wall(Vector3.UnitZ * -0.8f, new Vector3(width, 16, 0.5f));
        Assert.Equal(comes, UnseenPlaces.IsFit(game.Player.Transform.Position + Vector3.UnitZ * 60));
    }

    [Fact]
    public void Nobody_appears_where_the_camera_sees_through_a_gap_as_the_player_turns()
    {
        const float GapLeft = -0.6f, GapRight = -0.2f, Width = 8;
        var game = new BotBattle().Begin();
        // The centres lie half a width from the gap's edges, at -4.6 and 3.8, which leaves 0.4
        // metres open. The gap is left of the middle, so the line straight ahead is covered and
        // only a turn opens the view.
        foreach (var x in (float[])[GapLeft - Width / 2, GapRight + Width / 2]) game.Wall(new Vector3(x, 0, 1.5f), new Vector3(Width, 16, 0.5f));
        Assert.False(UnseenPlaces.IsFit(game.Player.Transform.Position + Vector3.UnitZ * 60));
    }

    [Fact]
    public void Most_come_from_ahead()
    {
        var game = new BotBattle(bots: 12).Begin().Shelter().Arm();
        // The loop makes a new spawner for each bot, so that each is the first of its wave and
        // chooses its own direction. It goes on until nobody is left to spare.
        Spawners.OnBattleStart();
        while (Registry.SparedAICount > 0) new SurvivalAIManager.AISpawner(BotBattle.Manager).SpawnAI(aiType: 1, positionType: 0);
        var player = game.Player.Transform;
        // A positive dot product means the half in front of him, and 7 of 12 is the smallest
        // majority.
        Assert.InRange(Placed.Count(bot => Vector3.Dot(bot.Transform.Position - player.Position, player.Forward) > 0), 7, 12);
    }

    [Fact]
    public void Whoever_is_long_alone_is_sent_somebody_and_a_bot_left_behind_waits_again()
    {
        const int Lasting = 3;
        Assert.True(ConfigOverrides.Add($"AISpawnRules.{Lasting}.Interval=1000"));
        var game = new BotBattle(bots: 12).Begin().Shelter().Arm();
        var left = game.PlaceRifleman(game.Player.Transform.Forward * -240);
        Spawners.OnBattleStart();
        Spawners.CreateSpawner(Lasting);
        // A bot that is in play is not among the spared, so finding it there again shows that it
        // was taken back from its place 240 metres behind him.
        TestBattle.RunUntil(() => Registry.GetSparedAI(left.NetId) != null, "the bot to be taken back", seconds: 40);
        Assert.NotEmpty(Placed);
    }

    [Fact]
    public void Where_nobody_can_come_unseen_the_fifth_dies_in_the_feed_instead_and_so_does_the_eighth()
    {
        Assert.True(ConfigOverrides.Add("AISpawnRules.3.Amount=1"));
        var game = new BotBattle(bots: 12).Begin().Arm();
        Spawners.OnBattleStart();
        var spawner = new SurvivalAIManager.AISpawner(BotBattle.Manager);
        spawner.OnCreate(3);
        var feed = Playground.Record(Events.SERVER_BATTLE_HURT_INFO);
        // Select is lazy: the eight calls of Spawn happen while Assert.Equal runs through deaths,
        // so the check of Placed has to stay after it.
        var deaths = Enumerable.Range(1, 8).Select(_ =>
        {
            spawner.Spawn();
            return feed.Count;
        });
        Assert.Equal([0, 0, 0, 0, 1, 1, 1, 2], deaths);
        Assert.Empty(Placed);
    }

    [Fact]
    public void A_beginner_is_spared_shotguns_and_gets_nothing_without_a_weight_in_their_place()
    {
        const int Shotgun = 10106002, Launcher = 10107001;
        var guns = new SurvivalAIManager.AIEquipWeightData();
        // The shotgun's weight of 100 against 1 would win nearly each draw if it were let in, and
        // the launcher's zero must not be drawn in its stead. Only one gun remains, so the result
        // does not depend on luck.
        foreach (var (id, weight) in ((int, int)[])[(Shotgun, 100), (Launcher, 0), (BotBattle.Skylark, 1)]) guns.Add(id, weight);
        Assert.Equal(BotBattle.Skylark, guns.Draw(avoidsShotguns: true));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(CharacterDataManager.EasyBattles, 0)]
    public void The_first_weapon_of_a_host_s_very_first_battle_brings_one_bot(int roundsPlayed, int placed)
    {
        var game = new BotBattle().Begin().Shelter();
        CharacterDataManager.instance!.CompletedRoundCount = roundsPlayed;
        // The event is fired twice, and the second must not bring another bot.
        for (var i = 0; i < 2; i++) EventCenter.fire(Events.MSG_GUIDE_PICKUP_FIRST_WEAPON, game.Player.Identity);
        Assert.Equal(placed, Placed.Length);
        Assert.All(Placed, static bot => Assert.Contains(bot.Get<CharacterDataOwner>()!.bagItemData, static stack => stack.Count >= 20));
    }

    [Fact]
    public void The_last_enemy_comes_himself()
    {
        // FakeRate at 100 lets the first Spawn place nobody. The second has only one bot left and
        // has to place him alive in spite of the rate.
        foreach (var cell in new[] { "FakeRate=100", "Amount=1" }) Assert.True(ConfigOverrides.Add("AISpawnRules.1." + cell));
        new BotBattle(bots: 2).Begin().Shelter().Arm();
        var spawner = new SurvivalAIManager.AISpawner(BotBattle.Manager);
        spawner.OnCreate(1);
        spawner.Spawn();
        Assert.Empty(Placed);
        spawner.Spawn();
        Assert.False(Assert.Single(Placed).CharDataOwner.CheckIsDie());
    }

    [Fact]
    public void Staged_deaths_name_another_bot_and_the_last_one_dies_by_itself()
    {
        var game = new BotBattle(bots: 12);
        game.Battle.AddPlayer("ann");
        game.Begin();
        var feed = Playground.Record(Events.SERVER_BATTLE_HURT_INFO);
        while (BotBattle.Manager.RandomAINotifyDeath() is { } victim) Assert.True(victim.Get<CharacterDataOwner>()!.CheckIsDie());

        Assert.Equal(12, feed.Count);
        // All but the last line name a killer who is a bot in the registry and not the victim. For
        // the last bot nobody else is left, so he is his own killer.
        Assert.All(feed[..^1], static line => Assert.True(line.attackNetID != line.hitNetID && Registry.GetAI(line.attackNetID) != null));
        Assert.Equal(feed[^1].hitNetID, feed[^1].attackNetID);
        Assert.Contains(feed, static line => line.damageType == KillDamageType.WEAPON);
        Assert.DoesNotContain(feed, static line => ItemConfigUtils.GetWeaponType(line.weaponID) == WeaponType.Special);
        game.Battle.Run(3);
    }

    /// <summary>Else one counts as dead who is not, and nobody sends him.</summary>
    [Fact]
    public void A_staged_death_is_never_the_work_of_a_mate_who_could_not_hurt_him()
    {
        new BotBattle(bots: 8, teamSize: 2).Begin();
        // Replaces the teams of two by two of four, bots 0 to 3 and 4 to 7. Once one team is used
        // up, the rest have only mates left and must die by themselves.
        for (var i = 0; i < 8; i++) Registry.GetAI(i).Get<CharacterNetCore>()!.CharData.TeamId = $"bots{i / 4}";
        var feed = Playground.Record(Events.SERVER_BATTLE_HURT_INFO);
        while (BotBattle.Manager.RandomAINotifyDeath() is { } victim) Assert.True(victim.Get<CharacterDataOwner>()!.CheckIsDie());
        Assert.All(feed, static line => Assert.True(line.attackNetID == line.hitNetID || TeamOf(line.attackNetID) != TeamOf(line.hitNetID)));

        static string? TeamOf(uint netId) => CharacterManager.GetCharacterServer(netId)?.CharData.TeamId;
    }

    [Fact]
    public void The_shipped_rules_use_up_every_bot_before_the_last_circle_closes()
    {
        var game = new BotBattle(bots: 49).Begin().Shelter().Arm();
        Spawners.OnBattleStart();
        EventCenter.fire(Events.SERVER_ON_PLAYER_GROUNDED, game.Player.NetId);
        var levels = BotBattle.Circle.PoisonCircleSetting.PoisonCircleLevels;
        PassSeconds(levels[0].PoisonSafeTime);
        // Starts at 1, because the first level has only its waiting time, and stops before the
        // last level, by which time all bots have to be used up.
        for (var index = 1; index < levels.Length - 1; index++)
        {
            BotBattle.Circle.LevelIndex = index;
            // Before it shrinks, the circle of a level still has the radius of the level before.
            // The events and waits below then follow the course of a real level: circle chosen,
            // waiting time, shrinking, moving time.
            game.SetCircle(Vector3.Zero, levels[index - 1].CircleRadius);
            EventCenter.fire(Events.PosionCircleChangeComplete, BotBattle.Circle.InnerCenter);
            PassSeconds(levels[index].PoisonSafeTime);
            EventCenter.fire(Events.MSG_POISON_CIRCLE_SHRUNK_START);
            PassSeconds(levels[index].CircleMoveTime);
            if (index == 3) Assert.InRange(Registry.SparedAICount, 8, 20);
        }
        Assert.Equal(0, Registry.SparedAICount);
        // Fewer than the 49 are placed although none is left to spare, so the others were used up
        // without ever standing in the world.
        Assert.InRange(Placed.Length, 21, 32);
    }

    /// <summary>For the spawners alone.</summary>
    static void PassSeconds(int seconds)
    {
        // Ten steps of 0.1 for each second. Nothing else of the battle moves on, so the placed
        // bots neither walk nor fight meanwhile.
        for (var step = 0; step < seconds * 10; step++) Spawners.FixedUpdate(0.1f);
    }
}
