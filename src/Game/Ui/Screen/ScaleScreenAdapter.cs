using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Enlarges effects that fill the screen on those larger than the design.</summary>
public static class ScaleScreenAdapter
{
    /// <summary>The effect becomes flat, too.</summary>
    public static void FitScreen(Transform? transform)
    {
        if (!transform.IsAlive()) return;
        var grown = Vector2.Max(Vector2.One, Screen.Size / Canvas.DesignSize);
        transform.LocalScale = new(transform.LocalScale.AsVector2() * grown, 0);
    }
}
