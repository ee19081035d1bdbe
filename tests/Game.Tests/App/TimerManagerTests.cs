/*
 * Checks when TimerManager fires its millisecond and frame timers, in which order, and what
 * happens if callbacks change timers or throw. Callbacks write to fired or to a local list,
 * GameWorld moves the frames on, and the recorded order is compared. The last test drives the
 * countdown component TimerCallback in the same way.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class TimerManagerTests
{
    readonly TimerManager timers = TimerManager.instance;
    readonly List<string> fired = [];

    [Fact]
    public void Milliseconds_count_whole_within_a_frame()
    {
        var ticks = new List<int>();
        timers.Once(1000, () => fired.Add("once"));
        timers.Loop(100, () => ticks.Add(Time.Frame));

        // The numbers fit 16 ms counted per frame: 62 frames give 992, the 63rd gives 1008.
        GameWorld.RunFrames(62);
        Assert.Empty(fired);
        GameWorld.RunFrames(1);
        Assert.Equal(["once"], fired);
        // The loop starts anew from the frame it fires in, 7 × 16 = 112 ms. Counted from exact
        // multiples of 100, the second tick would come at frame 13.
        Assert.Equal([7, 14, 21], ticks[..3]);
    }

    [Fact]
    public void What_falls_due_together_fires_newest_first()
    {
        timers.Once(0, () => fired.Add("old"));
        timers.FrameOnce(1, () => fired.Add("new"));
        GameWorld.RunFrames(3);
        Assert.Equal(["new", "old"], fired);
    }

    [Fact]
    public void A_timer_can_replace_and_clear_itself_while_it_fires()
    {
        var left = 3;
        void Again()
        {
            fired.Add("again");
            if (--left > 0) timers.FrameOnce(2, Again, true);
        }
        void Stops()
        {
            fired.Add("stops");
            // This makes a new delegate, equal to the registered one by method and target, so the
            // timer has to be found by equality and not by reference.
            timers.ClearTimer(Stops);
        }
        timers.FrameOnce(2, Again);
        // The last argument replaces the pending timer for the same callback. Again then registers
        // itself twice more, which makes three calls in all and leaves the list empty.
        timers.FrameOnce(2, Again, true);
        timers.FrameLoop(1, Stops);

        GameWorld.RunFrames(10);
        Assert.Equal(["stops", "again", "again", "again"], fired);
        Assert.Empty(timers.timerList);
    }

    [Fact]
    public void A_failing_callback_stops_no_other_timer()
    {
        STimer.AddTimer(0).OnComplete(() => throw new InvalidOperationException("listener"))!.OnComplete(() => fired.Add("next listener"));
        timers.Once(0, () => fired.Add("older"));
        // Registered last, so it fires before "older", which must still run after the exception.
        timers.Once(0, () => throw new InvalidOperationException("timer"));

        GameWorld.RunFrames(3);
        Assert.Equal(["next listener", "older"], fired);
        Assert.Equal(2, GameWorld.TakeErrors().Count);
    }

    [Fact]
    public void Only_frames_count_while_the_game_stands()
    {
        timers.Loop(1, () => fired.Add("millisecond"));
        timers.FrameLoop(1, () => fired.Add("frame"));
        Time.Scale = 0;
        GameWorld.RunFrames(2);
        Assert.Equal(["frame", "frame"], fired);
    }

    [Theory]
    [InlineData(0, "interval@1 interval@2 interval@3")]
    [InlineData(2, "start@2 interval@2 interval@3")]
    public void A_countdown_calls_every_second_from_its_end_on(int seconds, string expected)
    {
        // The full name avoids a clash with System.Threading.TimerCallback.
        var countdown = new SceneObject().Add<Tavrin.App.TimerCallback>();
        void Say(string what) => fired.Add($"{what}@{Math.Round(Time.Now)}");
        countdown.StartCallback = () => Say("start");
        countdown.IntervalCallback = () => Say("interval");
        countdown.StartTimer(seconds);
        // The extra 0.2 s lets the call at second 3 arrive although frames run slightly late; Say
        // rounds that lateness away. With 0 seconds there is no start call and the first interval
        // comes at 1.
        GameWorld.Run(seconds: 3.2);
        countdown.StopTimer();
        GameWorld.Run(seconds: 2);
        Assert.Equal(expected, string.Join(' ', fired));
    }
}
