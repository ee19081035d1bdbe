using System.Numerics;

namespace Tavrin.Ui;

/// <summary>The ground that the map shows, in metres east and north. Points of the map count from its lower left corner.</summary>
public readonly record struct ThreeDMap(float xSize, float ySize)
{
    /// <summary>Map units for a metre.</summary>
    public float xRate => BattleMap.Height / xSize;

    /// <inheritdoc cref="xRate"/>
    public float zRate => BattleMap.Height / ySize;

    public Vector2 ConVert3DPosTo2DPos(Vector3 place) => new(place.X * xRate, place.Z * zRate);

    /// <summary>For a place that comes as (east, north, 0).</summary>
    public Vector2 ConVert3DPosTo2DPosTest(Vector3 packed) => new(packed.X * xRate, packed.Y * zRate);

    /// <summary>The metres between two points of the map.</summary>
    public float calculateTwoDotDisance(Vector2 a, Vector2 b) => Vector2.Distance(a, b) / xRate;

    public bool Contains(Vector3 place) => place.X >= 0 && place.X <= xSize && place.Z >= 0 && place.Z <= ySize;
}
