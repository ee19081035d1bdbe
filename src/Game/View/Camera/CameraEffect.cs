using Tavrin.Engine;

namespace Tavrin.View;

// Shell: shows no effect.
/// <summary>The effects of a camera under water and of its sky.</summary>
public sealed class CameraEffect : Component
{
    static CameraEffect() => Statics.OnReset(() => DepthMode = EDepthTexture.None);

    /// <summary>For all cameras with effects.</summary>
    public static EDepthTexture DepthMode { get; set; }
}
