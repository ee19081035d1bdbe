using System.Numerics;
using System.Runtime.Intrinsics;

namespace Tavrin.Engine;

/// <summary>Four upright boxes that are tested together.</summary>
struct FourBoxes
{
    /// <summary>Not a number: an empty place is never met.</summary>
    static readonly Vector3 nowhere = new(float.NaN);

    public Vector128<float> MinX, MinY, MinZ, MaxX, MaxY, MaxZ;

    public static FourBoxes Empty { get; } = MakeEmpty();

    /// <summary>The same box in all places.</summary>
    public FourBoxes(Bounds box)
    {
        var pad = Pad(box);
        var (min, max) = (box.Min - pad, box.Max + pad);
        MinX = Vector128.Create(min.X);
        MinY = Vector128.Create(min.Y);
        MinZ = Vector128.Create(min.Z);
        MaxX = Vector128.Create(max.X);
        MaxY = Vector128.Create(max.Y);
        MaxZ = Vector128.Create(max.Z);
    }

    public void Set(int place, Bounds box) => Set(place, box.Min - Pad(box), box.Max + Pad(box));

    public void Clear(int place) => Set(place, nowhere, nowhere);

    /// <summary>A hair of room, so that a flat box is still met along its plane.</summary>
    static Vector3 Pad(Bounds box) => (Vector3.Abs(box.Min) + Vector3.Abs(box.Max)) * 1e-6f + new Vector3(1e-6f);

    void Set(int place, Vector3 min, Vector3 max)
    {
        MinX = MinX.WithElement(place, min.X);
        MinY = MinY.WithElement(place, min.Y);
        MinZ = MinZ.WithElement(place, min.Z);
        MaxX = MaxX.WithElement(place, max.X);
        MaxY = MaxY.WithElement(place, max.Y);
        MaxZ = MaxZ.WithElement(place, max.Z);
    }

    static FourBoxes MakeEmpty()
    {
        var boxes = default(FourBoxes);
        for (var i = 0; i < 4; i++) boxes.Clear(i);
        return boxes;
    }
}
