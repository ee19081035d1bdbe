/*
 * Copies a scene's sky, ambient light, fog and foam height into the static Atmosphere at the
 * moment the component is enabled, so a field changed later has no effect until it is enabled
 * again.
 */
namespace Tavrin.Engine;

/// <summary>Gives the air of its scene to <see cref="Atmosphere"/> when it is shown.</summary>
public sealed class SceneAtmosphere : Component
{
    public Material? Sky;
    public Color AmbientSky = Atmosphere.DefaultSkyLight;
    public Color AmbientGround = Atmosphere.DefaultGroundLight;
    public bool HasFog = true;
    public Color FogColor = Palette.Of("haze");
    public float FogStart = 60;
    public float FogEnd = 400;
    public float FogDensity = 1;
    /// <summary>Clear for the fog's own colour.</summary>
    public Color FogAbove;
    public float FoamHeight = Atmosphere.NoFoam;

    protected internal override void OnEnabled()
    {
        Atmosphere.Sky = Sky;
        Atmosphere.AmbientSky = AmbientSky;
        Atmosphere.AmbientGround = AmbientGround;
        Atmosphere.HasFog = HasFog;
        Atmosphere.FogColor = FogColor;
        Atmosphere.FogStart = FogStart;
        Atmosphere.FogEnd = FogEnd;
        Atmosphere.FogDensity = FogDensity;
        // Alpha 0, which the field has until it is set, becomes null; a colour with alpha 0.5 is
        // handed on as it is.
        Atmosphere.FogAbove = FogAbove.A > 0 ? FogAbove : null;
        Atmosphere.FoamHeight = FoamHeight;
    }
}
