/*
 * Checks Loom, which lets any thread hand over actions to be run on the main thread during a
 * frame, at once or after a delay, and the singletons that live in the scene. The tests queue
 * actions, run frames with GameWorld and look at what was done in which frame. Where other threads
 * or a delay are involved, Loom.Current is touched first on the test's own thread, so that the
 * queue exists before it is used.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Game.Tests.App;

public sealed class LoomTests
{
    [Fact]
    public void Work_of_eight_threads_runs_once_and_in_order()
    {
        _ = Loom.Current;
        var ran = new List<int>[8];
        var threads = new Thread[8];
        for (var t = 0; t < 8; t++)
        {
            var mine = ran[t] = [];
            threads[t] = new Thread(() =>
            {
                for (var i = 0; i < 1000; i++)
                {
                    // The loop variable is shared by all the closures, which run later. Without
                    // this copy they would add whatever value it had reached by then.
                    var number = i;
                    Loom.QueueOnMainThread(() => mine.Add(number));
                }
            });
            threads[t].Start();
        }
        while (Array.Exists(threads, static thread => thread.IsAlive)) GameWorld.RunFrames(1);
        // One more frame for what was queued after the last one had taken its actions.
        GameWorld.RunFrames(1);

        // Equal lists show that nothing was lost, doubled or put out of order within a thread; the
        // order between threads is left open.
        Assert.All(ran, static mine => Assert.Equal(Enumerable.Range(0, 1000), mine));
    }

    [Fact]
    public void What_an_action_queues_runs_in_the_next_frame_and_a_failure_stops_nothing()
    {
        var said = new List<string>();
        Loom.QueueOnMainThread(() =>
        {
            // Queued while the queue is being run, so it waits for the next frame. The exception
            // after it must not take it along.
            Loom.QueueOnMainThread(() => said.Add("inner"));
            throw new InvalidOperationException("broken");
        });
        Loom.QueueOnMainThread(() => said.Add("second"));
        // The delay is shorter than a frame, so this is due in the first one, after the actions
        // without a delay.
        Loom.QueueOnMainThread(() => said.Add("delayed"), 0.001f);

        GameWorld.RunFrames(1);
        Assert.Equal(["second", "delayed"], said);
        Assert.Contains("broken", Assert.Single(GameWorld.TakeErrors()));

        GameWorld.RunFrames(1);
        Assert.Equal("inner", said[^1]);
    }

    [Fact]
    public void A_delay_counts_game_time_and_waits_for_a_loading_scene()
    {
        _ = Loom.Current;
        // The clock is moved away from zero, so that a delay of 2 has to mean 12 and can't be
        // confused with the absolute time 2.
        GameWorld.Run(seconds: 10);
        double ranAt = 0;
        Loom.QueueOnMainThread(() => ranAt = Time.Now, 2);
        GameWorld.Run(seconds: 1.9);
        Assert.Equal(0, ranAt);
        GameWorld.Run(seconds: 0.2);
        Assert.Equal(12, ranAt, 0.02);

        var hasRun = false;
        Loom.QueueOnMainThread(() => hasRun = true, 0.001f);
        var loading = Scenes.LoadAsync("Missing");
        Assert.True(Scenes.IsLoading);
        while (!loading.IsDone)
        {
            // The action is long due by now, but must be held back until the scene has finished
            // loading.
            Assert.False(hasRun);
            GameWorld.RunFrames(1);
        }
        GameWorld.RunFrames(1);
        Assert.True(hasRun);
        GameWorld.TakeErrors();
    }

    [Fact]
    public void A_disabled_queue_drops_what_comes()
    {
        Loom.Current!.Enabled = false;
        Loom.QueueOnMainThread(() => Assert.Fail("It ran."));
        // Disabling the queue not only drops the action: afterwards Loom.Current is null, so
        // callers can't rely on it.
        GameWorld.RunFrames(2);
        Assert.Null(Loom.Current);
    }

    [Fact]
    public void A_singleton_is_the_one_in_the_scene_or_a_new_one_that_stays()
    {
        var placed = new SceneObject("placed").Add<CoroutineMgr>();
        Assert.Same(placed, CoroutineMgr.instance);

        var made = TimerManager.instance;
        // A singleton made on demand is named after its full type and put into the scene of kept
        // objects.
        Assert.Equal(("Tavrin.App.TimerManager", Scenes.Kept), (made.Name, made.SceneObject.Scene));
        made.SceneObject.DestroyNow();
        // A destroyed instance isn't handed out again; the next access makes a new one.
        Assert.NotSame(made, TimerManager.instance);
        Assert.Same(DriverMgr.Instance, DriverMgr.Instance);
    }
}
