using Tavrin.Engine;

namespace Tavrin.Sample;

/// <summary>Fills its image and empties it again.</summary>
public sealed class Filling : Component
{
    protected override void OnFrame() => Get<Image>()!.Fill = Maths.PingPong((float)Time.Now * 0.4f, 1);
}
