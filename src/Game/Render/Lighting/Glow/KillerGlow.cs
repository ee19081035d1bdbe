using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The white outline that the kill-cam gives the killer.</summary>
public static class KillerGlow
{
    const string MaterialPath = "Assets/GameAssets/Config/Material/GlowAlwaysPP.mat";

    /// <summary>A third of the screen's size and half the blur: the same soft edge at a cost that a machine without a graphics card bears.</summary>
    const int DownSample = 3, BlurRounds = 2;
    const float Pixels = 1;

    /// <summary>The camera shows it around whatever <see cref="GlowManager"/> lists.</summary>
    public static GlowPP AddTo(Camera camera)
    {
        var glow = camera.SceneObject.GetOrAdd<GlowPP>();
        glow.Enabled = true;
        glow.z_always_draw_mat = ResHelper.LoadMaterial(MaterialPath);
        glow.glow_color = Color.White;
        glow.down_sample_level = DownSample;
        glow.iterations = BlurRounds;
        glow.glow_size = Pixels;
        return glow;
    }
}
