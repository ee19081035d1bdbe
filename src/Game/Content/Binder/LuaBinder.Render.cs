/*
 * Lists the render types for LuaBinder, sorted by name. Because typeof is used, a type that is
 * renamed or removed fails the build here.
 */
using Tavrin.Render;

namespace Tavrin.Content;

public static partial class LuaBinder
{
    static readonly Type[] renderTypes =
    [
        typeof(AntiAnliasingLevel),
        typeof(MaterialQualityLevel),
        typeof(MobileInfo),
        typeof(QualityLevel),
        typeof(Rehearsal),
        typeof(ShadowQualityLevel),
        typeof(TavrinQualitySettings),
        typeof(TextureQualityLevel),
        typeof(VFXQualityLevel),
    ];
}
