/*
 * Writes the triangles of particles without a mesh, lines and trails into the shared sheet buffer,
 * in world space. Add chooses the way by the renderer's type and answers false for other types.
 * True doesn't promise triangles: a line of one point adds none, which the caller can tell from
 * the index count. Particles become a quad each, while lines and trails pass through the shared
 * point list to AddStrip, which closes round ends with AddCap.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Tavrin.Engine.Desktop;

/// <summary>Makes the triangles of particles, lines and trails, turned to a view.</summary>
sealed class Ribbons(SheetBuffer sheet)
{
    readonly List<Vector3> points = [];

    /// <summary>Whether the renderer is one of loose triangles. Adds them.</summary>
    public bool Add(Renderer renderer, View view)
    {
        points.Clear();
        switch (renderer)
        {
            case ParticleSystem { Mesh: null } particles:
                AddParticles(particles, view);
                return true;
            case LineRenderer line:
                points.AddRange(line.Points);
                // The list holds copies, so moving them into the world leaves the line's own
                // points alone.
                if (!line.UsesWorldSpace)
                    foreach (ref var point in CollectionsMarshal.AsSpan(points)) point = line.Transform.TransformPoint(point);
                // The first point comes again at the end, so that the last stretch is drawn and
                // counts toward the length. Two points enclose nothing and stay open.
                if (line.IsClosed && points.Count > 2) points.Add(points[0]);
                AddStrip(view, line.StartWidth, line.EndWidth, line.StartColor, line.EndColor, line.CapVertices);
                return true;
            case TrailRenderer trail:
                trail.GetPoints(points);
                AddStrip(view, trail.StartWidth, trail.EndWidth, trail.StartColor, trail.EndColor, 0);
                return true;
            default:
                return false;
        }
    }

    void AddParticles(ParticleSystem system, View view)
    {
        var isLocal = !system.UsesWorldSpace;
        foreach (ref readonly var p in system.Particles)
        {
            var part = p.Age / p.Life;
            var half = system.SizeOf(p) / 2;
            var color = Color.Lerp(system.StartColor, system.EndColor, part).ToRgba();
            var at = isLocal ? system.Transform.TransformPoint(p.Position) : p.Position;
            var (right, up) = (view.Right * half, view.Up * half);
            if (system.Streak > 0)
            {
                var flight = isLocal ? Vector3.TransformNormal(p.Velocity, system.Transform.LocalToWorld) : p.Velocity;
                // Half the streak, along the flight: at 20 m/s a Streak of 0.05 gives a quad 1 m
                // long.
                up = flight * (system.Streak / 2);
                // Square to both the flight and the line of sight, so that the streak turns its
                // broad side to the eye.
                right = Maths.Normalize(Vector3.Cross(up, at - view.Eye)) * half * system.WidthAt(Vector3.Distance(at, view.Eye));
            }
            else if (p.Angle != 0)
            {
                // Turns both axes within the plane of the view: at 90 degrees right becomes the
                // old up, and up the old right reversed.
                var (sin, cos) = MathF.SinCos(p.Angle * Maths.ToRadians);
                (right, up) = (right * cos + up * sin, up * cos - right * sin);
            }
            sheet.AddQuad(
                sheet.Add(new UiVertex { Position = at - right - up, Uv = new Vector2(0, 0), Color = color }),
                sheet.Add(new UiVertex { Position = at - right + up, Uv = new Vector2(0, 1), Color = color }),
                sheet.Add(new UiVertex { Position = at + right + up, Uv = new Vector2(1, 1), Color = color }),
                sheet.Add(new UiVertex { Position = at + right - up, Uv = new Vector2(1, 0), Color = color }));
        }
    }

    void AddStrip(View view, float startWidth, float endWidth, Color startColor, Color endColor, int capVertices)
    {
        if (points.Count < 2) return;
        var length = 0f;
        for (var i = 1; i < points.Count; i++) length += Vector3.Distance(points[i - 1], points[i]);
        // Points that all coincide would make the division by length below fail.
        if (length <= 0) return;
        // The first point has no pair before it to join, so the -1 never reaches the sheet.
        var (walked, left, right) = (0f, -1, -1);
        for (var i = 0; i < points.Count; i++)
        {
            if (i > 0) walked += Vector3.Distance(points[i - 1], points[i]);
            // The share of the length and not of the points: points at 0, 1 and 4 m get 0, 0.25
            // and 1.
            var part = walked / length;
            // Runs from the point before to the point after, so that a corner is shared evenly by
            // both stretches. At an end the point itself takes the place of the missing neighbour.
            var along = points[Math.Min(i + 1, points.Count - 1)] - points[Math.Max(i - 1, 0)];
            // Half the width: going from 0.4 to 0.2, the middle is 0.3 wide and this is 0.15 long.
            var side = Maths.Normalize(Vector3.Cross(along, points[i] - view.Eye)) * (startWidth + (endWidth - startWidth) * part) / 2;
            var color = Color.Lerp(startColor, endColor, part).ToRgba();
            var nextLeft = sheet.Add(new UiVertex { Position = points[i] - side, Uv = new Vector2(part, 0), Color = color });
            var nextRight = sheet.Add(new UiVertex { Position = points[i] + side, Uv = new Vector2(part, 1), Color = color });
            if (i > 0) sheet.AddQuad(left, right, nextRight, nextLeft);
            (left, right) = (nextLeft, nextRight);
            if (capVertices > 0 && i == 0) AddCap(points[i], side, -Maths.Normalize(along), capVertices, color, 0);
            if (capVertices > 0 && i == points.Count - 1) AddCap(points[i], side, Maths.Normalize(along), capVertices, color, 1);
        }
    }

    /// <summary>Half a disc beyond the end of a strip.</summary>
    void AddCap(Vector3 center, Vector3 side, Vector3 outward, int corners, uint color, float u)
    {
        // As long as half the width, which makes the cap round.
        var reach = outward * side.Length();
        var middle = sheet.Add(new UiVertex { Position = center, Uv = new Vector2(u, 0.5f), Color = color });
        var last = sheet.Add(new UiVertex { Position = center - side, Uv = new Vector2(u, 0), Color = color });
        // A fan about the middle, from one edge of the strip to the other. One corner gives the
        // angles 90 and 180 degrees, so two triangles: by way of the tip to center + side.
        for (var i = 1; i <= corners + 1; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / (corners + 1));
            var next = sheet.Add(new UiVertex { Position = center - side * cos + reach * sin, Uv = new Vector2(u, 0.5f - cos / 2), Color = color });
            sheet.AddTriangle(middle, last, next);
            last = next;
        }
    }
}
