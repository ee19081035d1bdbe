using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A circle that fills its rectangle, and stays sharp at any size and zoom. It can tint what lies inside and outside.</summary>
public sealed class MapCircle : Graphic
{
    const int Sides = 96;

    /// <summary>Beyond the far corner of the map, wherever the circle lies.</summary>
    const float OutsideReach = 2 * BattleMap.Height;

    [Saved] public float LineWidth { get; set { field = value; MarkMesh(); } } = 3;
    [Saved] public Color Inside { get; set { field = value; MarkMesh(); } }
    [Saved] public Color Outside { get; set { field = value; MarkMesh(); } }

    /// <summary>How much the map is enlarged. The line stays as wide on the screen.</summary>
    public float Zoom { get; set { field = value; MarkMesh(); } } = 1;

    /// <summary>In the units of the map.</summary>
    public void Show(Vector2 centre, Vector2 size)
    {
        Rect.AnchoredPosition = centre;
        Rect.SizeDelta = size;
        SceneObject.Active = true;
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var radius = Rect.Width / 2;
        var half = LineWidth / Zoom / 2;
        var inner = MathF.Max(radius - half, 0);
        var outer = radius + half;
        // The line fades over its own half width, in place of smoothed edges.
        var faded = Color.WithAlpha(0);
        AddBand(mesh, 0, Inside, radius, Inside);
        AddBand(mesh, radius, Outside, radius + OutsideReach, Outside);
        AddBand(mesh, MathF.Max(inner - half, 0), faded, inner, Color);
        AddBand(mesh, inner, Color, outer, Color);
        AddBand(mesh, outer, Color, outer + half, faded);
    }

    static void AddBand(UiMesh mesh, float inner, Color innerColour, float outer, Color outerColour)
    {
        if (innerColour.A == 0 && outerColour.A == 0) return;
        for (var i = 0; i <= Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            var first = mesh.AddVertex(new Vector2(cos, sin) * inner, Vector2.Zero, innerColour);
            mesh.AddVertex(new Vector2(cos, sin) * outer, Vector2.Zero, outerColour);
            if (i == 0) continue;
            mesh.AddTriangle(first - 2, first - 1, first + 1);
            mesh.AddTriangle(first - 2, first + 1, first);
        }
    }
}
