using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>A map while it is laid out: its ground and what stands on it so far.</summary>
sealed class Layout(Landscape landscape, Rect bounds, Water[] waters, int seed)
{
    readonly Buckets<Placed> byPlace = new(squareMetres: 16);
    int draws;

    public Landscape Landscape { get; } = landscape;
    public Terrain Terrain => Landscape.Terrain;
    /// <summary>Where one plays: what the picture shows and the navigation covers.</summary>
    public Rect Bounds { get; } = bounds;
    public Water[] Waters { get; } = waters;
    public List<Placed> Pieces { get; } = [];

    public void Add(Placed placed)
    {
        Pieces.Add(placed);
        byPlace.Add(placed, placed.Center - new Vector2(placed.Radius), placed.Center + new Vector2(placed.Radius));
    }

    /// <summary>The pieces whose footprints come within a distance of a point.</summary>
    public IEnumerable<Placed> Near(Vector2 point, float metres) =>
        byPlace.Near(point, metres).Where(placed => Vector2.Distance(point, placed.Center) <= metres + placed.Radius && placed.DistanceTo(point) <= metres);

    /// <summary>Another seed for each verb that draws lots.</summary>
    public int NextSeed() => seed * 1000 + draws++;

    public Vector3 OnGround(Vector2 point) => new(point.X, Terrain.HeightAt(point), point.Y);

    /// <summary>Tilted as the ground is.</summary>
    public Pose OnSlope(Pose pose)
    {
        var point = pose.Position.XZ();
        var up = Vector3.Cross(OnGround(point + Vector2.UnitY) - pose.Position, OnGround(point + Vector2.UnitX) - pose.Position);
        return pose with { Rotation = Maths.FromTo(Vector3.UnitY, up) * pose.Rotation };
    }

    /// <summary>Upright, with the front, −z, toward the higher ground.</summary>
    public Pose FacingUphill(Pose pose)
    {
        const float span = 2;
        var point = pose.Position.XZ();
        var down = new Vector3(Drop(Vector2.UnitX), 0, Drop(Vector2.UnitY));
        return down == Vector3.Zero ? pose : pose with { Rotation = Maths.LookRotation(down, Vector3.UnitY) };

        float Drop(Vector2 way) => Terrain.HeightAt(point - way * span) - Terrain.HeightAt(point + way * span);
    }

    /// <summary>The level of the highest water above or below a point; minus infinity where there is none.</summary>
    public float WaterLevelAt(Vector2 point)
    {
        var level = float.NegativeInfinity;
        foreach (var water in Waters)
            if (water.Area.Contains(point)) level = MathF.Max(level, water.Level);
        return level;
    }

    /// <summary>The points of a name on all pieces. One at the foot of its piece lies on the ground, and is left out where another piece stands or the water is deep.</summary>
    public IEnumerable<Matrix4x4> Points(string name)
    {
        const float wadingDepth = 0.5f;
        foreach (var placed in Pieces)
        {
            foreach (var (_, local) in placed.Piece.Points.Where(point => point.Name == name))
            {
                var place = local * placed.Place;
                var point = place.Translation.XZ();
                if (local.M42 > 0) yield return place;
                else if (WaterLevelAt(point) - Terrain.HeightAt(point) > wadingDepth) continue;
                else if (HasRoom(point, placed)) yield return place with { Translation = OnGround(point) };
            }
        }
    }

    /// <summary>For a figure beside a piece. On a slope, tilted pieces lean out of their footprints, and the piece itself may be in the way.</summary>
    bool HasRoom(Vector2 point, Placed owner)
    {
        const float room = 0.8f, lean = 2, knee = 0.5f, head = 1.5f;
        var foot = OnGround(point);
        return !Near(point, room + lean).Any(other => (other != owner && other.Piece.Solids.Count > 0 && other.DistanceTo(point) <= room)
            || other.Reaches(foot + Vector3.UnitY * knee, room) || other.Reaches(foot + Vector3.UnitY * head, room));
    }
}
