namespace Tavrin.Engine.Desktop;

/// <summary>What a shader program can do beyond the plain one. Each flag is a name that the source asks for.</summary>
[Flags]
enum EVariant
{
    None = 0,
    Lit = 1 << 0,
    Textured = 1 << 1,
    Skinned = 1 << 2,
    Shadows = 1 << 3,
    SoftShadows = 1 << 4,
    Fog = 1 << 5,
    Darkness = 1 << 6,
    Cutoff = 1 << 7,
    Dissolve = 1 << 8,
    Rim = 1 << 9,
    Clipped = 1 << 10,
    Water = 1 << 11,
    Gray = 1 << 12,
    GrayByCorner = 1 << 13,
    Circle = 1 << 14,
    Mask = 1 << 15,
    Overdraw = 1 << 16,
    DepthMap = 1 << 17,
    Veil = 1 << 18,
    Grain = 1 << 19,
    DepthShadows = 1 << 20,
    DepthOnly = 1 << 21,
    ShadowDepthOnly = 1 << 22,
    /// <summary>It leaves out what the camera's <see cref="Cutaway"/> says, which costs the early depth test.</summary>
    Cutaway = 1 << 23,
    /// <summary>Water that is its own bed.</summary>
    Deep = 1 << 24,
    /// <summary>Water without waves, which costs little more than plain ground.</summary>
    Still = 1 << 25,
}
