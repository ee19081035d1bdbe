using System.Numerics;

namespace Tavrin.Engine;

/// <summary>A ribbon along the way that the object took in the last moments.</summary>
public sealed class TrailRenderer : Renderer
{
    readonly List<(Vector3 Position, double Born)> steps = [];

    /// <summary>How long the way stays to be seen.</summary>
    public float Seconds = 0.3f;
    /// <summary>The trail grows a corner each time the object has moved this far.</summary>
    public float MinStep = 0.1f;
    /// <summary>Width and colour at the object, then at the end of the trail.</summary>
    public float StartWidth = 0.1f;
    public float EndWidth;
    public Color StartColor = Color.White;
    public Color EndColor = Color.White.WithAlpha(0);

    public TrailRenderer() => CastsShadows = false;

    /// <summary>The number of corners, the object's own place not counted.</summary>
    public int Count => steps.Count;

    public override Bounds Bounds
    {
        get
        {
            var bounds = new Bounds(Transform.Position, Transform.Position);
            foreach (var step in steps) bounds = bounds.With(step.Position);
            var half = new Vector3(MathF.Max(StartWidth, EndWidth) / 2);
            return new Bounds(bounds.Min - half, bounds.Max + half);
        }
    }

    public void Clear() => steps.Clear();

    /// <summary>Adds the trail's corners to the caller's list, from the object backwards.</summary>
    public void GetPoints(List<Vector3> points)
    {
        points.Add(Transform.Position);
        for (var i = steps.Count - 1; i >= 0; i--) points.Add(steps[i].Position);
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Clear();
    }

    protected internal override void OnLateFrame()
    {
        var old = 0;
        while (old < steps.Count && Time.Now - steps[old].Born > Seconds) old++;
        steps.RemoveRange(0, old);
        var position = Transform.Position;
        if (steps.Count == 0 || Vector3.DistanceSquared(steps[^1].Position, position) >= MinStep * MinStep)
            steps.Add((position, Time.Now));
    }
}
