using System.Numerics;

namespace Tavrin.Ui;

/// <summary>How one control of the HUD is placed.</summary>
public sealed record CustomSettInfo
{
    public int id;
    public double scale = 1;
    public double alpha = 1;
    /// <summary>The centre in pixels of the screen; (0, 0) when the control was never placed.</summary>
    public Vector2 pos;
    /// <summary>The place in the world while the layout is edited. It is not stored.</summary>
    public Vector3 transPos;
    public bool isToggle;
}
