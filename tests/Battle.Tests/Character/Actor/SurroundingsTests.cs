using System.Numerics;
using Tavrin.App;
using Tavrin.Character;

namespace Tavrin.Battle.Tests.Actor;

public sealed class SurroundingsTests
{
    [Theory]
    [InlineData(0, 5, 12, MapAlphaType.HIGHT)]
    [InlineData(-1, 9.99f, 1, MapAlphaType.MIDDLE)]
    [InlineData(-20, 1, 3, MapAlphaType.LOW)]
    [InlineData(1, -5, 7, MapAlphaType.HIGHT)]
    [InlineData(15, 1, 10, MapAlphaType.MIDDLE)]
    [InlineData(0, 35, 12, MapAlphaType.NONE)]
    public void A_sound_shows_in_its_sector_by_its_distance(float east, float north, int sector, MapAlphaType level)
    {
        var tips = new Dictionary<int, MapAlphaType>();
        SurroundingsRules.AddTip(tips, Vector3.Zero, new Vector3(east, 0, north), [10, 20, 35]);
        Assert.Equal(level, tips.GetValueOrDefault(sector));
    }

    [Theory]
    [InlineData(3, 2, 2, 5, 30, true)]
    [InlineData(20, 2, 2, 2, 2, false)]
    [InlineData(3, 2, 2, 30, 30, false)]
    public void Indoors_needs_a_roof_and_three_near_walls(float roof, float a, float b, float c, float d, bool isIndoors) =>
        Assert.Equal(isIndoors, SurroundingsRules.IsIndoors(roof, [a, d, b, c], openSky: 20, openSide: 30));

    [Fact]
    public void The_map_is_told_of_another_players_steps_and_shots_but_not_of_his_standing()
    {
        var battle = TestBattle.Survival();
        var other = battle.AddPlayer("other");
        var ground = new Playground(battle.Begin());
        var tips = new List<string>();
        EventCenter.register(Events.MSG_UPDATE_MAP_AUDIO_TIPS, (sectors, kind) => tips.AddRange(sectors.Select(tip => $"{kind} {tip.Key} {tip.Value}")));

        battle.Place(other, Playground.InWorld(new Vector3(15, 0, 1)));
        battle.Run(3);
        Surroundings.CheckFireAudio(other.NetId);
        Surroundings.CheckFireAudio(ground.Actor.NetId);
        Assert.Equal(["FOOT 10 MIDDLE", "FIRE 10 HIGHT"], tips);

        const int Shadow = 60801502, Silencer = 20101005;
        foreach (var isHidden in (bool[])[true, false])
        {
            tips.Clear();
            if (isHidden) other.Buffer.ServerDoAddBuffer(Shadow);
            else other.Buffer.ServerDoRemoveBuffer(Shadow);
            Surroundings.CheckFireAudio(other.NetId);
            Assert.Equal(isHidden, tips.Count == 0);
        }

        tips.Clear();
        foreach (var item in (int[])[Playground.Rifle, Silencer]) battle.Give(other, item);
        Surroundings.CheckFireAudio(other.NetId);
        Assert.Equal(["SILENCE 10 HIGHT"], tips);
    }

    [Fact]
    public void The_server_learns_that_he_is_indoors_once_his_walls_have_a_roof()
    {
        var ground = new Playground();
        foreach (var side in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ }) Playground.Box(side * 3, new Vector3(2, 6, 2));
        ground.Battle.Run(1);
        Assert.False(ground.Battle.Player.CharData.IsInRoomBoo);

        Playground.Box(Vector3.UnitY * 3, new Vector3(8, 0.2f, 8));
        ground.Battle.Run(1);
        Assert.True(ground.Battle.Player.CharData.IsInRoomBoo);
    }
}
