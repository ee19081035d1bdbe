/*
 * Checks how bots fight, flee, heal, move and see, by staging small scenes around one player and
 * letting battle time run. Most tests begin a BotBattle, place a bot, wait with RunUntilState for
 * a named state of its mind, change the scene and then wait for the reaction or count what
 * happens. Callbacks given to Playground.Watch run again and again while time passes, and often
 * set the player's health back to 100 so that the fight can go on. Where the bot's own decisions
 * would disturb, its state machine is destroyed and it is given orders directly.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.World;

namespace Tavrin.Battle.Tests;

public class SurvivalBotTests
{
    const int Revolver = 10201001, DoubleBarrel = 10106001, WornBush = 30400001;

    /// <summary>
    /// Offsets made from it are relative to the player in BotBattle's Place, PlaceRifleman and
    /// Wall. Battle.Place, however, takes a position in the world, so there the player's position
    /// has to be added.
    /// </summary>
    static readonly Vector3 Ahead = Vector3.UnitZ;

    [Fact]
    public void A_bot_turns_to_the_player_misses_at_first_fires_in_bursts_moves_between_them_and_reloads()
    {
        // Shots go where they are aimed, and a reload comes soon, whatever it draws.
        foreach (var cell in (string[])["AccRange_Base=0", "AccRange_Max=0", "AccRateRun=0", "AccRateRun2=0", "Magzine=15"])
            ConfigOverrides.Add($"Weapon.{BotBattle.Skylark}.{cell}");
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 45, level: 2);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        var shots = new List<(double Time, float Degrees, Vector3 Place)>();
        // The angle lies between where the bot faces and where the player is. It says nothing of
        // the aim, which is meant to miss at first.
        BotBattle.MindOf(bot).SetAfterOneShootFunc(() => shots.Add((Time.Now, Maths.Angle(bot.Transform.Forward, game.Player.Transform.Position - bot.Transform.Position), bot.Transform.Position)));
        var firstHit = double.MaxValue;
        Playground.Watch(20, () =>
        {
            // Has to come before the health is restored, or no hit would be noticed. Min keeps the
            // earliest.
            if (game.Player.CharDataOwner.currentHealth < 100) firstHit = Math.Min(firstHit, Time.Now);
            game.Player.CharDataOwner.SetCurrentHealth(100);
            // It would run up to somebody who does not fire back.
            TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
        });

        Assert.All(shots, static shot => Assert.InRange(shot.Degrees, 0, 15));
        // A burst starts with the first shot and with each one that comes more than 0.8 seconds
        // after the shot before. Shots at 0, 0.1, 0.2 and 1.5 make two bursts, starting at 0 and
        // 1.5.
        var burstStarts = shots.Where((shot, i) => i == 0 || shot.Time - shots[i - 1].Time > 0.8).ToArray();
        // Counts from one start up to the next, and for the last burst up to the end: 3 and 1 in
        // the example above.
        var shotsOfBursts = burstStarts.Select((start, i) => shots.Count(shot => shot.Time >= start.Time && (i == burstStarts.Length - 1 || shot.Time < burstStarts[i + 1].Time)));
        // The middle value of the sorted counts, so that a burst cut short by a reload or by the
        // end of the watch does not matter.
        Assert.InRange(shotsOfBursts.Order().ElementAt(burstStarts.Length / 2), 3, Configs.AIConfig[2].HitMax);
        // The whole first burst has to miss. The upper bound catches the case of no hit at all, in
        // which firstHit is still double.MaxValue.
        Assert.InRange(firstHit, burstStarts[1].Time, Time.Now);
        Assert.True(shots.Count > Configs.Weapon[BotBattle.Skylark].Magzine, "It has not reloaded.");
        // At least one burst has to start more than 3 metres from where the first did, which shows
        // that the bot moves between them.
        Assert.Contains(burstStarts, shot => Vector3.Distance(shot.Place, burstStarts[0].Place) > 3);
    }

    [Theory]
    [InlineData(BotBattle.Skylark), InlineData(Revolver)]
    public void From_near_a_bot_leaves_the_player_in_peace_only_to_reload(int gun)
    {
        const float SlowestShotsSeconds = 1.6f;
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 7, level: 1, (Configs.Weapon_Slot[gun].AmmoID, 120), (gun, 1));
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        game.Battle.Run(1);
        var (calm, longestCalm) = (0f, 0f);
        // Each shot starts the count of quiet seconds anew.
        BotBattle.MindOf(bot).SetAfterOneShootFunc(() => calm = 0);
        Playground.Watch(15, () =>
        {
            game.Player.CharDataOwner.SetCurrentHealth(100);
            // Reloading holds the count at zero, so only time in which the bot neither shoots nor
            // reloads adds up.
            calm = AgentActionFactory.IsReloading(bot.Actor.AgentState) ? 0 : calm + Time.Delta;
            longestCalm = MathF.Max(longestCalm, calm);
        });
        // The lower bound fails a run in which the count never grew and nothing was measured.
        Assert.InRange(longestCalm, 0.1f, SlowestShotsSeconds);
    }

    [Fact]
    public void A_bot_fires_again_before_its_revolver_is_full()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 7, level: 1, (Configs.Weapon_Slot[Revolver].AmmoID, 60), (Revolver, 1));
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        var (lastShot, longestCalm, shots) = (Time.Now, 0.0, 0);
        BotBattle.MindOf(bot).SetAfterOneShootFunc(() => (lastShot, shots) = (Time.Now, shots + 1));
        Playground.Watch(20, () =>
        {
            game.Player.CharDataOwner.SetCurrentHealth(100);
            // Reloading counts here, unlike in the test above: a revolver filled up to the last
            // round would take longer than the 3.2 seconds allowed.
            longestCalm = Math.Max(longestCalm, Time.Now - lastShot);
        });
        Assert.InRange(longestCalm, 0.1, 3.2);
        // Without this, a bot that hardly had to reload could pass.
        Assert.True(shots > 2 * Configs.Weapon[Revolver].Magzine, "It has not reloaded twice.");
    }

    [Fact]
    public void A_bot_that_has_fled_fires_back_before_it_flees_again()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 15, level: 4);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        var mind = BotBattle.MindOf(bot);
        // Makes flight the choice at every hit, so that only the rule under test can hold the bot
        // back.
        mind.stateMachine!.SetFloat(AIStateMachine.PARAMETERS_ESCAPE_RATE, 100);
        var (flightsSinceShot, mostFlights, wasFleeing) = (0, 0, false);
        mind.SetAfterOneShootFunc(() => flightsSinceShot = 0);
        Playground.Watch(25, () =>
        {
            // Reports a hit at each step, without harm, so that there is always a reason to flee.
            bot.Actor.OnHit(game.Player.Transform.Position);
            var isFleeing = BotBattle.StateOf(bot) == nameof(StateAIEscape);
            // Counts only the step into the state, not each step spent in it. A shot sets the
            // count to zero, so 2 would mean two flights with no shot between them.
            if (isFleeing && !wasFleeing) flightsSinceShot++;
            wasFleeing = isFleeing;
            mostFlights = Math.Max(mostFlights, flightsSinceShot);
        });
        // Exactly 1: zero would mean that it has not fled at all.
        Assert.Equal(1, mostFlights);
    }

    [Theory]
    [InlineData("heals"), InlineData("runs from the poison"), InlineData("fights another")]
    [InlineData("looks over a fence"), InlineData("stands in the same place")]
    public void A_bot_turns_on_a_player_who_comes_close_whatever_it_is_about(string bots)
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 100, level: 4, (BotBattle.RifleAmmo, 120), (BotBattle.Skylark, 1), (BotBattle.FirstAidKit, 1));
        game.Battle.Run(1);
        // The player will appear 4 metres to the side, except in the last case, where he stands in
        // the bot's very place.
        var beside = Vector3.UnitX * 4;
        switch (bots)
        {
            case "heals":
                bot.CharDataOwner.SetCurrentHealth(30);
                BotBattle.RunUntilState(bot, nameof(StateAITreatment));
                break;
            case "runs from the poison":
                // The bot is 100 metres out, and the near edge of this circle is at 180, so it has
                // to run.
                game.SetCircle(Ahead * 200, radius: 20);
                BotBattle.Circle.poisoning = true;
                BotBattle.RunUntilState(bot, nameof(StateAIEscapePoison));
                break;
            case "fights another":
                game.PlaceRifleman(Ahead * 115);
                BotBattle.RunUntilState(bot, nameof(StateAIAttack));
                break;
            case "looks over a fence":
                // The centre is 0.6 up and the fence 1.2 high, so it stands on the ground. At 2
                // metres aside it is halfway between the bot and the player's coming place.
                game.Wall(bot.Transform.Position - game.Player.Transform.Position + new Vector3(2, 0.6f, 0), new Vector3(0.2f, 1.2f, 20));
                break;
            default:
                beside = Vector3.Zero;
                break;
        }

        game.Battle.Place(game.Player, bot.Transform.Position + beside);
        // The bot has to have the player as its target and be firing within two seconds. The hit
        // may take longer, since the first shots can miss.
        TestBattle.RunUntil(() => BotBattle.MindOf(bot) is { IsFiring: true } mind && mind.AttackTarget == game.Player.Actor, "a shot at him", seconds: 2);
        TestBattle.RunUntil(() => game.Player.CharDataOwner.currentHealth < 100, "a hit", seconds: 10);
    }

    [Theory]
    [InlineData(0, true), InlineData(0.05f, true), InlineData(0.5f, false)]
    public void A_bot_that_fights_another_turns_on_a_player_who_fires_at_it_or_close_past_it(float aside, bool turns)
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 25);
        game.PlaceRifleman(Ahead * 25 + Vector3.UnitX * 12);
        var mind = BotBattle.MindOf(bot);
        // The test means something only once the bot has the other one as its target.
        TestBattle.RunUntil(() => mind.AttackTarget != null && mind.AttackTarget != game.Player.Actor, "its fight", seconds: 10);
        var hasTurned = false;
        Playground.Watch(2, () =>
        {
            var way = bot.Transform.Position - game.Player.Transform.Position;
            // Turns the line of fire aside in proportion to the distance. At 25 metres, 0.05
            // passes the bot by 1.25 metres and 0.5 by 12.5.
            game.Player.Transform.Rotation = Maths.LookRotation(new Vector3(way.X + aside * way.Z, 0, way.Z));
            TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
            // One moment is enough: the bot may turn back to its first enemy afterwards.
            hasTurned |= mind.AttackTarget == game.Player.Actor;
        });
        Assert.Equal(turns, hasTurned);
    }

    [Fact]
    public void A_shot_at_arms_length_hits_though_the_muzzle_is_beyond_the_enemy()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 100, level: 4);
        var mind = BotBattle.MindOf(bot);
        // Taken out far away and before the move, so that the bot does not begin a fight of its
        // own when it stands before the player.
        mind.DestroyStateMachine();
        game.Battle.Place(bot, game.Player.Transform.Position + Ahead * 0.6f);
        mind.LookDir(-Ahead);
        mind.AttackTarget = game.Player.Actor;
        game.Battle.Run(2);
        mind.Fire(-Ahead);
        game.Battle.Run(1);
        // Below 100 the shot has hit, and above 0 the player has survived it.
        Assert.InRange(game.Player.CharDataOwner.currentHealth, 1, 99);
    }

    [Fact]
    public void A_bot_steps_away_from_an_enemy_who_stands_at_its_very_place()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 6, level: 4);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        var place = Vector3.Zero;
        // Waits until the bot has stood still for a tenth of a second. From a bot still on its
        // way, the distance checked below could come without any wish to step aside.
        while (place != bot.Transform.Position)
        {
            place = bot.Transform.Position;
            game.Battle.Run(0.1);
        }
        game.Battle.Place(game.Player, place);
        TestBattle.RunUntil(() => BotBattle.MindOf(bot).MetresTo(game.Player.Actor) > 1, "it to step away", seconds: 6);
    }

    /// <summary>
    /// The lower bounds keep a bot from killing at once, the upper ones from being harmless. Level
    /// 1 has no upper bound, so the player may outlive the test.
    /// </summary>
    [Theory]
    [InlineData(1, BotBattle.Skylark, 5, double.MaxValue)]
    [InlineData(4, BotBattle.Skylark, 1.5, 12)]
    [InlineData(4, DoubleBarrel, 1.5, 12.9)]
    public void The_level_decides_how_long_a_player_in_the_open_lives(int level, int gun, double least, double most)
    {
        var game = new BotBattle().Begin();
        game.Place(Ahead * 20, level, (Configs.Weapon_Slot[gun].AmmoID, 60), (gun, 1));
        var start = Time.Now;
        // Giving up after 13 seconds is part of the condition, so a survivor does not fail here
        // but at the range below. Both limits of level 4 are under 13, so there a survivor does
        // fail.
        TestBattle.RunUntil(() => game.Player.CharDataOwner.CheckIsDie() || Time.Now - start > 13, "his death");
        Assert.InRange(Time.Now - start, least, most);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Of_two_who_meet_a_player_one_fights_the_other_unless_he_is_easy_prey(bool firesBack)
    {
        var game = new BotBattle().Begin();
        var first = game.PlaceRifleman(Ahead * 12);
        BotBattle.RunUntilState(first, nameof(StateAIAttack));
        game.Battle.Place(game.Player, game.Player.Transform.Position);
        // A single shot is what makes him more than easy prey when the second bot arrives.
        if (firesBack) TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
        var second = game.PlaceRifleman(Ahead * -14);
        BotBattle.RunUntilState(second, nameof(StateAIAttack));
        game.Battle.Run(0.5);
        Assert.Same(game.Player.Actor, BotBattle.MindOf(first).AttackTarget);
        // If he fires back, the second bot turns on the first. If not, both go for the player.
        Assert.Same(firesBack ? first.Actor : game.Player.Actor, BotBattle.MindOf(second).AttackTarget);
    }

    [Fact]
    public void Who_does_not_fire_back_is_hit_more_often()
    {
        var game = new BotBattle().Begin();
        game.PlaceRifleman(Ahead * 20);
        // Both counts come from the same battle, one after the other. Hits returns a float to keep
        // the fraction: 30 to 20 is 1.5, which whole numbers would cut to 1 and so fail.
        Assert.InRange(Hits(firesBack: false) / Hits(firesBack: true), 1.4f, 4);

        float Hits(bool firesBack)
        {
            var (hits, nextShot) = (0, Time.Now);
            Playground.Watch(40, () =>
            {
                // Counts the steps in which health was lost. Two hits within one step are one.
                if (game.Player.CharDataOwner.currentHealth < 100) hits++;
                game.Player.CharDataOwner.SetCurrentHealth(100);
                if (!firesBack || Time.Now < nextShot) return;
                nextShot = Time.Now + 1;
                TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
            });
            return hits;
        }
    }

    [Fact]
    public void A_shot_from_a_run_goes_where_it_was_meant_to_though_the_enemy_runs_on()
    {
        const float RunSpeed = 6, TurnSeconds = 2;
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 60, level: 4);
        var mind = BotBattle.MindOf(bot);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        // Holds, for each shot from a run, how far it passes the chest. More than half must pass
        // within 0.3 metres, and an empty list fails too, as at least one is asked for.
        var fromRun = new List<float>();
        mind.SetAfterOneShootFunc(() =>
        {
            var gun = mind.GetCurrentWeapon()!;
            var toChest = game.Player.Actor.CharBone.GetBone(CharacterBonePartType.Spine1)!.Position - gun.FirePosition;
            // The length of the cross product of a direction of length 1 and the way to the chest
            // is the distance between the chest and the line of fire. A chest 20 metres off and an
            // error of 0.01 radians give 0.2 metres.
            if (bot.Actor.Running) fromRun.Add(Vector3.Cross(Vector3.Transform(Ahead, gun.FireRotation), toChest).Length());
        });
        var start = Time.Now;
        Playground.Watch(25, () =>
        {
            game.Player.CharDataOwner.SetCurrentHealth(100);
            // He runs 2 seconds to one side and 2 seconds back, 12 metres each way, so he stays in
            // front of the bot for the whole watch.
            game.Player.Transform.Position += Vector3.UnitX * ((Time.Now - start) % (2 * TurnSeconds) < TurnSeconds ? RunSpeed : -RunSpeed) * Time.Delta;
        });
        // This bot means to hit with three of four.
        Assert.InRange(fromRun.Count(static metres => metres < 0.3f), fromRun.Count / 2 + 1, fromRun.Count);
    }

    [Fact]
    public void A_bot_that_turns_back_to_its_enemy_has_no_new_patience_with_him()
    {
        var game = new BotBattle().Begin();
        var mind = BotBattle.MindOf(game.PlaceRifleman(Ahead * 35));
        var other = game.PlaceRifleman(Ahead * 100);
        TestBattle.RunUntil(() => mind.AttackTarget == game.Player.Actor, "its fight", seconds: 3);
        var start = mind.AttackStartTime;
        // A second passes so that a start time set anew would differ from the old one.
        game.Battle.Run(1);
        mind.AttackTarget = other.Actor;
        mind.AttackTarget = game.Player.Actor;
        Assert.Equal(start, mind.AttackStartTime);
    }

    [Fact]
    public void A_bot_holds_its_fire_behind_a_wall_and_at_its_own_team()
    {
        // The two riflemen are bot2 and bot3, and the shared team makes them mates.
        var game = new BotBattle(teamSize: 2, backend: new TestBackend { Teams = { ["bot2"] = "bots", ["bot3"] = "bots" } }).Begin();
        var bot = game.PlaceRifleman(Ahead * 20, level: 4);
        var mate = game.PlaceRifleman(Ahead * 24, level: 4);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        Assert.Same(game.Player.Actor, BotBattle.MindOf(bot).AttackTarget);

        game.Wall(Ahead * 5, new Vector3(600, 20, 0.4f));
        var shots = 0;
        // A burst already begun may end before shots are counted.
        game.Battle.Run(1);
        BotBattle.MindOf(bot).SetAfterOneShootFunc(() => shots++);
        game.Battle.Run(8);
        // Three things at once: no shot fired, the player unhurt behind the wall, and the mate 4
        // metres behind the bot unhurt.
        Assert.Equal((0, 100, 100), (shots, game.Player.CharDataOwner.currentHealth, mate.CharDataOwner.currentHealth));
    }

    [Fact]
    public void Smoke_leaves_and_a_worn_bush_hide_the_player_until_the_bot_is_near()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 90);
        var mind = BotBattle.MindOf(bot);
        mind.DestroyStateMachine();
        // The bot was placed 90 metres off and comes near only after its mind has been stilled, so
        // no fight begins before the first look.
        game.Battle.Place(bot, game.Player.Transform.Position + Ahead * 15);
        var bush = new SceneObject("bush");
        // The bush first stands 5 metres aside, where it hides nobody. This shows that the player
        // is seen without cover.
        bush.Transform.Position = game.Player.Transform.Position + Vector3.UnitX * 5;
        bush.Add<SightCover>().Places = [Vector3.UnitY * 0.3f];
        Assert.True(IsSeen());

        SmokeCloud.Rise(game.Player.Transform.Position + Ahead * 8);
        Assert.False(IsSeen());
        // A shot does not give him away through smoke, whereas behind leaves the same shot does,
        // further below.
        TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
        Assert.False(IsSeen());
        // Long enough for the smoke to be gone.
        game.Battle.Run(50);
        Assert.True(IsSeen());

        bush.Transform.Position = game.Player.Transform.Position;
        // Crouching comes before the look, since the bush's cover is low, only 0.3 metres above
        // its place.
        game.Player.Actor.ChangePoseState(eActorState.Squat);
        Assert.False(IsSeen());
        TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
        Assert.True(IsSeen());
        bush.DestroyNow();

        // Time for the shot that gave him away to be forgotten, else he would still be seen in the
        // bush he now wears.
        game.Battle.Run(3);
        game.Battle.Give(game.Player, WornBush);
        Assert.False(IsSeen());
        // The worn bush hides him only while he keeps still: one step shows him. After ResetSpeed
        // he stands again, so what shows him next is the distance of 2 metres.
        game.Player.Actor.Move(1, 0, isRun: false);
        Assert.True(IsSeen());
        game.Player.Actor.ResetSpeed();
        game.Battle.Place(bot, game.Player.Transform.Position + Ahead * 2);
        Assert.True(IsSeen());

        bool IsSeen()
        {
            // Half a second passes before each answer, so that the bot looks at the scene as it
            // now is. Every call therefore moves the battle on.
            game.Battle.Run(0.5);
            return mind.CanSee(game.Player.Actor);
        }
    }

    [Theory, InlineData(3, 15), InlineData(6, 25), InlineData(10, 40)]
    public void Who_fires_from_a_window_is_fired_at_from_below(float height, float metres)
    {
        var game = new BotBattle().Begin();
        // A floor whose upper side is exactly at the given height: its centre is 0.1 lower and it
        // is 0.2 thick.
        game.Wall(new Vector3(0, height - 0.1f, -1.2f), new Vector3(4, 0.2f, 4));
        // The sill under the window reaches from the floor to about 0.95 metres above it. For a
        // height of 3 that is from 3.005 to 3.955.
        game.Wall(new Vector3(0, height + 0.48f, 0.8f), new Vector3(6, 0.95f, 0.2f));
        var bot = game.PlaceRifleman(Ahead * metres, level: 3);
        game.Battle.Place(game.Player, game.Player.Transform.Position + Vector3.UnitY * height);
        game.Battle.Run(2);
        // From below he is out of sight, so it is his own shot that betrays him.
        Assert.False(BotBattle.MindOf(bot).CanSee(game.Player.Actor));
        TestBattle.Command(game.Player.SyncNetComp, "Cmd_FireEffect", 1);
        TestBattle.RunUntil(() => BotBattle.MindOf(bot) is { IsFiring: true } mind && mind.AttackTarget == game.Player.Actor, "a shot at him", seconds: 3);
    }

    [Fact]
    public void A_bot_looks_for_its_enemy_where_it_saw_him_last_and_then_gives_up()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 20);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        var lastPlace = game.Player.Transform.Position;
        // Stands behind the player and is there for later: he will be moved to 40 metres back,
        // beyond it, and so stays hidden when the nearer wall goes.
        game.Wall(Ahead * -20, new Vector3(600, 20, 0.4f));
        var wall = game.Wall(Ahead * 8, new Vector3(600, 20, 0.4f));
        game.Battle.Run(3);
        game.Battle.Place(game.Player, lastPlace - Ahead * 40);
        wall.DestroyNow();

        TestBattle.RunUntil(() => Vector3.Distance(bot.Transform.Position, lastPlace) < 3, "it to look there", seconds: 15);
        // The bot has to have been at the last place before it gives up, so this wait follows the
        // other.
        BotBattle.RunUntilState(bot, nameof(StateAIPatrol));
    }

    [Fact]
    public void A_muzzle_that_sticks_through_a_wall_hits_nobody_behind_it()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 100, level: 4);
        var mind = BotBattle.MindOf(bot);
        mind.DestroyStateMachine();
        mind.LookDir(-Ahead);
        game.Battle.Place(bot, game.Player.Transform.Position + Ahead * 4);
        game.Battle.Run(2);
        // The wall is 0.05 thick and lies between 3.425 and 3.475 metres from the player, while
        // the bot stands at 4, so its gun sticks through.
        var wall = game.Wall(Ahead * 3.45f, new Vector3(4, 6, 0.05f));

        Assert.Equal(100, HealthAfterAShot());
        // The same shot without the wall has to hit. This shows that it was the wall that stopped
        // the first.
        wall.DestroyNow();
        Assert.InRange(HealthAfterAShot(), 1, 99);

        int HealthAfterAShot()
        {
            // Makes sure of the scene: the muzzle is on the player's side of the wall, so a line
            // from the muzzle alone would meet nothing.
            Assert.True(mind.TryGetFirePos(out var muzzle) && muzzle.Z < game.Player.Transform.Position.Z + 3.4f);
            mind.Fire(game.Player.Transform.Position + Vector3.UnitY - muzzle);
            game.Battle.Run(1);
            return game.Player.CharDataOwner.currentHealth;
        }
    }

    [Fact]
    public void A_bot_gets_out_of_a_nook_that_the_navigation_does_not_know()
    {
        var game = new BotBattle().Begin();
        // It has no gun and must come close to strike, so it cannot settle the matter from where
        // it stands.
        var bot = game.Place(Ahead * 15, level: 4);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        var ahead = bot.Transform.Position - game.Player.Transform.Position - Ahead * 2;
        // Two panels half a metre left and right of the middle, turned 45 degrees in opposite
        // ways. Each covers about 0.5 metres to both sides of its centre (0.7 × cos 45°), so they
        // meet in the middle and leave no gap.
        foreach (var side in (int[])[-1, 1]) game.Wall(ahead + Vector3.UnitX * side * 0.5f, new Vector3(1.4f, 6, 0.1f)).Transform.Euler = new Vector3(0, side * -45, 0);
        TestBattle.RunUntil(() => BotBattle.MindOf(bot).MetresTo(game.Player.Actor) < 4, "it to get past", seconds: 10);
    }

    [Fact]
    public void A_bot_that_has_strayed_upstairs_goes_back_the_way_it_came()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 35, level: 4);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));

        // A ramp between two walls that leads nowhere.
        var middle = bot.Transform.Position - game.Player.Transform.Position - Ahead * 8;
        // Half the length is 6.5 and 6.5 × sin 18° is about 2, so the ramp climbs from the ground
        // to nearly 4 metres.
        game.Wall(middle + Vector3.UnitY * 1.9f, new Vector3(2, 0.1f, 13)).Transform.Euler = new Vector3(18, 0, 0);
        foreach (var side in (int[])[-1, 1]) game.Wall(middle + Vector3.UnitX * side, new Vector3(0.1f, 20, 12));
        // Closes the end towards the player, so the only way out is back down.
        game.Wall(middle - Ahead * 6, new Vector3(2, 20, 0.1f));
        TestBattle.RunUntil(() => bot.Transform.Position.Y > 3, "it to climb", seconds: 5);
        // Having climbed is not enough. It must also turn round and be near the ground again
        // within five seconds.
        TestBattle.RunUntil(() => bot.Transform.Position.Y < 1.2f, "it to come down", seconds: 5);
    }

    [Fact]
    public void A_bot_that_is_shut_in_upstairs_comes_as_soon_as_there_is_a_way_out()
    {
        var game = new BotBattle().Begin();
        var room = Ahead * 15;
        // The upper side of this floor is at 3 metres, and the bot is put just above it.
        game.Wall(room + Vector3.UnitY * 2.9f, new Vector3(4, 0.2f, 4));
        var bot = game.Place(room + Vector3.UnitY * 3.1f, level: 4);
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        // Taking 3.8 off along the side it stands on leaves each wall 0.2 thick and 4 wide.
        // Centred at 5 metres, they reach from the floor at 3 up to 7.
        SceneObject[] walls = [.. ((Vector3[])[Vector3.UnitX, -Vector3.UnitX, Ahead, -Ahead]).Select(side => game.Wall(room + side * 2 + Vector3.UnitY * 5, new Vector3(4, 4, 4) - Vector3.Abs(side) * 3.8f))];
        game.Battle.Run(6);
        // Still upstairs after six seconds: it has neither fallen through nor got past the walls.
        Assert.InRange(bot.Transform.Position.Y, 2.5f, 5);
        foreach (var wall in walls) wall.DestroyNow();
        TestBattle.RunUntil(() => game.Player.CharDataOwner.currentHealth < 100, "a blow", seconds: 15);
    }

    [Fact]
    public void A_bot_puts_its_gun_away_to_swim_and_takes_it_out_on_land()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 90);
        var weapons = bot.Actor.m_WeaponsManger!;
        // The gun has to be in its hand first, or empty hands in the water would prove nothing.
        TestBattle.RunUntil(() => weapons.GetActiveWeapon() != null, "its gun", seconds: 3);
        var water = game.Wall(Ahead * 90 + Vector3.UnitY * 3, new Vector3(80, 0.02f, 80));
        water.Layer = ELayer.Water;
        // As a trigger the sheet does not hold the bot up, and it lies 3 metres high, so the bot
        // stands beneath the surface.
        water.Get<BoxCollider>()!.IsTrigger = true;
        TestBattle.RunUntil(() => bot.Actor.PoseState == eActorState.Swimming, "it to swim", seconds: 5);
        game.Battle.Run(1);
        Assert.Null(weapons.GetActiveWeapon());
        // Another gun for the same ammunition, which on land might be taken in hand at once. In
        // the water it must stay away.
        game.Battle.Give(bot, Configs.Weapon.Keys.First(static id => id != BotBattle.Skylark && Configs.Weapon_Slot[id].AmmoID == BotBattle.RifleAmmo));
        game.Battle.Run(1);
        Assert.Null(weapons.GetActiveWeapon());
        water.DestroyNow();
        TestBattle.RunUntil(() => weapons.GetActiveWeapon() != null, "its gun on land", seconds: 5);
    }

    [Fact]
    public void A_bot_without_ammunition_runs_the_player_down_and_strikes()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 15, level: 4, (BotBattle.Skylark, 1));
        // The bag holds no ammunition, and now the magazine is empty too, so the health can fall
        // only through a blow.
        bot.Actor.m_WeaponsManger!.GetActiveWeapon()!.CurAmmo = 0;
        TestBattle.RunUntil(() => game.Player.CharDataOwner.currentHealth < 100, "a blow", seconds: 10);
    }

    [Fact]
    public void A_bot_whose_blows_fall_short_from_higher_ground_comes_down()
    {
        var game = new BotBattle().Begin();
        const float height = 0.7f;
        // The block reaches from 1.4 to 11.4 metres ahead of the player and is 0.7 high. From its
        // edge the blows do not reach him, so the bot has to step down.
        game.Wall(new Vector3(0, height / 2, 6.4f), new Vector3(8, height, 10));
        game.Place(Ahead * 6 + Vector3.UnitY * height, level: 4);
        TestBattle.RunUntil(() => game.Player.CharDataOwner.currentHealth < 100, "a blow", seconds: 12);
    }

    [Fact]
    public void A_bot_flees_from_a_hit_that_comes_from_afar_and_heals_then()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 90, level: 1, (BotBattle.FirstAidKit, 2));
        // Tells the bot of a hit from the player's place without taking any health, so at first it
        // flees and has nothing to heal.
        bot.Actor.OnHit(game.Player.Transform.Position);
        BotBattle.RunUntilState(bot, nameof(StateAIEscape));
        var start = bot.Transform.Position;
        bot.CharDataOwner.SetCurrentHealth(30);
        BotBattle.RunUntilState(bot, nameof(StateAITreatment), seconds: 6);
        AssertFled(metres: 4);

        BotBattle.RunUntilState(bot, nameof(StateAIPatrol), seconds: 8);
        // One kit of the two is used up and lifts 30 to 75.
        Assert.Equal((75, 1), (bot.CharDataOwner.currentHealth, bot.CharDataOwner.bagItemData.Single().Count));

        bot.Actor.OnHit(game.Player.Transform.Position);
        BotBattle.RunUntilState(bot, nameof(StateAIEscape));
        // AssertFled reads this variable when it is called, so it has to be set anew or the second
        // flight would be measured from the start of the first.
        start = bot.Transform.Position;
        game.Battle.Run(0.8);
        AssertFled(metres: 3);

        // Up to 70 degrees aside.
        void AssertFled(float metres)
        {
            // The bot is ahead of the player, so a positive Z leads away from him. For 4 metres it
            // has to gain more than 1.2 in that direction.
            var way = bot.Transform.Position - start;
            Assert.True(way.Length() > metres && way.Z > metres * 0.3f, $"It has gone {way}.");
        }
    }

    [Fact]
    public void A_hurt_bot_that_has_lost_sight_of_its_enemy_heals_before_it_goes_on()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 20, level: 1, (BotBattle.FirstAidKit, 1), (BotBattle.RifleAmmo, 120), (BotBattle.Skylark, 1));
        BotBattle.RunUntilState(bot, nameof(StateAIAttack));
        game.Wall(Ahead * 5, new Vector3(600, 20, 0.4f));
        // Hurt only after the wall has gone up, so that the bot has already lost sight of him when
        // it comes to healing.
        bot.CharDataOwner.SetCurrentHealth(30);
        BotBattle.RunUntilState(bot, nameof(StateAITreatment), seconds: 10);
        // A blast breaks it off.
        TestBattle.RunUntil(() => bot.Actor.AgentState == AgentActionFactory.AgentState.UseItem, "the bandage");
        TestBattle.Command(bot.SyncNetComp, "Cmd_CancelAction", AgentActionFactory.AgentState.UseItem);
        // It had just one kit, so a treatment that was broken off must not have used it up.
        TestBattle.RunUntil(() => bot.CharDataOwner.currentHealth == 75, "the bot to heal", seconds: 10);
    }

    [Fact]
    public void A_bot_that_comes_upon_a_corner_from_the_side_passes_it()
    {
        const float StepMetres = 0.12f;
        var corner = Ahead * 5;
        // One metre to the side of the corner and 0.01 short of it, so hardly any of the way left
        // leads forward.
        var place = corner + Vector3.UnitX - Ahead / 100;
        // Ten steps of 0.12 are 1.2 metres for a way of one. After eight steps 0.04 metres are
        // left and the next would overshoot, so a rule that asks for the exact corner would have
        // the bot swing to and fro.
        for (var step = 0; step < 10 && !BotRules.HasPassed(place, Vector3.Zero, corner); step++) place += Maths.Normalize(corner - place) * StepMetres;
        Assert.True(BotRules.HasPassed(place, Vector3.Zero, corner));
    }

    [Fact]
    public void In_the_pick_up_state_a_bot_takes_the_gun_beside_it()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 90, level: 1);
        var goodsNear = new ConditionGoodsNear(bot.Actor);
        // Nothing lies there yet. Without this, the condition met later could not be put down to
        // the gun.
        Assert.False(goodsNear.Check());
        var gun = GoodsCreator.SpawnGoods<OnGroundGoodsBehaviour>(BotBattle.Skylark, bot.Transform.Position + Vector3.UnitX / 2, Vector3.Zero, count: 0)!.Get<Item>()!;
        // It looks again once it has walked a step.
        TestBattle.RunUntil(goodsNear.Check, "the bot to see the gun", seconds: 12);

        // Entered directly and not through the state machine: OnEnter alone has to set off the
        // taking.
        new StateAIPickup(bot.Actor, bot.Get<SurvivalAIController>()!).OnEnter();

        TestBattle.RunUntil(() => gun.ownerId == bot.NetId, "the bot to take it", seconds: 5);
    }

    [Fact]
    public void A_hurt_bot_in_the_poison_heals_once_and_then_runs_into_the_circle()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 100, level: 1, (BotBattle.FirstAidKit, 1));
        // The bot is 70 metres from the centre, so it has at least 50 to run through the poison.
        game.SetCircle(new Vector3(70, 0, 100), radius: 20);
        BotBattle.Circle.poisoning = true;
        BotBattle.RunUntilState(bot, nameof(StateAIEscapePoison));
        bot.CharDataOwner.SetCurrentHealth(30);
        TestBattle.RunUntil(() => BotBattle.Circle.CalcInSafe(bot.Transform.Position), "the bot to be safe", seconds: 20);
        // More than the 30 it had shows that the kit was used. The full 75 is not asked for, as
        // the poison may have taken some of it again.
        Assert.True(bot.CharDataOwner.currentHealth > 50);
    }

    [Fact]
    public void A_bot_in_the_poison_leaps_when_it_is_hit_and_follows_the_circle_that_moves()
    {
        var game = new BotBattle().Begin();
        var bot = game.Place(Ahead * 100);
        game.SetCircle(new Vector3(70, 0, 100), radius: 10);
        BotBattle.Circle.poisoning = true;
        BotBattle.RunUntilState(bot, nameof(StateAIEscapePoison));
        game.Battle.Run(1);
        // It does not leap merely because it runs, so the leap below is the answer to the hit.
        Assert.False(bot.Actor.IsJumping);
        bot.Actor.OnHit(game.Player.Transform.Position);
        TestBattle.RunUntil(() => bot.Actor.IsJumping, "its leap", seconds: 1);

        // The circle moves from one side of the bot's starting place to the other, so it has to
        // give up its old goal and turn round.
        game.SetCircle(new Vector3(-40, 0, 100), radius: 10);
        TestBattle.RunUntil(() => BotBattle.Circle.CalcInSafe(bot.Transform.Position), "the bot to be safe", seconds: 30);
    }

    [Fact]
    public void A_confused_bot_staggers_until_the_buff_ends()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 100);
        var rig = bot.Actor.playerController!;
        // Set directly on the controller, in place of whatever would cause the confusion in a
        // battle.
        rig.isBaffleFire = true;
        BotBattle.RunUntilState(bot, nameof(StateAIBaffle));
        game.Battle.Run(3);
        Assert.True(rig.isBaffleActing);
        Assert.True(bot.CharDataOwner.BulletsTotal > 0);

        TestBattle.RunUntil(() => bot.Actor.PoseState == eActorState.Squat, "it to sink to its knees", seconds: 20);
        // Its confusion would get it up again.
        bot.SceneObject.Get<BehaviourTree>()!.Enabled = false;
        game.Battle.Run(1);
        // With the tree switched off nothing calls the bot back up, so this pose has to last until
        // the confusion ends.
        bot.Actor.ChangePoseState(eActorState.Prone);
        game.Battle.Run(1);
        Assert.Equal(eActorState.Prone, bot.Actor.PoseState);
        rig.isBaffleFire = false;
        BotBattle.RunUntilState(bot, nameof(StateAIPatrol));
        Assert.False(rig.isBaffleActing);
        game.Battle.Run(1);
        // The end of the confusion has to put it back on its feet from lying down, though the tree
        // is still off.
        Assert.Equal(eActorState.Stand, bot.Actor.PoseState);

        // So does an order to crouch, without a shot.
        bot.Buffer.TargetRpcOnBaffleAct(bot.SimulatedBy, (int)eBaffleAct.Squat);
        BotBattle.RunUntilState(bot, nameof(StateAIBaffle));
        BotBattle.RunUntilState(bot, nameof(StateAIPatrol));
    }

    [Fact]
    public void A_burst_keeps_its_aim_and_ends_when_the_weapon_changes()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(Ahead * 100);
        var mind = BotBattle.MindOf(bot);
        var weapons = bot.Actor.m_WeaponsManger!;
        mind.DestroyStateMachine();
        game.Battle.Run(1);
        // Emptied before the weapon is put away, so that the bot has the gun in hand but no round
        // in it while the burst is ordered.
        weapons.GetActiveWeapon()!.CurAmmo = 0;
        weapons.GetOffCurWeapon_Req();
        var shots = 0;
        mind.SetAfterOneShootFunc(() => shots++);

        mind.Fire(Vector3.UnitX);
        // A second order while the burst goes on must not turn it: the weapon still has to point
        // along X.
        mind.Fire(Vector3.UnitY);
        Playground.AssertNear(Vector3.UnitX, Vector3.Transform(Vector3.UnitZ, mind.GetCurrentWeapon()!.FireRotation));
        TestBattle.RunUntil(() => weapons.GetActiveWeapon() == null, "empty hands", seconds: 2);
        // One frame for the mind to notice that its hands are empty and end the burst.
        GameWorld.RunFrames(1);
        Assert.False(mind.IsFiring);

        game.Battle.Run(3);
        // Drops whatever the first burst has counted.
        shots = 0;
        mind.Fire(Vector3.UnitX);
        game.Battle.Run(2);
        // With empty hands one order makes one strike, not a burst.
        Assert.Equal(1, shots);
    }

    /// <summary>
    /// The sign of the draw picks the side and its size the distance: just above zero gives 0.8 on
    /// one side, 1 gives 1.5. Zero itself belongs to the other side, where -1 gives 1.5. So a miss
    /// never passes closer than 0.8, and the depth of 20 stays as it is.
    /// </summary>
    [Theory]
    [InlineData(1, -1.5f)]
    [InlineData(0.001f, -0.8f)]
    [InlineData(0, 0.8f)]
    [InlineData(-1, 1.5f)]
    public void A_miss_passes_between_its_two_offsets(float draw, float beside) =>
        Playground.AssertNear(new Vector3(beside, 0, 20), BotAim.Miss(Ahead * 20, 0.8f, 1.5f, draw));
}
