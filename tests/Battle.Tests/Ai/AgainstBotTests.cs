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
    public void Bots_find_each_other_kill_and_come_back_and_none_on_its_way_is_stuck(int map)
    {
        ConfigOverrides.Add($"BattleModel.1003.MapIds={map}");
        ConfigOverrides.Add("MPConfig.20.Para=999|999");
        var battle = TestBattle.Against(botsFight: true).Begin();
        var bots = TestBattle.Team(TestBattle.PlayerId).Skip(1).Concat(TestBattle.Team(TestBattle.Enemies)).ToList();
        var lastMoves = bots.ToDictionary(static bot => bot, static bot => (bot.Transform.Position, Time: Time.Now));
        for (var second = 0; second < 60; second++)
        {
            battle.Run(1);
            foreach (var bot in bots)
            {
                var isBusy = bot.Actor.Died || bot.Get<AIController>()!.AttackTarget != null;
                if (isBusy || Vector3.Distance(bot.Transform.Position, lastMoves[bot].Position) > 2) lastMoves[bot] = (bot.Transform.Position, Time.Now);
                Assert.True(Time.Now - lastMoves[bot].Time < 5, $"A bot is stuck at {bot.Transform.Position}.");
            }
        }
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
        foreach (var change in new[] { "AIsection.1.AILevel=1", "AIsection.1.AILevelWeight=100", "AIagainst.1.FireMax=4", "AIagainst.1.Interval=2", "MPConfig.5.Para=10101001" })
        {
            ConfigOverrides.Add(change);
        }
        var battle = TestBattle.Against(mates: 0, enemies: 1, spares: 0, botsFight: true).Begin();
        var bot = TestBattle.Team(TestBattle.Enemies)[0];
        battle.Place(battle.Player, new Vector3(-3, 0, 0));
        battle.Place(bot, new Vector3(4, 0, 0));
        TestBattle.RunUntil(() => bot.Get<AgainstAIDancer>()!.IsRest, "the rest", seconds: 3);
        battle.Run(1.8);
        Assert.Equal(4, bot.CharDataOwner.BulletsTotal);
        TestBattle.RunUntil(() => bot.CharDataOwner.BulletsTotal > 4, "the next burst", seconds: 10);
    }

    [Fact]
    public void A_bot_whose_reload_was_broken_off_loads_anew()
    {
        foreach (var change in new[] { "AIsection.1.AILevel=1", "AIsection.1.AILevelWeight=100", "AIagainst.1.FireMax=999", "AIagainst.1.Interval=1", "MPConfig.5.Para=10101001" })
            Assert.True(ConfigOverrides.Add(change));
        var battle = TestBattle.Against(mates: 0, enemies: 1, spares: 0, botsFight: true).Begin();
        var bot = TestBattle.Team(TestBattle.Enemies)[0];
        battle.Place(battle.Player, new Vector3(-3, 0, 0));
        battle.Place(bot, new Vector3(4, 0, 0));
        for (var time = 0; time < 2; time++)
        {
            TestBattle.RunUntil(() => AgentActionFactory.IsReloading(bot.Actor.AgentState), "an empty gun", seconds: 20);
            battle.Player.CharDataOwner.SetCurrentHealth(100);
            TestBattle.Command(bot.SyncNetComp, "Cmd_CancelAction", bot.Actor.AgentState);
            battle.Run(0.1);
            Assert.False(AgentActionFactory.IsReloading(bot.Actor.AgentState));
            var fired = bot.CharDataOwner.BulletsTotal;
            TestBattle.RunUntil(() => bot.CharDataOwner.BulletsTotal > fired, "the next shot", seconds: 15);
        }
    }
}
