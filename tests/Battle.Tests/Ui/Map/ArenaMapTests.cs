/*
 * Checks the arena's small map in a started battle: how far the picture scrolls with the player,
 * and which points it shows.
 */
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Battle.Tests;

public sealed class ArenaMapTests
{
    [Fact]
    public void The_picture_follows_the_player_up_to_its_edge_and_shows_refresh_points_and_living_teammates()
    {
        // Chooses the map, so it has to be set before the battle is created.
        ConfigOverrides.Add("BattleModel.1003.MapIds=3");
        var battle = TestBattle.Against().Begin();
        var picture = Scenes.FindComponents<BattleMap5v5>().Single().SceneObject.Find("littleMap/5v5LittleMap/map")!;
        battle.Place(battle.Player, new Vector3(-44, 0, 4));
        AgainstScoreTests.Kill(TestBattle.Team(TestBattle.PlayerId)[1], by: TestBattle.Team(TestBattle.Enemies)[0]);
        battle.Run(0.2);

        // 3.5 units a metre, and 60 of scrolling.
        Playground.AssertNear(new Vector3(-154, 14, 0), new Vector3(picture.Find("recAllArrow/recArrow")!.Rect!.AnchoredPosition, 0));
        // The picture moves against the player, by -14 for his 14 upwards. Sideways it would need
        // 154 but stops at 60, its edge.
        Playground.AssertNear(new Vector3(60, -14, 0), new Vector3(picture.Rect!.AnchoredPosition, 0));
        var shown = picture.Find("pointRoot")!.Transform.Children.Select(static point => point.SceneObject).Where(static point => point.Active).ToList();
        // The three without a name label are the teammates; the one killed above must not appear
        // as one more.
        Assert.Equal(["Epic", "Rare", "Rare", null, null, null], shown.Select(static point => point.Find("name")?.Get<Text>()!.Value));
        Assert.NotEqual(shown[0].Node<Text>("name").Color, shown[1].Node<Text>("name").Color);
    }
}
