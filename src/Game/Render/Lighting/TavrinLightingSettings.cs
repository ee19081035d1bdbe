using Tavrin.App;

namespace Tavrin.Render;

// Shell: tells the shaders nothing.
/// <summary>The darkness outside the poison circle.</summary>
public sealed partial class TavrinLightingSettings : MonoSingleton<TavrinLightingSettings>
{
    public bool EnableLighting { get; set; }
}
