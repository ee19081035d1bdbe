/*
 * Checks who simulates each bot of a Survival battle as players join, die, leave or move away.
 * BotBattle sets up the battle, and the AIDataManager behind Registry keeps the books: a list of
 * bots for each player, and the spare ones. Tests change hands either through the game's own
 * course or by calling RevokeFromClient and then GrantToClient, and let some time pass before they
 * look. Shares reads the lists, and AssertOwnersMatchTheLists compares them with the network
 * owners.
 */
using System.Numerics;
using Tavrin.Ai;
using Tavrin.Character;
using Tavrin.Items;

namespace Tavrin.Battle.Tests;

public class HandOverTests
{
    static AIDataManager Registry => BotBattle.Registry;

    [Fact]
    public void The_warm_up_shares_all_bots_but_25_among_the_players_and_the_battle_hides_them_all()
    {
        var game = new BotBattle(bots: 35);
        game.Battle.Run(0.5);
        // 35 bots less 25 leave 10 to share. One player gets them all; among three each gets 4, as
        // 10 / 3 is rounded up.
        Assert.Equal([10], Shares(game.Player));
        Assert.Equal(nameof(StateAIBorn), BotBattle.StateOf(Registry.GetAI(34).Get<CharacterNetCore>()!));

        var (ann, bob) = (game.Battle.AddPlayer("ann"), game.Battle.AddPlayer("bob"));
        Assert.Equal([4, 4, 4], Shares(game.Player, ann, bob));
        AssertOwnersMatchTheLists();

        game.Begin();
        Assert.Equal(35, Registry.SparedAICount);
        // Being spare takes more than leaving the lists: no owner, no observer and no AIController
        // may be left.
        Assert.All(Enumerable.Range(0, 35).Select(Registry.GetAI), static bot => Assert.True(bot.Owner == null && bot.Observers.Count == 0 && bot.Get<AIController>() == null));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_bots_of_a_player_who_leaves_go_to_the_others_in_turn_but_his_death_moves_none(bool diesFirst)
    {
        var game = new BotBattle(bots: 5);
        var (ann, bob) = (game.Battle.AddPlayer("ann"), game.Battle.AddPlayer("bob"));
        game.Begin();
        var bots = Enumerable.Range(0, 3).Select(i => BotBattle.Manager.RandomAIToClient(1, game.Player.Transform.Position + new Vector3(100, 0, i), ann.Identity)!).ToArray();
        var line = game.Battle.GuestOf(ann);
        // Once she watches another, her connection has a different PlayerObject. Her bots must
        // still belong to the connection, so that its end is what moves them.
        if (diesFirst)
        {
            ann.CharDataOwner.Suicide();
            TestBattle.RunUntil(() => line.Connection.PlayerObject != ann.Identity, "her to watch", seconds: 20);
            Assert.All(bots, bot => Assert.Same(line.Connection, bot.Owner));
        }

        line.Disconnect();
        game.Battle.Run(0.2);
        // The three go round in turn: player, bob, player. Only the player's two are simulated
        // here, hence two state machines below.
        Assert.Equal([0, 2, 1], Shares(ann, game.Player, bob));
        AssertOwnersMatchTheLists();
        Assert.Equal(2, bots.Count(static bot => bot.Get<SurvivalAIController>()?.stateMachine != null));
    }

    [Fact]
    public void A_bot_goes_to_who_is_near_it_when_its_own_player_no_longer_sees_what_it_meets()
    {
        var game = new BotBattle();
        var ann = game.Battle.AddPlayer("ann");
        game.Begin();
        var (near, far) = (game.PlaceRifleman(new Vector3(0, 0, 100)), game.PlaceRifleman(new Vector3(0, 0, 110)));
        // The far bot is put 1000 m off. With nobody near it, it stays with its player; only when
        // ann stands 10 m from it does it change hands, while the near one stays.
        game.Battle.Place(far, game.Player.Transform.Position + Vector3.UnitX * 1000);
        game.Battle.Run(1.1);
        Assert.Equal([2, 0], Shares(game.Player, ann));

        game.Battle.Place(ann, far.Transform.Position + Vector3.UnitX * 10);
        game.Battle.Run(1.1);
        Assert.Equal((game.Player.PlayedBy, ann.PlayedBy), (near.SimulatedBy, far.SimulatedBy));
        AssertOwnersMatchTheLists();
    }

    [Fact]
    public void A_dead_bot_stops_thinking_and_is_never_spare_again()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(new Vector3(0, 0, 100));
        bot.CharDataOwner.Suicide();
        game.Battle.Run(0.5);
        Assert.Equal([0], Shares(game.Player));
        // Within half a second the bot is off the list and no longer thinks; the controllers and
        // the simulating client are gone only by the later check.
        Assert.Null(BotBattle.MindOf(bot).stateMachine);

        game.Battle.Run(1);
        Assert.True(bot.SimulatedBy == null && bot.Get<AIController>() == null && bot.Actor.playerController == null);
        // The dead bot still counts among the three but not among the spare, so it can't be handed
        // out a second time.
        Assert.Equal((3, 2), (Registry.AICount, Registry.SparedAICount));
    }

