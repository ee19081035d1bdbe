/*
 * Plays battles with real client, lobby and server processes, harms one of them and checks how the
 * others go on. ProgramRun starts the processes and finds them again by player and role. Where the
 * test itself kills or freezes something, WaitForLine sets the moment: the blow falls after a line
 * that a drive has printed, so the order of waits and blows is part of what is tested. The last
 * two tests harm the surroundings instead, the settings folder and the port.
 */
using System.Net;
using System.Net.Sockets;

namespace Tavrin.EndToEnd.Tests;

/// <summary>Real processes are killed, and the others carry on as they should.</summary>
public class FailureTests
{
    /// <summary>A small battle whose warm-up outlasts the test.</summary>
    static readonly string[] options = ["--speed", "2", "--set", "BattleMatch.9.MaxCount=4", "--set", "BattleModel.1001.PreBattleTime=1000"];

    [Fact]
    public void All_that_a_client_has_started_ends_with_it_even_when_it_is_killed()
    {
        using var client = ProgramRun.Drive("failures/stay.lua", "ann", options);
        client.WaitForLine("in battle");
        // Looked up before the kill and required to be there. Otherwise the wait below for an
        // empty list would also succeed if no server had ever been started.
        var servers = ProgramRun.Find("ann", "server");
        Assert.NotEmpty(servers);
        // Every user of the machine can read a command line, so the way to the fleet does not stand there.
        Assert.All(servers, static server => Assert.DoesNotContain("http", File.ReadAllText($"/proc/{server.Id}/cmdline")));
        client.Kill();
        // They need well under two seconds. The rest is for a busy machine.
        Assert.True(SpinWait.SpinUntil(static () => ProgramRun.Find("ann").Count == 0, TimeSpan.FromSeconds(60)));
    }

    /// <summary>
    /// Breaks the connection of ann twice in one round: first she is frozen and comes back in the
    /// same process, then she is killed and a new process with her name and the same join arguments
    /// takes her place.
    /// </summary>
    [Fact]
    public void On_a_network_a_client_finds_its_way_back_and_its_bag_as_it_was_after_a_lost_line_and_after_it_was_killed()
    {
        string[] withGoods = [.. options, "--set", "BattleMatch.9.MaxCount=2", "--set", "ServerConfig.enableTestCommands=true"];
        using var lobby = ProgramRun.Lobby(players: 2, withGoods, out var join);
        // A round without connections would end.
        using var friend = ProgramRun.Drive("failures/friend.lua", "bob", join);
        using var client = ProgramRun.Drive("failures/stay-armed.lua", "ann", join);
        client.WaitForLine("in battle");
        friend.WaitForLine("the other is online");
        // A frozen process still exists but no longer answers. The thaw has to wait until bob sees
        // her offline, since after a shorter pause nothing would have been lost and "in battle
        // again" would prove nothing.
        client.Freeze();
        friend.WaitForLine("the other is offline");
        client.Thaw();
        client.WaitForLine("in battle again");
        client.Kill();
        ProgramRun.Drive("failures/return.lua", "ann", join).AssertSuccess();
        // Single fails without a report as well as with a second one. The report must name the
        // player, say that there was no exception, and hold the last line that was awaited before
        // the kill.
        var report = File.ReadAllText(Assert.Single(Directory.GetFiles(ProgramRun.DataOf("ann/crashes"))));
        Assert.All(["player: ", "without an exception", "in battle again"], part => Assert.Contains(part, report));
    }

    [Fact]
    public void A_client_that_is_killed_in_the_middle_of_a_skill_leaves_nothing_and_uses_it_when_it_is_back()
    {
        string[] settings =
        [
            "ServerConfig.enableParachuting=false", "ServerConfig.enableAI=false", "ServerConfig.enableTestCommands=true",
            "BattleModel.1001.PreBattleTime=2", "ActiveSkill.1003.StartSkillCD=500", "ActiveSkill.1003.SkillCD=3000|1",
        ];
        // Turns each setting into two arguments: A=1 and B=2 become --set A=1 --set B=2.
        using var lobby = ProgramRun.Lobby(players: 2, ["--speed", "2", .. settings.SelectMany(static setting => (string[])["--set", setting])], out var join);
        // Both players run the same script, and so does ann after her return. Bob is the one who
        // stays and sees what she leaves behind.
        using var watcher = ProgramRun.Drive("failures/shoes.lua", "bob", join);
        using var thrower = ProgramRun.Drive("failures/shoes.lua", "ann", join);
        watcher.WaitForLine("she aims");
        thrower.Kill();
        // Has to be seen before ann returns, or what she throws then could be taken for a
        // remainder of the first time.
        watcher.WaitForLine("nothing is left");
        ProgramRun.Drive("failures/shoes.lua", "ann", join).AssertSuccess();
        watcher.AssertSuccess();
    }

    [Fact]
    public void A_client_that_loses_the_line_in_the_air_or_on_a_ride_has_its_controls_when_it_is_back()
    {
        // She sinks slowly unless she dives, and the egg dawdles: each flight outlasts her way back.
        string[] settings =
        [
            "ServerConfig.enableAI=false", "ServerConfig.enableTestCommands=true", "BattleModel.1001.PreBattleTime=2",
            "BattleConfig.35.Para=300|20|90|400|30", "BattleConfig.36.Para=20|45|10|1|60|90", "BattleConfig.37.Para=9|45|28|1|60|60",
            "MountConfig.4001.MoveSpeed=1", "PoisonCircleConfig.1.PoisonSafeTime=2000",
        ];
        using var lobby = ProgramRun.Lobby(players: 2, ["--speed", "2", .. settings.SelectMany(static setting => (string[])["--set", setting])], out var join);
        using var friend = ProgramRun.Drive("failures/rides.lua", "bob", join);
        // The drive of ann holds the checks of her controls and decides the test. Bob's result is
        // not asked for.
        ProgramRun.Drive("failures/rides.lua", "ann", join).AssertSuccess();
        Assert.Equal("", lobby.Errors);
    }

