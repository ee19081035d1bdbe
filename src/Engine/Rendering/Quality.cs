namespace Tavrin.Engine;

/// <summary>How much the picture may cost. Everything can change while the program runs.</summary>
public static class Quality
{
    static Quality()
    {
        Reset();
        Statics.OnReset(Reset);
    }

    /// <summary>The profile that was selected last, from 0 (fastest) to 5 (finest).</summary>
    public static int Level { get; private set; }

    /// <summary>The finest profile that this machine draws fluently. The window lowers it where there is no graphics card.</summary>
    public static int FluentLevel { get; set; }

    /// <summary>Samples a pixel: 0, 2, 4 or 8.</summary>
    public static int Samples { get; set => field = Math.Min(MostSamples, value >= 8 ? 8 : value >= 4 ? 4 : value >= 2 ? 2 : 0); }

    /// <summary>What the graphics card can do. The window tells.</summary>
    public static int MostSamples { get; set; }

    /// <summary>The finest shadows that lights may have.</summary>
    public static EShadows Shadows { get; set; }
    /// <summary>Width of the shadow map in pixels.</summary>
    public static int ShadowResolution { get; set => field = Math.Clamp(value, 256, 4096); }
    /// <summary>How far from the camera shadows are drawn, in metres.</summary>
    public static float ShadowDistance { get; set; }

    /// <summary>How often the size of textures is halved: 0 to 3.</summary>
    public static int TextureLimit { get; set => field = Math.Clamp(value, 0, 3); }

    /// <summary>Shaders leave out what asks for more: below 500 the waves and highlights, for instance.</summary>
    public static int ShaderDetail { get; set; }

    /// <summary>How many particles effects may have: 1, 2 or 3.</summary>
    public static int EffectsTier { get; set => field = Math.Clamp(value, 1, 3); }

    /// <summary>Above 1, detailed models stay longer. Profiles leave it alone.</summary>
    public static float LodBias { get; set; }

    /// <summary>For windows with very small pixels: the part of their width and height that the 3D picture is drawn at. Profiles leave it alone.</summary>
    public static float ResolutionScale { get; set => field = Math.Clamp(value, 0.25f, 1); }

    /// <summary>What the 3D picture is drawn at in the end: the two fastest profiles save pixels, too.</summary>
    public static float PictureScale => ResolutionScale * (Level == 0 ? 0.5f : Level == 1 ? 0.7f : 1);

    /// <summary>Whether scenery shows its <see cref="EGrain"/>: in all but the two fastest profiles.</summary>
    public static bool HasGrain => Level >= 2;

    /// <summary>Sets everything but <see cref="LodBias"/> and <see cref="ResolutionScale"/> to one of the profiles 0 to 5.</summary>
    public static void Select(int level)
    {
        Level = Math.Clamp(level, 0, 5);
        Samples = Level < 4 ? 0 : Level == 4 ? 2 : 4;
        Shadows = Level < 2 ? EShadows.Off : Level < 4 ? EShadows.Hard : EShadows.Soft;
        ShadowResolution = Level < 3 ? 1024 : 2048;
        ShadowDistance = Level < 3 ? 40 : Level < 5 ? 60 : 90;
        TextureLimit = Level switch { 0 => 3, 1 => 2, 2 => 1, _ => 0 };
        ShaderDetail = Level < 2 ? 300 : Level < 4 ? 500 : int.MaxValue;
        EffectsTier = Level < 3 ? 1 : Level < 5 ? 2 : 3;
    }

    static void Reset()
    {
        LodBias = ResolutionScale = 1;
        FluentLevel = 5;
        MostSamples = 8;
        Select(3);
    }
}
