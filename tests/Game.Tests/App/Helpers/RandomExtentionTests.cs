/*
 * Tests the random helpers by frequency where the result is open and by exact value where only one
 * outcome is possible. AssertShares draws repeatedly and compares how often each index came up,
 * with -1 standing for no index chosen.
 */
using Tavrin.App;

namespace Tavrin.Game.Tests.App;

public sealed class RandomExtentionTests
{
    /// <summary>
    /// At a share of one half the standard deviation is about 0.008, so the tolerance of 0.05
    /// practically never fails by chance.
    /// </summary>
    const int Draws = 4000;

    [Fact]
    public void Weights_say_how_often_an_index_comes()
    {
        AssertShares([0, 0, 0.5, 0.5], () => RandomExtention.RandomWeight([0, 5, 5]));
        // The weights fill 10 of 20; the other half gives -1.
        AssertShares([0.5, 0.25, 0.25], () => RandomExtention.RandomWeight(20, [5, 5]));
        // These weights are running sums: 3, 7 and 10 mean shares of 3, 4 and 3. A further 10 in
        // the next calls adds that much weight for -1, so the shares are out of 20.
        AssertShares([0, 0.3, 0.4, 0.3], () => RandomExtention.RandomWeightAddtive(10, [3, 7, 10]));
        AssertShares([0.5, 0.15, 0.2, 0.15], () => RandomExtention.RandomWeightAddtive(10, [3, 7, 10], 10));
        AssertShares([0.5, 0.15, 0.2, 0.15], () => RandomExtention.RandomWeightAddtive(10f, [3f, 7f, 10f], 10f));
        // The last index also takes draws beyond its sum, from 4 up to 10; an empty list gives -1.
        AssertShares([0, 1], () => RandomExtention.RandomWeightAddtive(10, [4]));
        AssertShares([1], () => RandomExtention.RandomWeightAddtive(10, []));
    }

    [Fact]
    public void Draws_end_when_nothing_is_left()
    {
        Assert.Equal(2, RandomExtention.RandomRange(0, 4, [0, 1, 3]));
        // Everything is excluded, so the lower bound comes back.
        Assert.Equal(0, RandomExtention.RandomRange(0, 2, [0, 1]));
        // Equal values are picked once: only 1 and 2 are left to take, fewer than the three asked
        // for. With a single entry and two asked, the answer is null.
        Assert.Equal([1, 2], new List<int> { 1, 1, 2, 2 }.RandomPick(3)!.Order());
        Assert.Null(new List<int> { 1 }.RandomPick(2));
        Assert.Equal(3, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void Picks_are_different()
    {
        // The upper bound is exclusive, so three different numbers fit between 0 and 3 but four do
        // not.
        Assert.Equal([0, 1, 2], RandomExtention.RandomDifferent(3, 0, 3).Order());
        Assert.Equal("range exception.", Assert.Throws<ArgumentException>(() => RandomExtention.RandomDifferent(4, 0, 3)).Message);
        Assert.Equal([1, 2, 3], new List<int> { 3, 1, 2 }.RandomPick(3)!.Order());
        Assert.Equal(0, Array.Empty<int>().RandomPick());
    }

    /// <summary>The share of −1 first, then that of each index.</summary>
    static void AssertShares(double[] expected, Func<int> draw)
    {
        var counts = new double[expected.Length];
        // Shifted by one so that -1 lands in slot 0.
        for (var i = 0; i < Draws; i++) counts[draw() + 1]++;
        for (var i = 0; i < counts.Length; i++)
        {
            // Certain and impossible outcomes must match exactly; a single stray draw fails the
            // test.
            if (expected[i] is 0 or 1) Assert.Equal(expected[i] * Draws, counts[i]);
            else Assert.InRange(counts[i] / Draws, expected[i] - 0.05, expected[i] + 0.05);
        }
    }
}
