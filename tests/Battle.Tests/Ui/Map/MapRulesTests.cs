/*
 * Checks the arithmetic behind the maps with plain values and no battle: the scrolling corner
 * window, the zoom of the big map, the map's borders, the countdown and the ring of sound hints.
 */
using System.Numerics;
using Tavrin.Character;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class MapRulesTests
{
    /// <summary>
    /// The distance between the points counts, not each axis by itself, and the message gives both
    /// since a bare true or false would not.
    /// </summary>
    internal static void AssertNear(Vector2 expected, Vector2 actual, float within = 0.1f) =>
        Assert.True(Vector2.Distance(expected, actual) <= within, $"{actual} is not at {expected}");

    /// <summary>
    /// The window is 300 wide. At 540 the player is in its middle, at 150; near the edges the
    /// picture has stopped and he moves off the middle himself, to 65 or 261.
    /// </summary>
    [Theory, InlineData(50, 65), InlineData(540, 150), InlineData(1050, 261)]
    public void The_corner_window_follows_the_player_up_to_the_maps_edge(float onMap, float inWindow) =>
        AssertNear(new(inWindow), new LittleMap(300, new(onMap)).ToWindow(new(onMap)));

    /// <summary>
    /// The point lies where the line from the player to his mate meets the border. In the first row
    /// the mate is 500 east and 10 north: 135 units lead from 150 to 285, and 10 * 135 / 500 adds
    /// 2.7 upwards.
    /// </summary>
    [Theory]
    [InlineData(540, 540, 1040, 550, 285, 152.7f)]
    [InlineData(540, 540, 1040, 540, 285, 150)]
    [InlineData(540, 540, 540, 1000, 150, 285)]
    [InlineData(540, 540, 40, 290, 30, 90)]
    [InlineData(15, 540, 15, 40, 30, 30)]
    [InlineData(15, 540, 515, 790, 285, 277.5f)]
    public void A_member_outside_the_window_is_pinned_to_its_border(float playerX, float playerY, float mateX, float mateY, float x, float y)
    {
        var window = new LittleMap(300, new(playerX, playerY));
        Assert.False(window.Shows(new(mateX, mateY)));
        AssertNear(new(x, y), window.BorderToward(new(mateX, mateY)).Point);
    }

    /// <summary>
    /// Both borders belong to the map, and the height of 50 has no say.
    /// </summary>
    [Theory, InlineData(0, 20, true), InlineData(10, 0, true), InlineData(-1, 5, false), InlineData(11, 5, false), InlineData(5, -1, false), InlineData(5, 21, false)]
    public void Whoever_flies_beyond_a_border_is_not_on_the_map(float east, float north, bool isOnMap) =>
        Assert.Equal(isOnMap, new ThreeDMap(10, 20).Contains(new(east, 50, north)));

    [Fact]
    public void Zoom_keeps_the_centre_or_the_flag_in_place_and_never_shows_a_gap()
    {
        // Moved off the middle first, or a zoom that simply falls back to the centre of the map
        // would pass.
        var dragged = BigMap.Whole.ZoomedTo(3, flag: null).DraggedBy(new(200, -100));
        AssertNear(dragged.ToMap(BigMap.Centre), dragged.ZoomedTo(7, flag: null).ToMap(BigMap.Centre));
        var flag = dragged.ToMap(new(900, 200));
        AssertNear(new(900, 200), dragged.ZoomedTo(7, flag).ToPanel(flag));

        // Zooming out almost fully gives exactly the whole map, and the whole map cannot be
        // dragged, as either would leave a gap.
        Assert.Equal(BigMap.Whole, dragged.ZoomedTo(1.02f, flag));
        Assert.Equal(BigMap.Whole, BigMap.Whole.DraggedBy(new(50, -50)));
        // Twice as large, the point is 200 from the left edge and cannot come nearer to the middle
        // without a gap, while upwards it does reach 540.
        AssertNear(new(200, 540), BigMap.Whole.ZoomedTo(2, flag: null).CentredOn(new(100, 600)).ToPanel(new(100, 600)));
    }

    /// <summary>
    /// Zero gives dashes, and 75 is split into 1 * 60 + 15.
    /// </summary>
    [Theory, InlineData(0, "--:--"), InlineData(9, "00:09"), InlineData(75, "01:15"), InlineData(600, "10:00")]
    public void The_countdown_reads_minutes_and_seconds(int seconds, string text) => Assert.Equal(text, PoisonBar.ConvertSecondToMinSec(seconds));

    /// <summary>
    /// Place 12 is place 0 again, and a new sound also clears a neighbour of its own kind, so
    /// SILENCE12 removes SILENCE1. A weaker one cannot take a place held by FIRE, but may stand
    /// beside it.
    /// </summary>
    [Theory]
    [InlineData("FOOT3 FIRE3", "FIRE3"), InlineData("FIRE3 FOOT3 FOOT4", "FIRE3 FOOT4"), InlineData("SILENCE11 FOOT1 FOOT2", "FOOT2 SILENCE11")]
    [InlineData("SILENCE1 SILENCE12", "SILENCE0"), InlineData("FOOT3 FOOT4 SILENCE3", "SILENCE3"), InlineData("FOOT3 FOOT4 SILENCE3 wait FOOT4", "FOOT4")]
    public void A_stronger_sound_takes_the_place_of_weaker_ones_for_a_second(string heard, string shown)
    {
        var ring = new SoundHintRing();
        foreach (var word in heard.Split(' '))
        {
            // Cuts the digits off the end, so "SILENCE11" is the kind SILENCE at place 11.
            var kind = word.TrimEnd("0123456789".ToCharArray());
            if (kind == "wait") ring.Pass(seconds: 1);
            else ring.Hear(int.Parse(word[kind.Length..]), MapAlphaType.LOW, Enum.Parse<MapAudioType>(kind));
        }
        // Listed by place and not in the order heard, which is why FOOT2 comes before the earlier
        // SILENCE11.
        Assert.Equal(shown, string.Join(' ', Enumerable.Range(0, 12).Where(i => ring.At(i) != null).Select(i => $"{ring.At(i)!.Value.Type}{i}")));
    }
}
