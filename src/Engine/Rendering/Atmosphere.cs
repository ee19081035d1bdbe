namespace Tavrin.Engine;

/// <summary>The air around everything: sky, ambient light and fog. A <see cref="SceneAtmosphere"/> sets it for its scene.</summary>
public static class Atmosphere
{
    /// <summary>The <see cref="FoamHeight"/> of a land without water.</summary>
    public const float NoFoam = -1000;

    internal static readonly Color DefaultSkyLight = new(0.52f, 0.60f, 0.71f);
    internal static readonly Color DefaultGroundLight = new(0.40f, 0.40f, 0.39f);

    static Atmosphere()
    {
        Reset();
        Statics.OnReset(Reset);
    }

    /// <summary>Null for the plain sky of the palette.</summary>
    public static Material? Sky { get; set; }

    /// <summary>Light that comes from everywhere above.</summary>
    public static Color AmbientSky { get; set; }
    /// <summary>Light that the ground throws back.</summary>
    public static Color AmbientGround { get; set; }

    public static bool HasFog { get; set; }
    public static Color FogColor { get; set; }
    /// <summary>Distance at which the fog begins, in metres.</summary>
    public static float FogStart { get; set; }
    /// <summary>Distance at which the fog has its full <see cref="FogDensity"/>.</summary>
    public static float FogEnd { get; set; }
    /// <summary>The share that the fog hides at its end. Below 1, farther things stay as silhouettes, ever fainter up to five times as far.</summary>
    public static float FogDensity { get; set; }
    /// <summary>The fog's colour before the sky well above the horizon; null for the same everywhere.</summary>
    public static Color? FogAbove { get; set; }

    /// <summary>Height of the water, where a line of foam runs along shores, rocks and whoever wades.</summary>
    public static float FoamHeight { get; set; }

    static void Reset()
    {
        Sky = null;
        AmbientSky = DefaultSkyLight;
        AmbientGround = DefaultGroundLight;
        HasFog = true;
        FogColor = Palette.Of("haze");
        FogStart = 60;
        FogEnd = 400;
        FogDensity = 1;
        FogAbove = null;
        FoamHeight = NoFoam;
    }
}
