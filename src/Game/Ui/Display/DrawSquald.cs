using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A circle, a ring or a part of one, counter-clockwise from the left.</summary>
public sealed class DrawSquald : Graphic
{
    /// <summary>How much of the circle is drawn, from 0 to 1.</summary>
    [Saved] public float FillAmount { get; set { field = value; MarkMesh(); } }

    [Saved] public Texture? texture { get; set { if (field != value) { field = value; MarkMesh(); } } }

    [Saved] public Sprite? image { get; set { if (field != value) { field = value; MarkAll(); } } }

    /// <summary>Off, there is only a ring.</summary>
    [Saved] public bool fill { get; set { field = value; MarkMesh(); } } = true;

    /// <summary>The width of the ring.</summary>
    [Saved] public int thickness { get; set { field = value; MarkMesh(); } } = 5;

    /// <summary>Into how many steps the whole circle is divided.</summary>
    [Saved] public int segments { get; set { field = value; MarkMesh(); } } = 360;

    public override Texture Texture => texture ?? Texture.White;

    protected override void BuildMesh(UiMesh mesh)
    {
        var outer = -Rect.Pivot.X * Rect.Width;
        var inner = thickness + outer;
        var step = MathF.Tau / segments;
        var (lastOuter, lastInner) = (new Vector2(outer, 0), new Vector2(inner, 0));
        var count = (int)(FillAmount * (segments + 1));
        for (var i = 1; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * step);
            var way = new Vector2(cos, sin);
            var first = mesh.AddVertex(lastOuter, new(0, 1), Color);
            mesh.AddVertex(outer * way, Vector2.One, Color);
            mesh.AddVertex(fill ? Vector2.Zero : inner * way, new(1, 0), Color);
            mesh.AddTriangle(first, first + 2, first + 1);
            if (!fill)
            {
                mesh.AddVertex(lastInner, Vector2.Zero, Color);
                mesh.AddTriangle(first, first + 3, first + 2);
            }
            lastOuter = outer * way;
            lastInner = inner * way;
        }
    }
}
