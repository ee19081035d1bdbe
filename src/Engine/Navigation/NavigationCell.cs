using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine;

/// <summary>
/// One square metre of a <see cref="NavigationGrid"/>. Beside a wall or in a door its standing spot lies off the
/// centre, where there is room: so the grid is finer there without having more cells.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 2)]
public struct NavigationCell
{
    /// <summary>Standing spots along each side of a cell. Odd, so that one is its centre.</summary>
    public const int Spots = 7;

    const float StepsPerMetre = 64;
    const byte OpenBit = 0x80;

    short height;
    byte spot;

    /// <summary>A bit for each of <see cref="NavigationGrid.Steps"/> that one can take from here.</summary>
    public byte Links;

    /// <summary>The number of its <see cref="NavigationRegion"/>. 0 where nobody can stand.</summary>
    public ushort Region;

    public NavigationCell(float height, int spotX, int spotZ, bool isOpen)
    {
        this.height = (short)MathF.Round(height * StepsPerMetre);
        spot = (byte)(spotX | spotZ << 3 | (isOpen ? OpenBit : 0));
    }

    /// <summary>Nothing is in the way anywhere in it, so a straight line may cross it.</summary>
    public readonly bool IsOpen => (spot & OpenBit) != 0;

    /// <summary>Where one stands, from the cell's south-west corner at height 0.</summary>
    public readonly Vector3 Spot => new(((spot & 7) + 0.5f) / Spots, height / StepsPerMetre, ((spot >> 3 & 7) + 0.5f) / Spots);
}
