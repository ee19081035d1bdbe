using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Beside a camera: outlines what <see cref="GlowManager"/> lists with a soft light, also through walls.</summary>
public sealed class GlowPP : PostEffectBasic
{
    const int MaskPass = 0, ExpandPass = 1, BlurAcrossPass = 2, BlurUpPass = 3, CompositePass = 4;

    /// <summary>For a glow that shows only behind things. Nothing draws with it.</summary>
    public Material? z_greater_draw_mat;
    public Material? z_always_draw_mat;
    /// <summary>The working pictures are so many times smaller than the screen.</summary>
    public int down_sample_level = 1;
    /// <summary>Rounds of blur, and by how many pixels the step grows with each.</summary>
    public int iterations = 4;
    public float blur_size = 0.2f;
    /// <summary>Pixels by which the outline stands out before it is blurred.</summary>
    public float glow_size = 2;
    public Color glow_color = new(1, 0, 0);
    public bool only_show_greater_glow;

    readonly List<Renderer> cmdBuffer = [];

    public override bool IsIdle => !IsSupported || GlowManager.instance.Count == 0;

    /// <summary>What glows, and around it as far as its light reaches.</summary>
    public override Rect AreaOf(Camera camera)
    {
        var picture = base.AreaOf(camera);
        GlowManager.instance.Update2CmdBuffer2Draw(cmdBuffer);
        var bounds = cmdBuffer.Count > 0 ? cmdBuffer[0].Bounds : default;
        foreach (var renderer in cmdBuffer) bounds = bounds.With(renderer.Bounds);
        cmdBuffer.Clear();
        bounds = bounds.Transform(camera.WorldToCamera);
        if (bounds.Max.Z < camera.Near) return default;
        if (bounds.Min.Z < camera.Near) return picture;

        var lens = new Vector2(camera.Projection.M11, camera.Projection.M22);
        var (near, far) = (lens / bounds.Min.Z, lens / bounds.Max.Z);
        var (low, high) = (bounds.Min.AsVector2(), bounds.Max.AsVector2());
        var min = Vector2.Min(low * near, low * far);
        var max = Vector2.Max(high * near, high * far);
        var pixels = glow_size + 2 * iterations * (1 + blur_size * iterations);
        var reach = new Vector2(pixels * down_sample_level) / camera.PixelSize;
        return picture.Intersect(new Rect((min + Vector2.One) / 2 - reach, (max - min) / 2 + 2 * reach));
    }

    /// <summary>Draws the picture with its glow, working at the given size.</summary>
    public void ShowAlwaysGlow(RenderTexture source, RenderTexture destination, int width, int height, Material material)
    {
        var mask = RenderTexture.Take(width, height);
        var blurred = RenderTexture.Take(width, height);
        var halfBlurred = RenderTexture.Take(width, height);
        GlowManager.instance.Update2CmdBuffer2Draw(cmdBuffer);
        Graphics.DrawRenderers(cmdBuffer, material, MaskPass, mask);
        cmdBuffer.Clear();

        material.SetFloat("_GlowSize", glow_size);
        material.SetTexture("_ExpandOrginTex", mask);
        Graphics.Blit(null, blurred, material, ExpandPass);
        for (var round = 0; round < iterations; round++)
        {
            material.SetFloat("_BlurSize", blur_size * round + 1);
            material.SetTexture("_BlurOrginTex", blurred);
            Graphics.Blit(null, halfBlurred, material, BlurAcrossPass);
            material.SetTexture("_BlurOrginTex", halfBlurred);
            Graphics.Blit(null, blurred, material, BlurUpPass);
        }

        material.SetTexture("_MaskTex", mask);
        material.SetTexture("_BlurTex", blurred);
        material.SetTexture("_SrcTex", source);
        material.SetColor("_GlowColor", glow_color);
        Graphics.Blit(null, destination, material, CompositePass);
        mask.GiveBack();
        blurred.GiveBack();
        halfBlurred.GiveBack();
    }

    /// <summary>The same steps: all working pictures have one format here.</summary>
    public void ShowGreaterGlow(RenderTexture source, RenderTexture destination, int width, int height, Material material) =>
        ShowAlwaysGlow(source, destination, width, height, material);

    protected override void OnImage(RenderTexture source, RenderTexture target)
    {
        if (!IsIdle && z_always_draw_mat == null) Log.logError("GlowPP.z_always_draw_mat == null");
        if (IsIdle || z_always_draw_mat == null)
        {
            Graphics.Blit(source, target);
            return;
        }
        down_sample_level = Math.Max(1, down_sample_level);
        ShowAlwaysGlow(source, target, Math.Max(1, source.Width / down_sample_level), Math.Max(1, source.Height / down_sample_level), z_always_draw_mat);
    }
}
