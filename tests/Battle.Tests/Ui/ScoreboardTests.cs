/*
 * Checks the score banner, the board and the name at the crosshair in a battle of two teams. Each
 * test sets up the battle, builds a HudRig on it, changes the teams by kills or by a player's
 * leaving, and lets the battle run before it reads the views. The board is read while Tab is held.
 */
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class ScoreboardTests
{
    [Fact]
    public void The_others_lead_is_announced_in_their_colour_and_stands_on_the_board()
    {
        // The override comes before the battle is made, so that the battle starts with it.
        ConfigOverrides.Add("MPConfig.18.Para=8");
        var battle = TestBattle.Against().Begin();
        var hud = new HudRig(battle);
        var enemy = TestBattle.Team(TestBattle.Enemies)[0];
        // The player himself, first in his team, is spared. His four mates fall to one enemy,
        // which gives the 0 to 4 on the board.
        foreach (var mate in TestBattle.Team(TestBattle.PlayerId).Skip(1)) AgainstScoreTests.Kill(mate, by: enemy);
        battle.Run(seconds: 0.5);
        var banner = hud["AgainstBattleInfo/boxAgainstSlider/labAgaSlide"].Get<Text>()!;
        // The colour is kept from the first announcement, because the second one, four seconds
        // later, must have the same.
        var theirs = banner.OutlineColor;
        Assert.Equal("The enemy is about to win!", banner.Value);
        battle.Run(seconds: 4);
        Assert.Equal(("The enemy is ahead!", theirs), (banner.Value, banner.OutlineColor));
        HudRig.Hold(EKey.Tab);
        var board = Scenes.FindComponent<AgainstBattleStateView>()!;
        Assert.Equal(("0", "4", "Behind", true), (board.txtBlue.Value, board.txtRed.Value, board.txtBattleState.Value, board.imgLose.Active));
    }

    /// <summary>He sees it happen, with the board open and the leaver under his crosshair.</summary>
    [Fact]
    public void Who_leaves_makes_way_on_the_board_for_his_bot_and_his_name_goes_from_the_crosshair()
    {
        // Four enemies leave a place for the leaver, who makes the fifth. He has to join before
        // the battle begins.
        var battle = TestBattle.Against(enemies: 4);
        var leaver = battle.AddPlayer("leaver", TestBattle.Enemies);
        battle.Begin();
        var hud = new HudRig(battle);
        var name = hud["AgainstBattleInfo/labAimName"];
        battle.Place(battle.Player, new(0, 0.1f, 0));
        // The leaver stands eight metres straight ahead, so the crosshair is on him without any
        // turn of the view.
        battle.Place(leaver, new(0, 0.1f, 8));
        battle.Run(seconds: 0.5);
        Assert.Equal((1, "leaver"), (name.Get<CanvasGroup>()!.Alpha, name.Node<Text>("name").Value));

        HudRig.Hold(EKey.Tab);
        Assert.Contains("leaver", Names());
        TestBattle.Command(leaver.Get<CharConnectCtrlAgainst>()!, "Cmd_clientQuiteBattle");
        battle.Run(seconds: 1.5);
        Assert.Equal(0, name.Get<CanvasGroup>()!.Alpha);
        // The count stays at ten, five a side, because the bot takes over the leaver's row.
        Assert.Equal(10, Names().Length);
        Assert.DoesNotContain("leaver", Names());
        // The bot is expected at the end of the enemy team's list.
        Assert.Contains(TestBattle.Team(TestBattle.Enemies)[^1].CharData.curName, Names());

        // Looks the view up afresh at each call and counts only rows that are active in the scene,
        // so hidden spare rows do not add to the ten.
        static string[] Names() =>
            [.. HudRig.FindView("AgainstBattleStateView")!.GetAllInChildren<AgainstBattleTeamPlayerPanel>().Where(static row => row.SceneObject.ActiveInScene).Select(static row => row.txtName.Value)];
    }
}
