using System.Numerics;
using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Character;

/// <summary>Keeps its object pointing at the sky, swaying a little, whatever it is tied to. Near the camera it is smaller, and so floats below the crosshair.</summary>
public sealed class FloatUpright : Component
{
    public float SwayDegrees = 7;
    public float NearSize = 0.6f, NearMetres = 6, FarMetres = 12;

    readonly BattleCamera camera = new();

    protected override void OnLateFrame()
    {
        // Whole swings of both sines.
        var seconds = (float)(Time.Now % 7100);
        Transform.Rotation = Maths.Euler(MathF.Sin(seconds * 1.3f) * SwayDegrees, 0, MathF.Sin(seconds * 1.9f) * SwayDegrees);
        if (camera.Current is not { } eye) return;
        var share = (Vector3.Distance(eye.Transform.Position, Transform.Position) - NearMetres) / (FarMetres - NearMetres);
        Transform.LocalScale = new(Maths.Lerp(NearSize, 1, Maths.Clamp01(share)));
    }
}
