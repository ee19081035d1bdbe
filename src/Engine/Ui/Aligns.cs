using System.Numerics;

namespace Tavrin.Engine;

static class Aligns
{
    /// <summary>The place as parts of a size, from the bottom left.</summary>
    public static Vector2 Part(this EAlign align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
