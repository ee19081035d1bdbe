/*
 * Runs scripts one after another, or side by side, under one player name, so that a later start
 * meets what an earlier one has saved.
 */
namespace Tavrin.EndToEnd.Tests;

/// <summary>What a player finds when he starts the game again, played by the scripts of tests/Drives/restart.</summary>
public class RestartTests
{
    [Fact]
    public void An_edited_hud_is_as_he_left_it_until_he_resets_it()
    {
        ProgramRun.Drive("restart/edit-hud.lua", "ann", "--speed", "8").AssertSuccess();
        ProgramRun.Drive("restart/reset-hud.lua", "ann", "--speed", "8").AssertSuccess();
    }

    [Fact]
    public void Every_setting_is_as_he_left_it_and_in_force()
    {
        // The same script runs twice: the second start finds the settings that the first has left.
        for (var start = 0; start < 2; start++) ProgramRun.Drive("restart/settings.lua", "settings", "--speed", "8").AssertSuccess();
    }

    [Fact]
    public void Two_open_windows_keep_what_either_has_saved()
    {
        using var first = ProgramRun.Drive("restart/windows.lua", "both");
        first.WaitForLine("is open");
        // The second window opens, saves and ends while the first is still open.
        ProgramRun.Drive("restart/windows.lua", "both").AssertSuccess();
        first.AssertSuccess();
        Assert.Contains("Beatrice", File.ReadAllText(ProgramRun.DataOf("both/device.json")));
    }
}
