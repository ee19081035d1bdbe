using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>On a canvas for upright screens: lets the UI keep its height on all that are wider.</summary>
public sealed class ScreenAdaptiver : Component
{
    public void Adaptive() => Canvas.Match = (float)Screen.Height / Screen.Width < GameConst.ReferenceResolution.Y / GameConst.ReferenceResolution.X ? 1 : 0;

    protected override void OnCreated() => Adaptive();
}
