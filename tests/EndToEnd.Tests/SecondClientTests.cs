namespace Tavrin.EndToEnd.Tests;

/// <summary>Two clients on a dedicated server, each in a process of its own.</summary>
public class SecondClientTests
{
    /// <summary>A battle for two whose warm-up outlasts the test.</summary>
    static readonly string[] options = ["--set", "BattleMatch.9.MaxCount=2", "--set", "BattleModel.1001.PreBattleTime=1000"];

    [Fact]
    public void One_player_sees_the_moves_of_the_other_with_their_animations()
    {
        using var lobby = new ProgramRun(ProgramRun.Tavrin, false, ["lobby", "--port", "0", "--data", ProgramRun.DataOf("lobby"), "--wait-for", "2", .. options]);
        string[] join = ["--join", "127.0.0.1:" + lobby.WaitForLine("listens on port "), .. options];
        using var mover = ProgramRun.Drive("pair/mover.lua", "ann", join);
        using var watcher = ProgramRun.Drive("pair/watcher.lua", "bob", join);
        watcher.AssertSuccess();
        Assert.Equal("", mover.Errors);
    }
}
