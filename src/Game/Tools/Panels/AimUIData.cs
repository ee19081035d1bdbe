using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>The widgets that draw an <see cref="AimPlayerDebugData"/>.</summary>
public sealed class AimUIData
{
    public Graphic? drawSquald;
    public UiRect? line;
    public UiRect? point1;
    public UiRect? point2;
}
