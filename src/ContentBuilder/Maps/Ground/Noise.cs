using System.Numerics;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Soft blotches about <paramref name="size"/> metres across, the same for the same seed.</summary>
readonly struct Noise(int seed, float size)
{
    /// <summary>From 0 to 1, mostly near a half.</summary>
    public float At(Vector2 point)
    {
        point /= size;
        // The finer layer is turned, so that the grid of neither shows.
        var turned = new Vector2(point.X * 1.8f - point.Y * 1.3f, point.X * 1.3f + point.Y * 1.8f);
        return Layer(point) * 0.7f + Layer(turned + new Vector2(17.3f)) * 0.3f;
    }

    /// <summary>From 0 to 1 as its argument goes that way, with level ends.</summary>
    public static float Ease(float part)
    {
        part = Math.Clamp(part, 0, 1);
        return part * part * (3 - 2 * part);
    }

    float Layer(Vector2 point)
    {
        var x = (int)MathF.Floor(point.X);
        var z = (int)MathF.Floor(point.Y);
        var east = Ease(point.X - x);
        return float.Lerp(float.Lerp(Corner(x, z), Corner(x + 1, z), east), float.Lerp(Corner(x, z + 1), Corner(x + 1, z + 1), east), Ease(point.Y - z));
    }

    float Corner(int x, int z)
    {
        var hash = (uint)(x * 73856093 ^ z * 19349663 ^ seed * 83492791);
        hash = (hash ^ hash >> 15) * 2246822519;
        hash = (hash ^ hash >> 13) * 3266489917;
        return (hash >> 8) / (float)(1 << 24);
    }
}
