using System.Numerics;

namespace Tavrin.Engine;

/// <summary>An even polygon whose corners can be drawn in one by one, as charts of strengths need it.</summary>
public class Polygon : Graphic
{
    float[] distances = [];

    /// <summary>The number of corners. The first one is at the top, the others follow clockwise.</summary>
    [Saved] public int Sides { get; set { value = Math.Clamp(value, 3, 360); if (field != value) { field = value; MarkMesh(); } } } = 5;

    /// <summary>How far each corner is from the centre, from 0 to 1; corners without a value are at 1.</summary>
    [Saved] public float[] Distances { get => distances; set { distances = value ?? []; MarkMesh(); } }

    public void SetDistance(int corner, float distance)
    {
        if (corner < 0 || corner >= Sides) return;
        if (corner >= distances.Length)
        {
            var old = distances.Length;
            Array.Resize(ref distances, Sides);
            distances.AsSpan(old).Fill(1);
        }
        distances[corner] = distance;
        MarkMesh();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var area = Rect.Area;
        var uv = UiAtlas.Shared.Blank.Min;
        var center = mesh.AddVertex(area.Center, uv, Color);
        for (var i = 0; i < Sides; i++)
        {
            var angle = MathF.Tau * i / Sides;
            var distance = i < distances.Length ? distances[i] : 1;
            mesh.AddVertex(area.Center + new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * area.Size / 2 * distance, uv, Color);
            mesh.AddTriangle(center, center + 1 + i, center + 1 + (i + 1) % Sides);
        }
    }
}
