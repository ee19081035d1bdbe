using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Battle.Tests;

/// <summary>This process is a client that a real lobby admits to a real server, and that then turns hostile. Ann is in its team, Bob is not.</summary>
public sealed class StormTests
{
    const int Messages = 100_000;
    const string Script = "failures/storm.lua";

    [Theory]
    // Neither the circle, the clock nor the bots end a battle before the storm is over, however slow the machine is.
    [InlineData("1001-10", "ServerConfig.enableAI=false BattleModel.1001.PreBattleTime=60 PoisonCircleConfig.1.PoisonSafeTime=9000")]
    [InlineData("1003-13", "MPConfig.18.Para=12 MPConfig.19.Para=9000 MPConfig.20.Para=9000|30 MPConfig.21.Para=9000 AIConfig.1.HitRate=0 AIConfig.2.HitRate=0 AIConfig.3.HitRate=0 AIConfig.4.HitRate=0")]
    public void The_server_goes_on_and_the_others_finish_their_battle(string match, string settings)
    {
        using var lobby = ProgramRun.Lobby(players: 3, ["--speed", $"{HostileClient.Speed}", .. settings.Split(' ').SelectMany(static setting => (string[])["--set", setting])], out var join);
        ProgramRun.WriteNote("match", match);
        using var ann = ProgramRun.Drive(Script, "ann", join);
        using var bob = ProgramRun.Drive(Script, "bob", join);
        var hostile = new HostileClient(lobby: join[1], match, teamCode: "ann") { OthersId = ann.WaitForLine("has the id ") };

        // In the warm-up, as the battle begins, and while the others stand in it.
        hostile.Send(Messages / 5);
        HostileClient.RunUntil(static () => Scenes.FindComponent<GameModeBase>()?.battleHasBegin == true, "the battle to begin");
        hostile.SendUnreadableAndComeBack();
        hostile.Send(Messages / 5);
        HostileClient.RunUntil(() => ann.HasSaid("stands in the battle") && bob.HasSaid("stands in the battle"), "the others");
        hostile.Send(3 * Messages / 5);
        hostile.GiveUp();
        ProgramRun.WriteNote("the storm is over", "yes");

        Assert.All([ann, bob], static client => client.AssertSuccess());
        Assert.DoesNotContain("Exception", lobby.Errors);
        // What the hostile client makes of its own doings is its own affair.
        HostileClient.End();
    }

    [Fact]
    public void A_stranger_who_shakes_hands_with_a_battle_of_ten_hears_of_no_session_and_no_chat()
    {
        var sessions = Enumerable.Range(1, 10).ToDictionary(static i => $"player{i}", static _ => Guid.NewGuid().ToString("N"));
        _ = new DedicatedServer(sessions.ToDictionary(static each => each.Value, static each => new FleetPlayer(each.Key, "team1")));
        var players = sessions.Select(static each => new RemoteGuest(each.Key, each.Value, "team1")).ToList();
        RemoteGuest.RunUntil(players, () => players.TrueForAll(static each => each.Character?.PlayedBy != null), "ten players");

        List<string> chat = [];
        Stranger[] strangers = [.. Enumerable.Range(0, 5).Select(static _ => new Stranger())];
        var end = Environment.TickCount64 + 3000;
        RemoteGuest.RunUntil(players, () =>
        {
            chat.Add($"meet me behind hut {chat.Count:D4}");
            players[chat.Count % players.Count].Say(chat[^1]);
            return Environment.TickCount64 > end;
        }, "their chat");

        Assert.DoesNotContain(sessions.Values.Concat(chat), secret => Array.Exists(strangers, each => each.HasHeardOf(secret)));
        foreach (var each in strangers) each.Dispose();
        players.ForEach(static each => each.Dispose());
    }
}
