using System.Globalization;
using System.Numerics;

namespace Tavrin.App;

public static class StringExtention
{
    /// <summary>Three numbers with a character between them. One that cannot be read is 0; fewer than three give zero.</summary>
    public static Vector3 ToVector3(this string str, char c)
    {
        var parts = str.Split(c);
        return parts.Length < 3 ? Vector3.Zero : new Vector3(Read(parts[0]), Read(parts[1]), Read(parts[2]));

        static float Read(string part) => float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : 0;
    }
}
