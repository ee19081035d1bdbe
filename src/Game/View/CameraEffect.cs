using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>The effects of a camera under water and of its sky.</summary>
public sealed class CameraEffect : Component
{
    static CameraEffect() => Statics.OnReset(() => DepthMode = DepthTextureMode.None);

    /// <summary>For all cameras with effects.</summary>
    public static DepthTextureMode DepthMode { get; set; }
}
