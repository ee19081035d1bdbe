using System.Numerics;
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
}
