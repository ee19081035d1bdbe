/*
 * Checks which characters the server shows to which players as they move along the x axis of a
 * survival battle. Place sets the positions and lets the battle run on, and Sees then asks the
 * server's observer list, not what a client received. The time between the two matters, because a
 * new position alone does not yet change who observes whom.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Net;

public sealed class CharacterInterestTests
{
    [Theory]
    [InlineData(1, "ours", false)]
    [InlineData(2, "theirs", false)]
    [InlineData(2, "ours", true)]
    public void Characters_see_each_other_from_the_next_cell_of_300_metres_and_teammates_from_anywhere(int teamSize, string team, bool seenFromAfar)
    {
        var battle = TestBattle.Survival(teamSize);
        var (one, other) = (battle.AddPlayer("one", "ours"), battle.AddPlayer("other", team));
        // The distances fit cells centred on multiples of 300: 449 rounds to cell 1, next to cell
        // 0, and 451 to cell 2. Going back to 400 after 451 shows that lost sight is regained.
        foreach (var (x, isSeen) in new[] { (449, true), (451, seenFromAfar), (400, true), (700, seenFromAfar) })
        {
            Place(battle, (one, 0), (other, x));
            Assert.Equal((isSeen, isSeen), (Sees(one, other), Sees(other, one)));
        }
    }

    [Fact]
    public void A_hidden_body_keeps_its_observers_and_gains_none_and_its_player_loses_the_living()
    {
        var battle = TestBattle.Survival();
        var (dead, witness, latecomer) = (battle.AddPlayer("dead"), battle.AddPlayer("witness"), battle.AddPlayer("latecomer"));
        Place(battle, (dead, 0), (witness, 10), (latecomer, 1000));
        // Set after the first Place, when the witness already observes the body and the latecomer
        // does not. The two then change places, so distance alone would give the opposite answer
        // for both.
        dead.StateComp.HideOnChecker = true;
        Place(battle, (witness, 1000), (latecomer, 10));
        Assert.Equal((true, false, false), (Sees(witness, dead), Sees(latecomer, dead), Sees(dead, latecomer)));
    }

    [Fact]
    public void A_bot_can_be_hidden_and_shown_again()
    {
        var battle = TestBattle.Survival();
        var (player, bot) = (battle.AddPlayer("player"), battle.AddBot("bot"));
        Place(battle, (player, 0), (bot, 10));
        bot.Identity.SetVisibleInClient(false);
        battle.Run(seconds: 1.1);
        Assert.False(Sees(player, bot));
        // Showing works at once, with no run in between, whereas the hiding above had to outlast a
        // fresh look by the checkers.
        bot.Identity.SetVisibleInClient(true);
        Assert.True(Sees(player, bot));
    }

    /// <summary>
    /// The player needs a connection, so a bot can be the one seen but not the one who sees.
    /// </summary>
    static bool Sees(CharacterNetCore player, CharacterNetCore other) => other.Identity.Observers.ContainsKey(player.PlayedBy!.Id);

    static void Place(TestBattle battle, params (CharacterNetCore Player, float X)[] places)
    {
        foreach (var (player, x) in places) player.Transform.Position = new Vector3(x, 0, 0);
        battle.Run(seconds: 1.1);
    }
}
