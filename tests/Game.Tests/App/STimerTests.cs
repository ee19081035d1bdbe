/*
 * Checks the named timers of STimer, the routine groups of CoroutineMgr and a timer that ticks on
 * its own. The STimer tests move time with GameWorld.Run and look at callbacks, at lookup by name
 * and at the messages that the constructor collects in log. The routine test counts steps per
 * frame, while the last test waits in real time.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class STimerTests
{
    readonly List<string> log = [];

    public STimerTests() => EngineLog.Written += (_, text, _) => log.Add(text);

    [Fact]
    public void A_timer_tells_its_progress_also_while_the_game_stands()
    {
        // With the scale at zero, progress can come from unscaled time alone.
        Time.Scale = 0;
        var progress = new List<float>();
        var done = 0;
        // One number checks two things: a callback registered twice but run twice would give 2,
        // and a timer already gone when it runs would give 100. The expected 1 means one call,
        // with the timer still findable.
        void Complete() => done += STimer.Exist("a") ? 1 : 100;
        STimer.AddTimer(2000, "a").OnUpdate(progress.Add)!.OnComplete(Complete)!.OnComplete(Complete);

        GameWorld.Run(seconds: 1);
        Assert.Equal(0.5f, progress[^1], 0.02f);
        GameWorld.Run(seconds: 2);
        Assert.Equal((1, 1f, false), (done, progress[^1], STimer.Exist("a")));
        Assert.Equal(progress.Order(), progress);
    }

    [Fact]
    public void A_pause_does_not_count()
    {
        double doneAt = 0;
        STimer.AddTimer(2000, "a").OnComplete(() => doneAt = Time.Real);
        GameWorld.Run(seconds: 1);
        STimer.Pause("a");
        GameWorld.Run(seconds: 5);
        STimer.Resum("a");
        GameWorld.Run(seconds: 2);
        // One second before the pause, five paused and the one left over make 7 on the real clock.
        Assert.Equal(7, doneAt, 0.05);
    }

    [Fact]
    public void A_loop_counts_anew_from_each_end()
    {
        var done = 0;
        var timer = STimer.AddTimer(1000, loop: true);
        timer.AddEvent(() => done++);
        GameWorld.Run(seconds: 3.5);
        STimer.DeleteTimer(timer);
        GameWorld.Run(seconds: 2);
        // Ends fall at 1, 2 and 3 seconds; the half second left over and the time after deletion
        // add none. A deleted timer reports a duration of -1.
        Assert.Equal((3, -1), (done, timer.Duration));
    }

    [Fact]
    public void Names_need_not_be_unique_but_are_reported()
    {
        var first = STimer.AddTimer(1000, "x");
        STimer.AddTimer(1000, "x");
        STimer.AddTimer(1000);
        STimer.AddTimer(1000);
        // Four timers give one message: the second "x" is reported, while timers without a name
        // don't clash.
        Assert.Contains("存在相同计时器：x", Assert.Single(log));

        Assert.Same(first, STimer.GetTimer("x"));
        STimer.DelTimer("x");
        // Deleting by name removes the first match, so the name still exists through the second
        // timer.
        Assert.True(STimer.Exist("x") && !STimer.Exist(first));

        STimer.Resum("x");
        Assert.EndsWith("当前计时非暂停状态！", log[^1]);
        first.IsPause = true;
        Assert.EndsWith("计时已经结束！", log[^1]);
        STimer.Pause("y");
        Assert.EndsWith("检查此计时器：y是否存在！或者已经完成计时!", log[^1]);
    }

    [Fact]
    public void Routines_stop_by_core_and_by_object()
    {
        var ticks = new Dictionary<string, int>();
        System.Collections.IEnumerator Count(string name)
        {
            while (true)
            {
                ticks[name] = ticks.GetValueOrDefault(name) + 1;
                yield return null;
            }
        }
        var routines = CoroutineMgr.instance;
        var main = Count("main");
        routines.StartCoroutine(main);
        routines.StartCoroutine("A", Count("a1"));
        var a2 = Count("a2");
        routines.StartCoroutine("A", a2);
        // Starting a routine runs it to its first yield at once, before any frame.
        Assert.Equal(1, ticks["a2"]);

        // Without the core name this doesn't reach a routine started in "A", so a2 still makes its
        // second step.
        routines.StopCoroutine(a2);
        GameWorld.RunFrames(1);
        Assert.Equal(2, ticks["a2"]);
        routines.StopCoroutine("A", a2);
        GameWorld.RunFrames(1);
        routines.StopALLCoroutines("A");
        GameWorld.RunFrames(1);
        // Each count is the step at the start plus the frames lived through: main 1 + 3, a1 1 + 2,
        // a2 1 + 1.
        Assert.Equal((4, 3, 2), (ticks["main"], ticks["a1"], ticks["a2"]));

        routines.DestroyCoroutineCore("A");
        routines.StopCoroutine("A", main);
        Assert.Equal("you stopCoroutine with error coreName:A", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void The_thread_timer_ticks_until_it_is_stopped()
    {
        var ticked = new SemaphoreSlim(0);
        var timer = new UltraHighAccurateTimer { Interval = 5 };
        timer.tick += () => ticked.Release();
        timer.Start();
        // Each wait has a limit, so a timer that doesn't tick fails the test instead of hanging
        // it.
        for (var i = 0; i < 3; i++) Assert.True(ticked.Wait(TimeSpan.FromSeconds(10)));
        timer.Stop();
    }
}
