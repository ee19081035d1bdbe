using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>What a character makes of the sounds and walls around it.</summary>
public static class SurroundingsRules
{
    public const int Sectors = 12;
    const float SectorDegrees = 360f / Sectors;

    /// <summary>The sector of the map, 1 to 12, counted from north over west. Due north is 12.</summary>
    public static int Sector(Vector3 listener, Vector3 sound)
    {
        var angle = Maths.Angle(sound - listener, Vector3.UnitZ);
        var sector = (int)MathF.Ceiling((sound.X > listener.X ? -angle : angle) / SectorDegrees);
        return sector <= 0 ? sector + Sectors : sector;
    }

    /// <summary>How loud a sound is, by three rising distances.</summary>
    public static MapAlphaType Level(float metres, List<int> bands) => bands switch
    {
        [var near, ..] when metres < near => MapAlphaType.HIGHT,
        [_, var middle, ..] when metres < middle => MapAlphaType.MIDDLE,
        [_, _, var far, ..] when metres < far => MapAlphaType.LOW,
        _ => MapAlphaType.NONE,
    };

    /// <summary>Enters a sound in its sector, unless that holds a louder one. False if it is too far away to hear.</summary>
    public static bool AddTip(Dictionary<int, MapAlphaType> tips, Vector3 listener, Vector3 sound, List<int> bands)
    {
        var level = Level(Vector3.Distance(listener, sound), bands);
        var sector = Sector(listener, sound);
        if (level > tips.GetValueOrDefault(sector)) tips[sector] = level;
        return level != MapAlphaType.NONE;
    }

    /// <summary>Indoors is under a roof, with three of the four sides together nearer than one open side.</summary>
    public static bool IsIndoors(float toRoof, ReadOnlySpan<float> toWalls, float openSky, float openSide)
    {
        var sum = 0f;
        var farthest = 0f;
        foreach (var metres in toWalls)
        {
            sum += metres;
            farthest = MathF.Max(farthest, metres);
        }
        return toRoof < openSky && sum - farthest < openSide;
    }
}
