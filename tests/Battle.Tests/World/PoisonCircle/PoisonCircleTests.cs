/*
 * Plays whole battles with short, made-up circle levels and checks what the poison does to
 * players, sounds, sky, shaders and map. UseLevels writes the levels as config overrides, which
 * has to happen before a battle is begun; Start does both and adds a second player. Most tests
 * then wait until Circle reports Poisoning, and count their seconds from there. Places are chosen
 * so that a player is clearly inside, outside or just on the edge.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Home;
using Tavrin.Net;
using Tavrin.Render;
using Tavrin.View;
using Tavrin.World;

namespace Tavrin.Battle.Tests.World;

public sealed class PoisonCircleTests
{
    /// <summary>
    /// Looked up anew at each use, so it belongs to the battle that is running and needs one to be
    /// there.
    /// </summary>
    static PoisonCircle Circle => BattleHelper.GetNetManager<PoisonCircle>()!;

    [Fact]
    public void It_counts_down_shrinks_and_goes_on_level_by_level_and_the_map_is_told()
    {
        // A row holds the radius, the reach for drawing the centre, the seconds of rest, the
        // seconds of shrinking and the damage per second.
        var battle = Start(new(1200, 0, 4, 1, 0), new(300, 50, 2, 3, 0), new(100, 0, 1, 2, 0), new(100, 0, 2, 4, 0));
        var trace = new EventTrace().Of(Events.MSG_POISON_CIRCLE_SHRUNK_START, Events.MSG_POISON_CIRCLE_SHRUNK_END)
            .Of(Events.PoisonCircleLvChange).Of(Events.UPDATE_REMAIN_SAFE_TIME)
            .Of(Events.MAP_UPDATE_SAFE_TIME, static safe => $"{safe.outerRadius} to {safe.innerRadius} in {safe.safeTime}+{safe.circleMoveTime}");
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");
        // Kept now, because the circle must end up on this centre once the level is over.
        var safeCentre = Circle.InnerCenter;

        battle.Run(3.5);
        // After 2 seconds of rest, 1.5 of the 3 seconds of shrinking have passed, half the way
        // from 1200 to 300. At 300 metres a second the tolerance allows for 0.05 seconds.
        Assert.Equal(750, Circle.OuterRadius, tolerance: 15f);
        Assert.Equal(new Vector4(Circle.OuterCenter, Circle.OuterRadius), Shaders.Globals.GetVector(TavrinLightingSettings.LightCenterID));
        var wall = Circle.PoisonArea.Parent!.Children.Single(static child => child.SceneObject.Layer == ELayer.PoisonCircle);
        Assert.Equal((Circle.OuterCenter, 2 * Circle.OuterRadius), (wall.Position, wall.LocalScale.X));
        battle.Run(2);
        // At 5.5 seconds the level, 2 + 3 long, is over, and the next one still rests for its
        // first second.
        Assert.Equal((300, safeCentre), (Circle.OuterRadius, Circle.OuterCenter));
        // This brings the time to 8.3 seconds: the second level ended at 8, and the third has
        // announced itself but not yet counted down to 1.
        battle.Run(2.8);

        Assert.Equal(
        [
            "MSG_POISON_CIRCLE_SHRUNK_END", "PoisonCircleLvChange 1", "UPDATE_REMAIN_SAFE_TIME 2", "MAP_UPDATE_SAFE_TIME 1200 to 300 in 2+3",
            "UPDATE_REMAIN_SAFE_TIME 1", "UPDATE_REMAIN_SAFE_TIME 0", "MSG_POISON_CIRCLE_SHRUNK_START",
            "MSG_POISON_CIRCLE_SHRUNK_END", "PoisonCircleLvChange 2", "UPDATE_REMAIN_SAFE_TIME 1", "MAP_UPDATE_SAFE_TIME 300 to 100 in 1+2",
            "UPDATE_REMAIN_SAFE_TIME 0", "MSG_POISON_CIRCLE_SHRUNK_START",
            "MSG_POISON_CIRCLE_SHRUNK_END", "PoisonCircleLvChange 3", "UPDATE_REMAIN_SAFE_TIME 2", "MAP_UPDATE_SAFE_TIME 100 to 100 in 2+4",
        ], trace.Take());
        battle.Leave();
        Assert.False(Shaders.HasKeyword(TavrinLightingSettings.LIGHT_AREA_CIRCLE_KEYWORD));
    }

    [Theory, InlineData(1150), InlineData(5)]
    public void The_hint_to_keep_to_the_safe_area_comes_as_the_circle_shrinks(int nextRadius)
    {
        var battle = Start(new(1200, 0, 4, 1, 0), new(nextRadius, 0, 2, 3, 0));
        battle.Place(battle.Player, Circle.OuterCenter);
        var hints = Playground.Record(Events.MSG_GUIDE_START_INDEX);
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");
        battle.Run(0.2);
        // The circle still rests here for almost 2 seconds, so a hint now would be too early.
        Assert.DoesNotContain(GuideType.Shrink, hints);
        TestBattle.RunUntil(() => hints.Contains(GuideType.Shrink), "the hint");
        Assert.True(Circle.remainCircleMoveTime > 0);
    }

    [Fact]
    public void The_next_circle_comes_to_a_beginner()
    {
        var battle = Start(new(1000, 0, 2, 1, 0), new(200, 60, 100, 1, 0));
        Assert.True(CharacterDataManager.instance!.IsBeginner);
        TestBattle.RunUntil(static () => Circle.LevelIndex == 1, "the next level");
        // The row's 60 metres are measured from the beginner himself, not from the middle of the
        // old circle.
        Assert.InRange(Maths.LevelDistance(Circle.InnerCenter, battle.Player.Transform.Position), 0, 60);
    }

    [Fact]
    public void Equal_radii_and_times_of_0_pass_in_a_few_frames_and_end_at_the_last_radius()
    {
        var battle = Start(new(100, 0, 3, 1, 0), new(100, 0, 0, 5, 0), new(40, 0, 0, 0, 0));

        // The second row alone would shrink for 5 seconds, so the run of 4 shows that equal radii
        // are not waited for.
        battle.Run(4);

        // The table is filled up to eight rows, so the last index is 7, and the left-over rows
        // keep the radius of 40.
        Assert.Equal((7, 40, Vector3.Zero), (Circle.LevelIndex, Circle.OuterRadius, Circle.PoisonArea.LocalScale));
    }

    [Fact]
    public void It_hurts_each_second_outside_and_not_on_the_edge_until_it_is_switched_off_or_the_battle_ends()
    {
        // The arena lies at the map's corner; the edge of this circle passes 200 m east of it.
        UseLevels(new(1000, 0, 5, 1, 0), new(1000, 0, 100, 1, 3));
        var arena = new Arena();
        var edge = Arena.Center + new Vector3(200, 0, 0);
        Arena.Box(new Vector3(200, -0.5f, 0), new Vector3(20, 1, 20), ETag.Stone);
        // The player stands 5 metres within the edge; Red is put right on it later, and Blue stays
        // outside.
        arena.Battle.Place(arena.Battle.Player, edge + Vector3.UnitX * 5);
        Arena.Fell(arena.Blue2, arena.Red);
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");
        arena.Battle.Place(arena.Red, edge);
        var whole = HealthOf(arena.Red);

        arena.Battle.Run(2.1);
        // Two ticks of 3 fall within 2.1 seconds. Red on the edge counts as in the poison area, as
        // the next line shows, yet loses nothing.
        Assert.Equal([whole, whole, whole - 6], [HealthOf(arena.Battle.Player), HealthOf(arena.Red), HealthOf(arena.Blue)]);
        Assert.Equal([false, true, true], [arena.Red.CharData.InPoisonArea, arena.Blue.CharData.InPoisonArea, arena.Blue2.CharData.InPoisonArea]);

        Circle.CloseDamge = true;
        arena.Battle.Run(1);
        // The switch is turned back before the end of the battle is fired, so that the last second
        // tests the end alone.
        Circle.CloseDamge = false;
        EventCenter.fire(Events.SERVER_END_BATTLE);
        arena.Battle.Run(1);
        Assert.Equal(whole - 6, HealthOf(arena.Blue));
    }

    [Fact]
    public void The_tick_that_kills_the_last_but_one_spares_the_winner()
    {
        // Both players are outside a circle of radius 1, and a tick of 500 is meant to kill at
        // once, so one tick could take both.
        var battle = Start(new(1, 0, 2, 1, 0), new(1, 0, 100, 1, 500));
        var players = CharacterManager.GetAllPlayersServer()!.Values.ToList();

        TestBattle.RunUntil(() => players.Exists(static player => player.IsDied), "a death");
        // Longer than a second, so that another tick would have fallen due after the death.
        battle.Run(1.1);

        Assert.Single(players, static player => !player.IsDied);
    }

    [Fact]
    public void Outside_the_player_hears_the_poison_every_two_seconds()
    {
        var ground = new Playground(Start(new(980, 0, 6, 1, 0), new(980, 0, 100, 1, 0)));
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");

        ground.Battle.Run(1);
        Assert.True(Shaders.HasKeyword(TavrinLightingSettings.LIGHT_AREA_CIRCLE_KEYWORD));
        var clearSky = Atmosphere.Sky!.GetVector("_Rotation");
        // A positive product means that the clear side of the sky lies towards the circle's centre
        // as the player sees it.
        Assert.True(Vector3.Dot(new(clearSky.X, 0, clearSky.Z), Circle.OuterCenter - ground.Actor.Transform.Position) > 0, "The sky is clear on the wrong side.");
        Assert.Equal(2, Ears.Starts(4.5).Count(static start => start.Sound == AudioConst.RingOfPoison));
        // One sound may still ring out while the next has started, hence up to two.
        Assert.InRange(Ears.InUse.Count(static sound => sound == AudioConst.RingOfPoison), 1, 2);
        ground.Place(new Vector3(30, 0, 30));
        Assert.DoesNotContain(Ears.Starts(3), static start => start.Sound == AudioConst.RingOfPoison);
        Assert.DoesNotContain(AudioConst.RingOfPoison, Ears.InUse);
        Assert.False(ground.Actor.Core.CharData.InPoisonArea);
    }

    [Fact]
    public void It_lifts_from_whoever_wins_outside_the_circle()
    {
        _ = new HudRig(Start(new(1, 0, 3, 1, 0), new(1, 0, 100, 1, 0)));
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");
        // The sound must be heard first, or its absence after the victory would prove nothing.
        Assert.Contains(Ears.Starts(2.5), static start => start.Sound == AudioConst.RingOfPoison);

        HomeRig.Script("ViewHelper.showView(ViewType.VictoryView)");

        Assert.DoesNotContain(Ears.Starts(2.5), static start => start.Sound == AudioConst.RingOfPoison);
        Assert.False(Shaders.HasKeyword(TavrinLightingSettings.LIGHT_AREA_CIRCLE_KEYWORD));
        Assert.Equal(Vector3.Zero, Atmosphere.Sky!.GetVector("_Rotation").AsVector3());
    }

    [Fact]
    public void Who_dies_in_the_poison_hears_no_more_of_it_while_he_watches_a_mate_in_the_circle()
    {
        UseLevels(new(980, 0, 3, 1, 0), new(980, 0, 100, 1, 0));
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        _ = new Playground(battle.Begin());
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");
        // The mate is moved inside, so that whoever is watched is out of the poison while the dead
        // player's own place is not.
        battle.Place(mate, Circle.OuterCenter);
        Assert.Contains(Ears.Starts(2.5), static start => start.Sound == AudioConst.RingOfPoison);

        battle.Player.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        TestBattle.RunUntil(static () => CharacterManager.GetLocalCharacterSoul() != null, "him to watch his mate", seconds: 20);

        // The window of 4.5 seconds is longer than two of the sound's periods, so a sound that
        // goes on could not slip through.
        Assert.DoesNotContain(Ears.Starts(4.5), static start => start.Sound == AudioConst.RingOfPoison);
    }

    [Fact]
    public void A_map_that_is_made_anew_within_a_level_shows_the_way_to_the_safe_zone_and_how_far_the_poison_has_come()
    {
        const string Bar = "BattleMap/littleMap/bgPoisonHint/Slider";
        var hud = new HudRig(Start(new(1000, 0, 2, 1, 0), new(1, 0, 3, 4, 0)));
        TestBattle.RunUntil(static () => Circle.Poisoning, "the poison");
        // The first pass checks the map as it was made, the second the one made anew by the event
        // at the end of the first.
        for (var time = 0; time < 2; time++)
        {
            hud.Battle.Run(0.5);
            Assert.True(hud.Shows("BattleMap/littleMap/recLittleMap/map/whiteline"));
            Assert.Equal(Maths.LevelDistance(Circle.InnerCenter, hud.Player.Transform.Position), int.Parse(hud.Text(Bar + "/person/Text").TrimEnd('m')), tolerance: 2f);
            // As after a lost connection.
            EventCenter.fire(Events.SHOW_BATTLE_VIEW, EPlayMode.SurvivalMode, canIsTriggerLuaBoo: true);
        }
        TestBattle.RunUntil(static () => Circle.OuterRadius < 500, "half of the way", seconds: 6);
        // From 1000 to 1 the radius passes 500 about half-way, and the slider shows the part
        // already covered.
        Assert.Equal(0.5f, hud[Bar].Get<Slider>()!.Part, tolerance: 0.05f);
    }

    static float HealthOf(CharacterNetCore player) => player.CharData.currentHealth;

    /// <summary>Two players, so that the battle goes on.</summary>
    static TestBattle Start(params PoisonCircleLevel[] levels)
    {
        UseLevels(levels);
        var battle = TestBattle.Survival();
        battle.AddPlayer("other");
        return battle.Begin();
    }

    /// <summary>The rows that are left over keep the last radius, and take no time.</summary>
    static void UseLevels(params PoisonCircleLevel[] levels)
    {
        const int Rows = 8;
        for (var row = 1; row <= Rows; row++)
        {
            // At least one level must be given, since the left-over rows take their radius from
            // the last one.
            var level = row <= levels.Length ? levels[row - 1] : new PoisonCircleLevel(levels[^1].CircleRadius, 0, 0, 0, 0);
            // Columns are named after the record's properties, so the second row of radius 300
            // becomes "PoisonCircleConfig.2.CircleRadius=300".
            foreach (var column in typeof(PoisonCircleLevel).GetProperties())
                ConfigOverrides.Add($"PoisonCircleConfig.{row}.{column.Name}={column.GetValue(level)}");
        }
    }
}