    [Fact]
    public void A_bot_that_is_taken_and_given_back_in_one_frame_or_held_by_a_skill_goes_on()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(new Vector3(0, 0, 100));
        // No time passes between the two calls, so the client gets both at once and must end up
        // with a bot that thinks.
        Registry.RevokeFromClient(bot.Identity, isDied: false);
        Registry.GrantToClient(game.Player.Identity, bot.Identity);
        game.Battle.Run(0.2);
        Assert.Equal(nameof(StateAIPatrol), BotBattle.StateOf(bot));

        BotBattle.Manager.TargetStopStateMachine(bot.SimulatedBy, bot.NetId);
        game.Battle.Run(0.2);
        Assert.Equal((null, 0f), (BotBattle.StateOf(bot), bot.Actor.MoveSpeed));
        BotBattle.Manager.TargetStartStateMachine(bot.SimulatedBy, bot.NetId);
        BotBattle.RunUntilState(bot, nameof(StateAIPatrol));
    }

    [Fact]
    public void Who_takes_a_bot_over_knows_how_many_rounds_its_gun_has()
    {
        var game = new BotBattle().Begin();
        var bot = game.PlaceRifleman(new Vector3(0, 0, 100));
        var gun = bot.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        Registry.RevokeFromClient(bot.Identity, isDied: false);
        // Here the loss takes effect before the bot is granted again, so the new holder starts
        // afresh.
        game.Battle.Run(0.2);
        // As on a client that saw the gun before it was loaded.
        gun.CurAmmo = 0;
        Registry.GrantToClient(game.Player.Identity, bot.Identity);
        game.Battle.Run(0.2);
        // The gun's own count was set to 0, so it can match the character's data only if taking
        // over restored it.
        Assert.Equal(bot.CharData.GetEqpData<CharEqpItemGun>(gun.EqpItemType)!.Bullet, gun.CurAmmo);
    }

    /// <summary>
    /// A player without a list, such as one who has left, counts as 0.
    /// </summary>
    static int[] Shares(params CharacterNetCore[] players) => [.. players.Select(static player => Registry.GetPlayerAI(player.NetId)?.Length ?? 0)];

    static void AssertOwnersMatchTheLists()
    {
        var listed = Registry.AllAiWithPlayer.SelectMany(static pair => pair.Value.Select(bot => (Player: pair.Key, Bot: bot))).ToArray();
        Assert.All(listed, static entry => Assert.Equal(entry.Player, entry.Bot.Owner?.PlayerObject?.NetId));
        // Holds only while no bot has died: a dead one is in AICount, but neither listed nor
        // spare.
        Assert.Equal(Registry.AICount, listed.Length + Registry.SparedAICount);
    }
}
