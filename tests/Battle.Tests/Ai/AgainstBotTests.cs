/*
 * Runs whole simulated battles and checks how bots of the Against mode move, shoot, rest, reload
 * and change hands. Two set-ups feed the tests: a full battle from TestBattle.Against, or Duel,
 * which puts the player and one bot 7 m apart after overriding cells of the config tables. A test
 * then lets simulated time pass with Run or RunUntil and reads the bot's position, target and
 * BulletsTotal. Overrides come before the battle is made, and placing comes after it has begun.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public sealed class AgainstBotTests
{
    [Theory, InlineData(3), InlineData(4)]
    public void Bots_find_each_other_kill_and_come_back_and_none_on_its_way_is_stuck_or_hops(int map)
    {
        // Both overrides go in before the battle is made; the first ties the mode to the map of
        // this case.
        ConfigOverrides.Add($"BattleModel.1003.MapIds={map}");
        ConfigOverrides.Add("MPConfig.20.Para=999|999");
        var battle = TestBattle.Against(botsFight: true).Begin();
        // Skip(1) leaves out the first of the player's own side, for each entry here must have an
        // AgainstAIDancer and an AIController: both are read below without a null check.
        var bots = TestBattle.Team(TestBattle.PlayerId).Skip(1).Concat(TestBattle.Team(TestBattle.Enemies)).ToList();
        var jumps = 0;
        foreach (var bot in bots)
        {
            bot.Actor.OnJumpStart += () =>
            {
                // Jumps made while resting don't count, so the limit at the end concerns only bots
                // that are on their way or fighting.
                if (!bot.Get<AgainstAIDancer>()!.IsRest) jumps++;
            };
        }
        // Where and when each bot last made headway. The mark moves only after more than 2 m, so a
        // bot that trembles or circles on the spot still counts as stuck.
        var lastMoves = bots.ToDictionary(static bot => bot, static bot => (bot.Transform.Position, Time: Time.Now));
        for (var second = 0; second < 60; second++)
        {
            battle.Run(1);
            foreach (var bot in bots)
            {
                var isBusy = bot.Actor.Died || bot.Get<AIController>()!.AttackTarget != null;
                // The mark is renewed before the check below. At 0.5 m a second a bot is 2.5 m
                // away in the fifth second and passes; at 0.3 m it has come 1.5 m, keeps its old
                // mark and fails.
                if (isBusy || Vector3.Distance(bot.Transform.Position, lastMoves[bot].Position) > 2) lastMoves[bot] = (bot.Transform.Position, Time.Now);
                Assert.True(Time.Now - lastMoves[bot].Time < 5, $"A bot is stuck at {bot.Transform.Position}.");
            }
        }
        // It turns at a corner, and doesn't take the wall behind for a step.
        Assert.InRange(jumps, 0, 3);
        // A score above zero on both sides proves kills in both directions, and the next line that
        // no bot went the whole minute without a shot.
        Assert.All(battle.AgainstMode.teamDatas.Values, static team => Assert.True(team.teamScore > 0));
        Assert.All(bots, static bot => Assert.True(bot.CharDataOwner.BulletsTotal > 0));
    }

    [Fact]
    public void A_dead_bot_that_changes_hands_rests_until_it_comes_back()
    {
        var battle = TestBattle.Against(botsFight: true).Begin();
        var bot = TestBattle.Team(TestBattle.Enemies)[0];
        Arena.Fell(bot, by: battle.Player);
        var registry = BattleHelper.GetNetManager<AIManager>()!.DataManager;
        // The bot is dead, yet it is revoked with isDied false and granted at once, as in a plain
        // change of hands. The new holder must find out by itself that the bot may not act yet.
        registry.RevokeFromClient(bot.Identity, isDied: false);
        registry.GrantToClient(battle.Player.Identity, bot.Identity);
        battle.Run(0.5);
        Assert.Equal((true, false), (bot.Actor.Died, bot.Get<AgainstAIDancer>()!.Enabled));
        TestBattle.RunUntil(() => !bot.Actor.Died, "its return");
        battle.Run(0.1);
        Assert.True(bot.Get<AgainstAIDancer>()!.Enabled);
    }

    [Fact]
    public void A_bot_fires_its_burst_and_then_rests()
    {
        // Interval=2 is the rest and FireMax=4 the burst. The 1.8 s below end just inside that
        // rest, so the count must still be exactly 4.
        var (battle, bot) = Duel("FireMax=4", "Interval=2");
        TestBattle.RunUntil(() => bot.Get<AgainstAIDancer>()!.IsRest, "the rest", seconds: 3);
        var start = bot.Transform.Position;
        battle.Run(1.8);
        Assert.Equal(4, bot.CharDataOwner.BulletsTotal);
        Assert.True(Vector3.Distance(bot.Transform.Position, start) > 2, "It rests on one spot.");
        TestBattle.RunUntil(() => bot.CharDataOwner.BulletsTotal > 4, "the next burst", seconds: 10);
    }

    [Fact]
    public void A_bot_that_rests_turns_away_from_a_wall()
    {
        // An interval of 9 s outlasts the 4 s it is given to turn, so it can't get away by
        // starting its next burst.
        var (_, bot) = Duel("FireMax=4", "Interval=9");
        TestBattle.RunUntil(() => bot.Get<AgainstAIDancer>()!.IsRest, "the rest", seconds: 3);
        var start = bot.Transform.Position;
        var wall = new SceneObject("wall").Add<BoxCollider>();
        // The wall goes up one metre ahead, only once the rest has begun. To get more than 2 m
        // from its start the bot has to choose another way.
        wall.Transform.Position = start + bot.Transform.Forward;
        wall.Size = new Vector3(0.3f, 8, 6);
        TestBattle.RunUntil(() => Vector3.Distance(bot.Transform.Position, start) > 2, "it to turn", seconds: 4);
    }

    [Fact]
    public void A_bot_that_fires_steps_from_side_to_side_and_turns_with_a_player_who_runs_past()
    {
        // In 1.5 s he runs 6 m across the line of fire. Seen from 7 m away that is about 40
        // degrees, so a bot that didn't turn would break the limit of 15.
        const float RunSpeed = 4;
        var (battle, bot) = Duel("FireMax=999", "AttackmoveChance=100");
        TestBattle.RunUntil(() => bot.CharDataOwner.BulletsTotal > 0, "the first shot", seconds: 5);
        var (left, right, place) = (0f, 0f, bot.Transform.Position);
        Playground.Watch(1.5, () =>
        {
            // Refilled in each step, or he would die under the fire and the bot would lose its
            // target.
            battle.Player.CharDataOwner.SetCurrentHealth(100);
            battle.Player.Transform.Position += Vector3.UnitZ * RunSpeed * Time.Delta;
            // The step since the last look, measured along the bot's right: negative is left. Both
            // sides are summed apart, since steps to and fro would cancel each other out in one
            // sum.
            var aside = Vector3.Dot(bot.Transform.Position - place, bot.Transform.Right);
            (left, right, place) = (left + MathF.Max(0, -aside), right + MathF.Max(0, aside), bot.Transform.Position);
            Assert.InRange(Maths.Angle(bot.Transform.Forward, battle.Player.Transform.Position - place), 0, 15);
        });
        Assert.True(left > 0.3f && right > 0.3f, $"It stepped {left} m to the left and {right} m to the right.");
    }

    /// <summary>Neither the navigation nor a look ahead at the height of its shins knows of the rail.</summary>
    [Fact]
    public void A_bot_that_runs_into_a_rail_jumps_over_it()
    {
        // With a range of 2 m the bot can't fight from where it stands, and has to cross the rail
        // between x = 6 and the player at x = -3.
        var (battle, bot) = Duel("AttackRange=2");
        battle.Place(bot, new Vector3(6, 0, 0));
        var rail = new SceneObject("rail");
        rail.Transform.Position = new Vector3(1, 0.55f, 0);
        // The bar spans heights from 0.5 to 0.6 m and reaches 15 m to either side, so going round
        // it would take longer than the 6 s allowed.
        rail.Add<BoxCollider>().Size = new Vector3(0.1f, 0.1f, 30);
        bot.Get<AgainstAIDancer>()!.GetTarget();
        TestBattle.RunUntil(() => bot.Transform.Position.X < 0, "it to come over", seconds: 6);
    }

    /// <summary>At arm's length its muzzle is beyond him, and low cover leaves only his head to be hit.</summary>
    [Theory, InlineData(1.2f, false), InlineData(7, true)]
    public void A_bot_hits_who_stands_right_before_it_or_behind_low_cover(float metres, bool hasCover)
    {
        // A sure hit rate and no side steps take chance out of it: if he stays unhurt, the aim is
        // to blame.
        var (battle, bot) = Duel("FireMax=999", "HitRate=100", "AttackmoveChance=0");
        battle.Place(bot, new Vector3(-3 + metres, 0, 0));
        var bones = battle.Player.Actor.CharBone;
        // Halfway between spine and head. The wall is as high as this and its centre lies at half
        // of it, so it stands on the ground and leaves the head free.
        var top = (bones.GetBone(CharacterBonePartType.Spine1)!.Position.Y + bones.GetBone(CharacterBonePartType.Head)!.Position.Y) / 2;
        var wall = new SceneObject("wall") { Active = hasCover };
        wall.Transform.Position = new Vector3(-2, top / 2, 0);
        wall.Add<BoxCollider>().Size = new Vector3(0.2f, top, 30);
        TestBattle.RunUntil(() => bot.CharDataOwner.BulletsTotal >= 4, "some shots", seconds: 10);
        Assert.True(battle.Player.CharDataOwner.currentHealth < 100);
    }

    [Fact]
    public void A_bot_leaves_alone_whose_line_has_broken()
    {
        var (battle, bot) = Duel("FireMax=999");
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        // The player goes far off, to 49 m from the bot, so that it picks the mate 7 m away.
        battle.Place(battle.Player, new Vector3(-45, 0, 0));
        battle.Place(mate, new Vector3(-3, 0, 0));
        TestBattle.RunUntil(() => bot.Get<AIController>()!.AttackTarget == mate.Actor, "the fight", seconds: 5);
        battle.GuestOf(mate).Disconnect();
        battle.Run(0.1);
        Assert.Null(bot.Get<AIController>()!.AttackTarget);
    }

    [Fact]
    public void A_bot_whose_reload_was_broken_off_loads_anew()
    {
        var (battle, bot) = Duel("FireMax=999", "Interval=1");
        // The second round shows that a reload which itself followed a broken one can be broken
        // off and made good too.
        for (var time = 0; time < 2; time++)
        {
            TestBattle.RunUntil(() => AgentActionFactory.IsReloading(bot.Actor.AgentState), "an empty gun", seconds: 20);
            battle.Player.CharDataOwner.SetCurrentHealth(100);
            TestBattle.Command(bot.SyncNetComp, "Cmd_CancelAction", bot.Actor.AgentState);
            battle.Run(0.1);
            Assert.False(AgentActionFactory.IsReloading(bot.Actor.AgentState));
            // Counted after the cancel. The magazine was empty, so one more shot means that the
            // bot has loaded again.
            var fired = bot.CharDataOwner.BulletsTotal;
            TestBattle.RunUntil(() => bot.CharDataOwner.BulletsTotal > fired, "the next shot", seconds: 15);
        }
    }

    [Fact]
    public void When_the_battle_is_over_the_bots_stand_still()
    {
        var battle = TestBattle.Against(botsFight: true).Begin();
        battle.Run(3);
        battle.AgainstMode.EndAsItStands();
        // One second to come to rest; only then are the places noted, which must stay exactly
        // equal for another second.
        battle.Run(1);
        var bots = TestBattle.Team(TestBattle.Enemies).ConvertAll(static bot => (Bot: bot, bot.Transform.Position));
        battle.Run(1);
        Assert.All(bots, static each => Assert.Equal(each.Position, each.Bot.Transform.Position));
    }

    /// <summary>The player and a bot with a rifle, face to face in the middle of the arena.</summary>
    static (TestBattle Battle, CharacterNetCore Bot) Duel(params string[] levelCells)
    {
        // Each cell is prefixed, so "FireMax=4" becomes "AIagainst.1.FireMax=4". The assertion
        // catches a cell that is refused, which would otherwise leave a test running on the
        // ordinary values.
        foreach (var change in (string[])["AIsection.1.AILevel=1", "AIsection.1.AILevelWeight=100", "MPConfig.5.Para=10101001", .. levelCells.Select(static cell => "AIagainst.1." + cell)])
            Assert.True(ConfigOverrides.Add(change));
        var battle = TestBattle.Against(mates: 0, enemies: 1, spares: 0, botsFight: true).Begin();
        var bot = TestBattle.Team(TestBattle.Enemies)[0];
        battle.Place(battle.Player, new Vector3(-3, 0, 0));
        battle.Place(bot, new Vector3(4, 0, 0));
        return (battle, bot);
    }
}
