using Tavrin.Engine;

namespace Tavrin.Assets.Bench;

public sealed class Lever : Component
{
    public bool IsOn;
}
