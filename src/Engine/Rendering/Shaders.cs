namespace Tavrin.Engine;

/// <summary>The shaders that materials can name, and the values and keywords that all of them read.</summary>
public static class Shaders
{
    /// <summary>Lit, coloured by vertex, texture and "_Color".</summary>
    public const string Solid = "Solid";
    /// <summary>The same with alpha.</summary>
    public const string Transparent = "Transparent";
    /// <summary>Colours as they are, without light and shadow.</summary>
    public const string Unlit = "Unlit";
    /// <summary>Adds its colour to what lies behind: sparks, glows, beams.</summary>
    public const string Additive = "Additive";
    /// <summary>Lit, with alpha, and seen through walls.</summary>
    public const string SeeThrough = "SeeThrough";
    /// <summary>Moving waves on a flat grid.</summary>
    public const string Water = "Water";
    /// <summary>The same over a bed of its own colour, and far cheaper: nothing behind it is drawn.</summary>
    public const string DeepWater = "DeepWater";
    /// <summary>A rippling wall of light that fog does not hide: "_Color", "_BandColor". It has faded "_AboveEye", or at the latest at the "_Height" in the world.</summary>
    public const string Curtain = "Curtain";
    /// <summary>The sky around a camera: "_Top", "_Horizon", "_Ground", and the gradient toward the poison circle.</summary>
    public const string Sky = "Sky";
    /// <summary>The five passes of the glow around objects.</summary>
    public const string Glow = "Glow";
    /// <summary>Widgets: texture by vertex colour.</summary>
    public const string Ui = "UI";
    /// <summary>Widgets without their colours.</summary>
    public const string UiGray = "UI/Gray";
    /// <summary>A dark sheet with a round hole: "_Center" in world units, "_Slider" its radius.</summary>
    public const string UiCircle = "UI/Circle";

    /// <summary>For <see cref="Camera.Replacement"/>: the darker, the more often a pixel was drawn.</summary>
    public const string Overdraw = "Zorp/Overdraw";
    /// <summary>For <see cref="Camera.Replacement"/>: the depth as four digits to the base of 255; white is the far end.</summary>
    public const string DepthMap = "Zorp/DepthMap";

    static readonly Dictionary<string, Shader> all = new Shader[]
    {
        new(Solid, EBlend.Opaque, isLit: true),
        new(Transparent, EBlend.Alpha, isLit: true),
        new(Unlit, EBlend.Opaque),
        new(Additive, EBlend.Add),
        new(SeeThrough, EBlend.Alpha, isLit: true) { IgnoresDepth = true },
        new(Water, EBlend.Alpha, isLit: true),
        new(DeepWater, EBlend.Opaque, isLit: true),
        new(Curtain, EBlend.Alpha),
        new(Sky, EBlend.Opaque),
        new(Glow, EBlend.Opaque),
        new(Ui, EBlend.Alpha),
        new(UiGray, EBlend.Alpha),
        new(UiCircle, EBlend.Alpha),
        new("Zorp/Character/Default - Opaque", EBlend.Opaque, isLit: true),
        new("Zorp/Character/Default - Transparent", EBlend.Alpha, isLit: true) { HidesOwnInside = true },
        new("Zorp/Tree/Default - Transparent", EBlend.Alpha, isLit: true),
        new("Zorp/BB/Default - GPUInstance - WS_AlphaTest", EBlend.Opaque, isLit: true),
        new(DepthMap, EBlend.Opaque),
        new(Overdraw, EBlend.Alpha),
        // The arc of a throw. Added to our bright land it would not show, so it covers what lies behind it.
        new("Mobile/Particles/Additive", EBlend.Alpha),
    }.ToDictionary(static s => s.Name);

    /// <summary>Stands for a name that nobody knows: plain magenta.</summary>
    public static readonly Shader Unknown = new("", EBlend.Opaque);

    static readonly HashSet<string> keywords = [];

    static Shaders() => Statics.OnReset(() =>
    {
        Globals.Clear();
        keywords.Clear();
    });

    /// <summary>Values that every shader reads, unless its material or renderer has its own.</summary>
    public static ShaderValues Globals { get; } = new();

    public static IReadOnlySet<string> Keywords => keywords;

    /// <summary>The shader of a name, or null.</summary>
    public static Shader? Find(string name) => all.GetValueOrDefault(name);

    public static void SetKeyword(string keyword, bool on)
    {
        if (on) keywords.Add(keyword);
        else keywords.Remove(keyword);
    }

    public static bool HasKeyword(string keyword) => keywords.Contains(keyword);
}
