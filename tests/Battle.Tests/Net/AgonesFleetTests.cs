/*
 * Runs an AgonesFleet against a TestSidecar that can be made to die, refuse requests, allocate or
 * shut down. GetReady must come first, since it hands the fleet the callbacks that fill started
 * and terminations. Play then allocates a round and waits until it has begun. The fleet reacts in
 * its own time, so the tests poll with WaitFor before they compare.
 */
using System.Collections.Concurrent;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle.Tests.Net;

/// <summary>A server's end of its sidecar, which is not always there and does not always agree.</summary>
public sealed class AgonesFleetTests : IDisposable
{
    const string Ready = "POST /ready", Active = "PUT /metadata/annotation";

    readonly TestSidecar sidecar = new();
    readonly AgonesFleet fleet;
    /// <summary>
    /// Filled from the fleet's callbacks and from the log while the test's own thread reads them,
    /// hence the concurrent queues.
    /// </summary>
    readonly ConcurrentQueue<string> started = [], warnings = [];
    int terminations;

    public AgonesFleetTests()
    {
        EngineLog.Written += (level, text, _) =>
        {
            if (level == ELogLevel.Warning) warnings.Enqueue(text);
        };
        fleet = new AgonesFleet(sidecar.Url) { ReadyPause = TimeSpan.FromSeconds(1) };
    }

    public void Dispose()
    {
        fleet.Dispose();
        sidecar.Dispose();
    }

    [Fact]
    public void It_becomes_ready_with_a_sidecar_that_comes_late_and_refuses_at_first()
    {
        sidecar.Die();
        sidecar.Refused[Ready] = true;
        // Both timers run while GetReady blocks: the line is dead for 0.7 s, then requests to be
        // ready are refused until 1.5 s.
        Task.Delay(700).ContinueWith(_ => sidecar.Return());
        Task.Delay(1500).ContinueWith(_ => sidecar.Refused.Clear());
        GetReady();
        // Checked without waiting, since ProcessReady may report success no sooner than the
        // sidecar has granted it.
        Assert.Equal("Ready", sidecar.State);
    }

    [Fact]
    public void Allocated_without_a_round_of_its_own_it_asks_to_be_ready_until_that_is_granted()
    {
        GetReady();
        sidecar.Refused[Ready] = true;
        sidecar.Allocate(("MatchCode", "1001-9"));
        // One request came from GetReady, so three mean that at least two were made during the
        // refusal.
        WaitFor(() => sidecar.Count(Ready) >= 3);
        sidecar.Refused.Clear();
        WaitFor(() => sidecar.State == "Ready");

        // The annotations of a round outlive it.
        Play("r1");
        fleet.TerminateGameSession();
        // This allocation sets nothing, so the sidecar still shows r1, which must not start twice.
        sidecar.Allocate();
        WaitFor(() => sidecar.State == "Ready");
        Assert.Equal(["r1"], started);
        // Cuts out the words between "RoundId is " and the next full stop. A warning about
        // anything else would break the indexing and fail the test.
        Assert.Equal(["missing", "that of the last round"], warnings.Select(static text => text.Split("RoundId is ")[1].Split('.')[0]));
    }

    [Fact]
    public void After_a_round_it_is_ready_again_however_often_the_sidecar_refuses()
    {
        GetReady();
        Play("r1");
        sidecar.Refused[Ready] = true;
        Assert.False(fleet.TerminateGameSession().IsSuccess);
        WaitFor(() => sidecar.Count(Ready) >= 3);
        sidecar.Refused.Clear();
        WaitFor(() => sidecar.State == "Ready");
        Play("r2");
    }

    [Fact]
    public void An_allocation_during_a_round_changes_nothing_of_it_and_starts_nothing_after_it()
    {
        GetReady();
        Play("r1", "ann");
        sidecar.Allocate(("RoundId", "r2"), ("Players", Players("bob")));
        // The warning proves that the fleet has seen r2. Without this wait the checks below could
        // pass before the allocation arrived.
        WaitFor(() => warnings.Any(static text => text.Contains("r2")));
        Assert.Equal(("ann", null), (fleet.AcceptPlayerSession("ann")?.PlayerId, fleet.AcceptPlayerSession("bob")));
        fleet.TerminateGameSession();
        sidecar.Allocate();
        WaitFor(() => sidecar.State == "Ready");
        Assert.Equal(["r1"], started);
    }

    [Fact]
    public void A_sidecar_that_was_gone_hears_afterwards_that_players_may_come()
    {
        GetReady();
        Play("r1");
        sidecar.Die();
        Assert.False(fleet.ActivateGameSession(7001).IsSuccess);
        WaitFor(() => !warnings.IsEmpty);
        sidecar.Return();
        WaitFor(() => sidecar.Count(Active) > 0);
        Assert.Equal("r1:7001", sidecar.Annotation("active"));
    }

    [Fact]
    public void Once_it_leaves_it_takes_no_other_round_and_shutdown_is_told_once()
    {
        GetReady();
        Play("r1");
        sidecar.Shut();
        WaitFor(() => terminations > 0);
        fleet.Leave();
        Assert.True(fleet.TerminateGameSession().IsSuccess);
        sidecar.Allocate(("RoundId", "r2"));
        // Health reports serve as a clock: after more than three further ones, a fleet that still
        // took rounds would have started r2.
        var health = sidecar.Count("POST /health");
        WaitFor(() => sidecar.Count("POST /health") > health + 3);
        Assert.Equal((1, 1, 1), (started.Count, terminations, sidecar.Count(Ready)));
    }

    /// <summary>
    /// The name is both session id and player id, so AcceptPlayerSession("ann") yields the player
    /// "ann".
    /// </summary>
    static string Players(string name) => FleetAnnotations.WritePlayers([(name, new FleetPlayer(name, "team"))]);

    static void WaitFor(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(60)));

    void GetReady()
    {
        Assert.True(fleet.Init().IsSuccess);
        var callbacks = new FleetCallbacks((id, _) => started.Enqueue(id), () => terminations++, static () => true);
        Assert.True(fleet.ProcessReady(0, [], callbacks).IsSuccess);
    }

    void Play(string round, string player = "ann")
    {
        sidecar.Allocate(("RoundId", round), ("Players", Players(player)));
        // The round must differ from the last one started, or this is true at once.
        WaitFor(() => started.LastOrDefault() == round);
    }
}
