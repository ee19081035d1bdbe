/*
 * Runs a battle server against a TestSidecar, which stands in for the fleet's own and can refuse
 * routes, answer late, die and return. The tests steer the sidecar and watch its state, its counts
 * and the lines of the server. All of that changes in other threads or processes, so they poll
 * with WaitFor before the next step.
 */
using System.Net;
using System.Net.Sockets;

namespace Tavrin.EndToEnd.Tests;

/// <summary>A battle server beside a sidecar that refuses, is late, dies and comes back.</summary>
public sealed class FleetTests : IDisposable
{
    readonly TestSidecar sidecar = new();

    public void Dispose() => sidecar.Dispose();

    [Fact]
    public void A_server_plays_its_round_to_the_end_whatever_its_sidecar_does_and_goes_when_it_is_asked_to()
    {
        // Set before the server starts, so that its first call is refused already. More than two
        // calls show that it tries again.
        sidecar.Refused["POST /ready"] = true;
        using var server = Start("--grace", "30", "--set", "BattleModel.1001.PreBattleTime=2", "--set", "ServerConfig.enableParachuting=false", "--set", "ServerConfig.enableAI=false");
        WaitFor(() => sidecar.Count("POST /ready") > 2);
        sidecar.Refused.Clear();
        WaitFor(() => sidecar.State == "Ready");

        // A round whose MaxCount is no number must be reported and given up, and the server must
        // be ready for the next.
        Allocate("r0", maxCount: "four");
        server.WaitForLine("MaxCount is 'four'");
        WaitFor(() => sidecar.State == "Ready");

        Allocate("r1", maxCount: "4");
        server.WaitForLine("服务器加载地图成功");
        sidecar.Die();
        server.WaitForLine("The fleet's sidecar does not answer");
        // Set before the return, so that the first answers are late already.
        sidecar.DelayMilliseconds = 1000;
        sidecar.Return();
        WaitFor(() => sidecar.Annotation("active") != null);

        // The part after the first colon is left as a note named "battle" before the drive starts.
        ProgramRun.WriteNote("battle", sidecar.Annotation("active")!.Split(':')[1]);
        using var client = ProgramRun.Drive("failures/fleet.lua", "ann");
        client.WaitForLine("in battle");
        // Asked in the middle of the round, the server must still play it to the end, report it
        // once on each route and leave with code 0.
        server.AskToEnd();
        client.AssertSuccess();
        Assert.Equal((0, "", "Shutdown"), (server.WaitForEnd().ExitCode, server.Errors, sidecar.State));
        Assert.All(["EndBattle", "FinishBattle"], route => Assert.Contains("r1", Assert.Single(sidecar.Reports("/api/battle/" + route))));
    }

    [Fact]
    public void A_server_that_cannot_become_ready_ends_with_code_1_and_one_that_is_shut_down_ends_at_once()
    {
        using var idle = Start();
        WaitFor(() => sidecar.State == "Ready");
        sidecar.Shut();
        Assert.Equal(0, idle.WaitForEnd().ExitCode);

        sidecar.Refused["POST /ready"] = true;
        using var refused = Start();
        Assert.Equal(1, refused.WaitForEnd().ExitCode);

        sidecar.Refused.Clear();
        // Keeps a UDP port taken while the third server asks for it.
        using var holder = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        holder.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        using var late = Start("--port", $"{((IPEndPoint)holder.LocalEndPoint!).Port}");
        Assert.Equal((1, "Shutdown"), (late.WaitForEnd().ExitCode, sidecar.State));
    }

    static void WaitFor(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromMinutes(3)));

    /// <summary>
    /// The options come last, so a --port among them can replace the 0.
    /// </summary>
    ProgramRun Start(params string[] options) => new(ProgramRun.Tavrin, false, ["server", "--port", "0", "--fleet", sidecar.Url, "--data", ProgramRun.DataOf("server"), .. options]);

    void Allocate(string round, string maxCount) => sidecar.Allocate(
        ("RoundId", round), ("BattleApiServer", sidecar.Url), ("MatchCode", "1001-9"), ("BattleMapId", "1"), ("MinCount", "1"), ("MaxCount", maxCount), ("PlayerCount", "1"),
        ("Players", $"{Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData("session"u8))}:ann:team1"));
}
