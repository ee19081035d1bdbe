/*
 * Draws the listed renderers into a mask, derives three more textures from it pass by pass, and
 * combines the last one with the mask and the source picture into the target. The passes share one
 * material and hand their results on through its named textures. Each must therefore run after the
 * one whose output it reads.
 */
using Tavrin.Engine;

namespace Tavrin.WindowChecks;

/// <summary>The passes of the glow shader in their order.</summary>
public sealed class GlowEffect : ImageEffect
{
    readonly Material material = new(Shaders.Glow);

    public List<Renderer> Renderers = [];

    public Rect Area = new(0, 0, 1, 1);

    public override Rect AreaOf(Camera camera) => Area;

    protected override void OnImage(RenderTexture source, RenderTexture target)
    {
        var (mask, wide, across, soft) = (Take(), Take(), Take(), Take());
        Graphics.DrawRenderers(Renderers, material, 0, mask);
        material.SetFloat("_GlowSize", 3);
        material.SetTexture("_ExpandOrginTex", mask);
        // No source is given here; the pass takes its input from the texture property set just
        // above.
        Graphics.Blit(null, wide, material, 1);
        material.SetFloat("_BlurSize", 1);
        material.SetTexture("_BlurOrginTex", wide);
        Graphics.Blit(null, across, material, 2);
        material.SetTexture("_BlurOrginTex", across);
        Graphics.Blit(null, soft, material, 3);
        material.SetTexture("_MaskTex", mask);
        material.SetTexture("_BlurTex", soft);
        material.SetTexture("_SrcTex", source);
        material.SetColor("_GlowColor", new Color(1, 0, 0));
        Graphics.Blit(null, target, material, 4);
        // Given back only now, because the last pass still reads mask and soft.
        foreach (var texture in (RenderTexture[])[mask, wide, across, soft]) texture.GiveBack();

        RenderTexture Take() => RenderTexture.Take(source.Width, source.Height);
    }
}