    [Fact]
    public void With_lobby_and_backend_silent_a_matched_player_still_gets_in_and_is_online_again_when_they_are()
    {
        string[] small = ["--set", "BattleMatch.9.MaxCount=4", "--set", "BattleModel.1001.PreBattleTime=2", "--set", "ServerConfig.enableParachuting=false"];
        // Port 0 lets the system choose a free port. WaitForLine returns what follows the awaited
        // text, here the number, which the client then joins.
        using var lobby = new ProgramRun(ProgramRun.Tavrin, false, ["lobby", "--port", "0", "--data", ProgramRun.DataOf("lobby"), .. small]);
        using var client = ProgramRun.Drive("failures/silence.lua", "ann", ["--join", "127.0.0.1:" + lobby.WaitForLine("listens on port "), .. small]);
        client.WaitForLine("matched");
        // Frozen once the match is made and thawed once the client has a result, so the way into
        // the battle and all up to that result must do without the lobby.
        lobby.Freeze();
        client.WaitForLine("has a result");
        lobby.Thaw();
        client.AssertSuccess();
    }

    [Fact]
    public void When_the_battle_server_dies_the_player_is_told_and_plays_again()
    {
        using var client = ProgramRun.Drive("failures/server-dies.lua", "ann", options);
        client.WaitForLine("in battle");
        // Strikes the servers that belong to ann and leaves her lobby alone. Whether she is told
        // and plays again is checked by the drive itself.
        foreach (var server in ProgramRun.Find("ann", "server")) server.Kill();
        client.AssertSuccess();
    }

    [Fact]
    public void The_own_lobby_is_started_again_once_and_then_there_is_still_training()
    {
        using var client = ProgramRun.Drive("failures/lobby-dies.lua", "ann", options);
        foreach (var which in (string[])["first", "second"])
        {
            client.WaitForLine($"online in the {which} lobby");
            // Single demands exactly one lobby in each round, so the second must have replaced the
            // first and not stand beside it. After the second kill no further lobby is awaited.
            Assert.Single(ProgramRun.Find("ann", "lobby")).Kill();
        }
        client.AssertSuccess();
    }

    [Theory]
    [InlineData("a folder that cannot be written", 6043)]
    [InlineData("settings that are damaged", 6042)]
    public void Trouble_with_the_saved_settings_is_told_on_the_screen(string trouble, int text)
    {
        string[] drive = ["--headless", "--drive", Path.Combine(Repository.Root, "tests", "Drives", "failures", "notice.lua")];
        // Nobody, not even the system's own user, can make a folder in a file.
        var home = Path.Combine(Engine.Folders.Data, "home");
        var settings = Path.Combine(home, ".local", "share", "tavrin", "device.json");
        // The first letter tells the cases apart. With "settings" the folder of device.json is
        // made and the file gets broken JSON, with its double comma. With "a folder" just the data
        // folder is made and home becomes a file, so nothing can be created below it.
        Directory.CreateDirectory(trouble.StartsWith('s') ? Path.GetDirectoryName(settings)! : Engine.Folders.Data);
        if (trouble.StartsWith('s')) File.WriteAllText(settings, "{ \"Profile\": 1,, }");
        else File.WriteAllText(home, "");
        // The started program inherits HOME from this process. The old value is put back even
        // after a failure, since later tests start programs from the same process.
        var old = Environment.GetEnvironmentVariable("HOME");
        Environment.SetEnvironmentVariable("HOME", home);
        try
        {
            var run = ProgramRun.Run(ProgramRun.Tavrin, false, drive);
            Assert.True(run.ExitCode == 0 && run.Errors.Contains($"reads text {text}"), run.Errors);
        }
        finally
        {
            Environment.SetEnvironmentVariable("HOME", old);
        }
    }

    /// <summary>
    /// The whole error output must equal the expected line, so a stack trace or a second message
    /// fails the test.
    /// </summary>
    [Theory]
    [InlineData("lobby", "The lobby cannot listen on port {0}. Another program has it, perhaps another lobby. --port takes other ones.")]
    [InlineData("server", "error: The server cannot listen on port {0}.")]
    public void A_taken_port_is_one_line(string role, string line)
    {
        // The lobby listens on TCP and the server on UDP. The holder needs the same protocol,
        // since a TCP socket does not keep a UDP port from being bound.
        using var holder = role == "lobby" ? new Socket(SocketType.Stream, ProtocolType.Tcp) : new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        holder.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        if (role == "lobby") holder.Listen();
        var port = ((IPEndPoint)holder.LocalEndPoint!).Port;
        var run = ProgramRun.Run(ProgramRun.Tavrin, false, role, "--port", $"{port}", "--data", ProgramRun.DataOf(role));
        Assert.Equal(1, run.ExitCode);
        // A lobby needs the next port too, and some other program may have that.
        Assert.Contains(run.Errors, new[] { port, port + 1 }.Select(taken => string.Format(line, taken)));
    }
}
