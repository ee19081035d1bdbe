using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>What the scripts do to charts.</summary>
public static class UIPolygonHelper
{
    public static void SetVerticesDistances(Polygon? polygon, int index, float value)
    {
        if (polygon.IsAlive()) polygon.SetDistance(index, value);
    }
}
