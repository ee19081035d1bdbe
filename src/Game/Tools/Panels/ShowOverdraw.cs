using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>Beside a camera. While it is enabled, the more often a pixel is drawn, the deeper its colour.</summary>
public sealed class ShowOverdraw : Component
{
    Camera selfCamera = null!;
    EClear clearFlags;
    Color backgroundColor;

    protected override void OnCreated() => selfCamera = Get<Camera>()!;

    protected override void OnEnabled()
    {
        clearFlags = selfCamera.Clear;
        backgroundColor = selfCamera.Background;
        selfCamera.Clear = EClear.Color;
        selfCamera.Background = Color.White;
        selfCamera.Replacement = new Material(Shaders.Overdraw);
    }

    protected override void OnDisabled()
    {
        selfCamera.Replacement = null;
        selfCamera.Clear = clearFlags;
        selfCamera.Background = backgroundColor;
    }
}
