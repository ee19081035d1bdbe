using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>Fades one renderer. An opaque material gives way to a transparent copy, which is made once.</summary>
public sealed class RendererFade(Renderer renderer, string transparentShader)
{
    public const string RimKeyword = "_RIM_ON";
    const string ColorValue = "_Color";

    /// <summary>The renderer's own material, while the copy stands in.</summary>
    Material? orinMat;
    Material? replaceMat;

    public Renderer Renderer => renderer;

    /// <param name="alpha">1 brings the own material back.</param>
    public void SetAlpha(float alpha)
    {
        if (!renderer.IsAlive()) return;
        if (alpha >= 1)
        {
            renderer.Overrides = null;
            if (orinMat != null) renderer.Material = orinMat;
            orinMat = null;
            return;
        }

        if (renderer.Material.Kind.Blend == EBlend.Opaque)
        {
            orinMat = renderer.Material;
            replaceMat ??= orinMat.Copy();
            replaceMat.Shader = transparentShader;
            renderer.Material = replaceMat;
        }
        renderer.Overrides ??= new ShaderValues();
        renderer.Overrides.SetColor(ColorValue, renderer.Material.Color.WithAlpha(alpha));
    }

    public void SetRim(bool rim)
    {
        // Asking for its own material makes a copy, which most renderers never need.
        if (!renderer.IsAlive() || rim == (renderer.SharedMaterial?.HasKeyword(RimKeyword) == true)) return;
        (orinMat ?? renderer.Material).SetKeyword(RimKeyword, rim);
        replaceMat?.SetKeyword(RimKeyword, rim);
    }

    /// <summary>Leaves the renderer as the pool expects it: shown, opaque and without a rim.</summary>
    public void Reset()
    {
        if (!renderer.IsAlive()) return;
        SetAlpha(1);
        SetRim(false);
        renderer.Enabled = true;
    }
}
