using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using Tavrin.Engine;

namespace Tavrin.EndToEnd.Tests;

/// <summary>Clients in processes of their own talk through the lobby's relay, from one file into others.</summary>
public class VoiceTests(ITestOutputHelper output)
{
    const int ToneHertz = 440;

    static readonly string[] options =
    [
        "--set", "ServerConfig.enableParachuting=false", "--set", "ServerConfig.enableAI=false", "--set", "ServerConfig.enableTestCommands=true",
        "--set", "BattleConfig.16.Para=9000", "--set", "PoisonCircleConfig.1.PoisonSafeTime=1000",
    ];

    [Fact]
    public void A_tone_reaches_the_team_or_all_who_are_near_and_nobody_who_has_muted_it()
    {
        const string script = "together/voice.lua";
        using var lobby = ProgramRun.Lobby(players: 3, [.. options, "--set", "BattleModel.1001.PreBattleTime=2"], out var join);
        using ProgramRun ann = Talker(script, "ann", join), bob = Listener(script, "bob", join), cy = Listener(script, "cy", join);
        Assert.All([ann, bob, cy], static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
        output.WriteLine("The first word took " + ann.WaitForLine("the first word took "));
    }

    [Fact]
    public void A_battle_goes_on_when_the_relay_refuses_or_dies_and_the_next_has_voice_again()
    {
        const string script = "failures/relay-dies.lua";
        using var lobby = ProgramRun.Lobby(players: 2, [.. options, "--set", "BattleModel.1001.PreBattleTime=1000"], out var join);
        using ProgramRun ann = Listener(script, "ann", join), bob = Talker(script, "bob", join);
        using var line = new TcpListener(IPAddress.Loopback, 0);
        line.Start();
        using (var relay = new TcpClient())
        {
            _ = PassOn(line, relay, new Uri(bob.WaitForLine("the relay is at ")).Port);
            ProgramRun.WriteNote("line", $"http://{line.LocalEndpoint}");
            bob.WaitForLine("he talks");
        }
        Assert.All([ann, bob], static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
    }

    static ProgramRun Listener(string script, string player, string[] join) =>
        ProgramRun.Drive(script, player, ["--speaker", ProgramRun.DataOf(player + ".wav"), .. join]);

    static ProgramRun Talker(string script, string player, string[] join)
    {
        short[] tone = [.. Enumerable.Range(0, SoundMixer.Rate).Select(static i => (short)(12000 * Math.Sin(Math.Tau * ToneHertz * i / SoundMixer.Rate)))];
        var file = ProgramRun.DataOf("tone.wav");
        File.WriteAllBytes(file, [.. WavFile.Header(tone.Length), .. MemoryMarshal.AsBytes(tone.AsSpan())]);
        return Listener(script, player, ["--microphone", file, .. join]);
    }

    /// <summary>Joins the first caller to the relay, until either hangs up.</summary>
    static async Task PassOn(TcpListener line, TcpClient relay, int port)
    {
        using var caller = await line.AcceptTcpClientAsync();
        await relay.ConnectAsync(IPAddress.Loopback, port);
        await Task.WhenAny(caller.GetStream().CopyToAsync(relay.GetStream()), relay.GetStream().CopyToAsync(caller.GetStream()));
    }
}
