namespace Tavrin.EndToEnd.Tests;

/// <summary>Two friends play a battle of Survival against a third player, from the airship to the result.</summary>
public class SurvivalDuoTests
{
    const string Script = "together/friends.lua";

    static readonly string[] options =
    [
        "--set", "ServerConfig.enableAI=false", "--set", "ServerConfig.enableTestCommands=true", "--set", "BattleModel.1001.PreBattleTime=40",
        "--set", "Weapon.10101001.Damage=8", "--set", "Weapon.10101001.HeadDamageByRate=1",
        "--set", "Weapon.10101001.AccRange_Base=0", "--set", "Weapon.10101001.AccRange_Max=0",
        // The circle waits for them, and the downed do not bleed to death, however slow the machine is.
        "--set", "PoisonCircleConfig.1.PoisonSafeTime=1000", "--set", "Fall_Rescue.1.FallingInjury=0", "--set", "Fall_Rescue.2.FallingInjury=0",
    ];

    [Fact]
    public void Over_a_bad_line_they_win_together_although_one_of_them_is_killed_and_starts_again()
    {
        using var lobby = ProgramRun.Lobby(players: 3, options, out var join);
        using var ann = ProgramRun.Drive(Script, "ann", join);
        using var bob = ProgramRun.Drive(Script, "bob", join);
        using var cy = ProgramRun.Drive(Script, "cy", join);
        using var annsLine = LineFor(ann, "ann");
        using var bobsLine = LineFor(bob, "bob");

        Assert.True(Record.Exception(() => bob.WaitForLine("may be killed")) == null, $"{ann.Errors}\n{bob.Errors}\n{cy.Errors}");
        bob.Kill();
        ProgramRun.WriteNote("killed", "yes");
        using var bobAgain = ProgramRun.Drive(Script, "bob", join);

        Assert.All([ann, bobAgain, cy], static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
        Assert.True(annsLine.Lost > 0 && bobsLine.Lost > 0);
    }

    [Fact]
    public void Whichever_way_they_leave_each_gets_his_own_result_once()
    {
        string[] rows =
        [
            "ServerConfig.enableAI=false", "ServerConfig.enableTestCommands=true", "ServerConfig.enableParachuting=false", "BattleModel.1001.PreBattleTime=2",
            "Weapon.10101001.Damage=400", "PoisonCircleConfig.1.PoisonSafeTime=1000", "BattleConfig.16.Para=9000",
            // In a kill-cam of twelve seconds there is time to skip it, also on a busy machine.
            "BattleConfig.81.Para=4|1.5|1|2|4.5|30|9",
        ];
        using var lobby = ProgramRun.Lobby(players: 4, [.. rows.SelectMany(static row => (string[])["--set", row])], out var join);
        var clients = Array.ConvertAll(["ann", "bob", "cy", "dan"], player => ProgramRun.Drive("together/endings.lua", player, join));
        Assert.True(Record.Exception(clients[3].AssertSuccess) == null, string.Join('\n', clients.Select(static client => client.Errors)));
        ProgramRun.WriteNote("closed", "yes");
        clients[3] = ProgramRun.Drive("together/endings.lua", "dan", join);
        Assert.All(clients, static client => client.AssertSuccess());
        Assert.Equal("", lobby.Errors);
    }

    /// <summary>100 ms each way, unevenly, and one packet in twenty lost, unless it says otherwise.</summary>
    internal static BadLine LineFor(ProgramRun client, string player, double loss = 0.05, int delay = 200)
    {
        var line = new BadLine(int.Parse(client.WaitForLine("is sent to port "), System.Globalization.CultureInfo.InvariantCulture), loss, delay);
        ProgramRun.WriteNote("line of " + player, $"{line.Port}");
        return line;
    }
}
