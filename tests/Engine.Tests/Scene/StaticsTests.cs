/*
 * Checks that Statics.Reset leaves nothing behind when one clearing writes into state that another
 * clears; the flag makes that happen only once.
 */
namespace Tavrin.Engine.Tests;

public class StaticsTests
{
    [Fact]
    public void What_one_clearing_leaves_in_state_that_was_cleared_before_it_goes_too()
    {
        var (isBattleRunning, leftOver) = (true, "");
        Statics.OnReset(() =>
        {
            if (isBattleRunning) leftOver = "made while the battle ended";
            isBattleRunning = false;
        });
        Statics.OnReset(() => leftOver = "");

        Statics.Reset();

        Assert.Equal("", leftOver);
    }
}
