using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Battle.Tests.Actor;

public sealed class UniformTests
{
    const int RoosterSuit = 50100001;
    const string Ours = "avatar_410 avatar_412", Theirs = "avatar_411 avatar_413";

    /// <summary>The caps, jerseys and suits that a figure shows.</summary>
    static string WornBy(Component figure) =>
        string.Join(' ', $"suit {Ours} {Theirs}".Split(' ').Where(name => figure.Transform.FindBelow(name) != null));

    [Fact]
    public void Others_see_at_once_when_he_changes_to_another_of_his_outfits()
    {
        var battle = TestBattle.Survival();
        var other = battle.AddPlayer("other");
        other.CharData.avatartProjectDic[other.CharData.curUseIndex + 1] = [RoosterSuit];
        battle.Run(1);
        foreach (var (step, worn) in ((int, string)[])[(1, "suit"), (-1, "")])
        {
            TestBattle.Command(other.SyncNetComp, "Cmd_ChangeClothesProject", other.CharData.curUseIndex + step);
            battle.Run(1);
            Assert.Equal(worn, WornBy(other));
        }
    }

    [Fact]
    public void Everybody_wears_the_uniform_of_his_side_as_this_client_sees_it()
    {
        var battle = TestBattle.Against(mates: 1, enemies: 2);
        battle.Run(1);
        var (mate, enemy) = (TestBattle.Team(TestBattle.PlayerId)[1], TestBattle.Team(TestBattle.Enemies)[0]);
        enemy.CharData.avatartProjectDic[enemy.CharData.curUseIndex] = [RoosterSuit];
        battle.Run(1);
        Assert.Equal((Ours, Ours, Theirs), (WornBy(battle.Player), WornBy(mate), WornBy(enemy)));

        HudRig.Tap(EKey.I);
        EventCenter.fire(Events.BAG_CHANGE_BAG_OR_CLOTHES_LIST, BagShowType.Clothes);
        battle.Run(0.5);
        Assert.Equal(Ours, WornBy(Scenes.FindObject("FigureStage")!.Transform));

        // A client may learn last of all which character is its own, and so which side.
        battle.Player.CharData.TeamId = TestBattle.Enemies;
        EventCenter.fire(Events.CLIENT_CREATE_PLAYER, (int)battle.Player.NetId, true, battle.Player);
        battle.Run(1);
        Assert.Equal((Theirs, Ours), (WornBy(mate), WornBy(enemy)));
    }
}
