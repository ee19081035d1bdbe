using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A ribbon through points that always faces the camera.</summary>
public sealed class LineRenderer : Renderer
{
    public List<Vector3> Points = [];
    public float StartWidth = 0.1f;
    public float EndWidth = 0.1f;
    public Color StartColor = Color.White;
    public Color EndColor = Color.White;
    /// <summary>The points are places in the world; off, they follow the object.</summary>
    public bool UsesWorldSpace = true;
    /// <summary>The last point is joined to the first.</summary>
    public bool IsClosed;
    /// <summary>Corners that round each end off.</summary>
    public int CapVertices;

    public override Bounds Bounds
    {
        get
        {
            if (Points.Count == 0) return new Bounds(Transform.Position, Transform.Position);
            var bounds = new Bounds(Points[0], Points[0]);
            foreach (var point in Points) bounds = bounds.With(point);
            if (!UsesWorldSpace) bounds = bounds.Transform(Transform.LocalToWorld);
            var half = new Vector3(MathF.Max(StartWidth, EndWidth) / 2);
            return new Bounds(bounds.Min - half, bounds.Max + half);
        }
    }

    public LineRenderer() => CastsShadows = false;

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        Points.Clear();
        Points.AddRange(points);
    }
}
