using Tavrin.Engine;

namespace Tavrin.Character;

/// <summary>Keeps its object pointing at the sky, swaying a little, whatever it is tied to.</summary>
public sealed class FloatUpright : Component
{
    public float SwayDegrees = 7;

    protected override void OnLateFrame()
    {
        var seconds = (float)(Time.Now % 1000);
        Transform.Rotation = Maths.Euler(MathF.Sin(seconds * 1.3f) * SwayDegrees, 0, MathF.Sin(seconds * 1.9f) * SwayDegrees);
    }
}
