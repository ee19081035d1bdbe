/*
 * Checks that ConfigOverrides.Add accepts a setting whether or not its cell is read, and that only
 * the unread one is repeated in the log.
 */
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Battle.Tests;

public sealed class UnreadColumnTests
{
    [Theory]
    [InlineData("WeaponHitPart.1.HeadDmgRate=500", true)]
    [InlineData("Weapon.10101001.Damage=50", false)]
    public void Who_sets_a_cell_that_nothing_reads_is_told(string setting, bool isTold)
    {
        var warnings = new List<string>();
        EngineLog.Written += (_, text, _) => warnings.Add(text);

        Assert.True(ConfigOverrides.Add(setting));
        Assert.Equal(isTold, warnings.Any(text => text.Contains(setting)));
    }
}
