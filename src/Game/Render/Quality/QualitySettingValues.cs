using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.Render;

/// <summary>What a quality level sets. It is copied, never shared.</summary>
public struct QualitySettingValues
{
    public const string SET_KEY_SHADOW_QUALITY = "ShadowQuality";
    public const string SET_KEY_ANTI_ANLIAS_LEVEL = "AntiAnliasingLevel";
    public const string SET_KEY_TEXTURE_QUALITY = "TextureQuality";
    public const string SET_KEY_MATERIAL_QUALITY = "MaterialQuality";
    public const string SET_KEY_VFX_QUALITY = "VFXQuality";

    /// <summary>The resolution for which a full-size picture is fine enough, in dots an inch.</summary>
    const float TargetDpi = 326;

    /// <summary>The engine's profile that all others change.</summary>
    public int EngineQualityLevel;
    public ShadowQualityLevel ShadowQuality;
    public AntiAnliasingLevel AntiAliasing;
    public TextureQualityLevel TextureQuality;
    public MaterialQualityLevel MaterialQuality;
    public VFXQualityLevel VFXQuality;

    public readonly void Apply()
    {
        Quality.Select(EngineQualityLevel);
        ApplyTextureQuality();
        ApplyAntiAnliasing();
        ApplyShadowQuality();
        ApplyMaterialQuality();
        ApplyVFXQuality();
    }

    public readonly void ApplyTextureQuality() => Quality.TextureLimit = (int)TextureQuality;

    /// <summary>The levels bear the numbers of their samples.</summary>
    public readonly void ApplyAntiAnliasing() => Quality.Samples = (int)AntiAliasing;

    /// <summary>There are no shadows below <see cref="ShadowQualityLevel.High"/>, only a <see cref="BlobShadow"/> under each figure.</summary>
    public readonly void ApplyShadowQuality()
    {
        const int low = 1024, medium = 2048;
        Quality.Shadows = ShadowQuality switch
        {
            ShadowQualityLevel.High => EShadows.Hard,
            ShadowQualityLevel.VeryHigh => EShadows.Soft,
            _ => EShadows.Off,
        };
        if (ShadowQuality != ShadowQualityLevel.Disabled) Quality.ShadowResolution = ShadowQuality == ShadowQualityLevel.Low ? low : medium;
        if (ShadowQuality == ShadowQualityLevel.High) Quality.ShadowDistance = 50;
    }

    public readonly void ApplyMaterialQuality()
    {
        Quality.ShaderDetail = MaterialQuality switch
        {
            MaterialQualityLevel.Low => 300,
            MaterialQualityLevel.Medium => 500,
            MaterialQualityLevel.High => 800,
            _ => int.MaxValue,
        };
        CameraEffect.DepthMode = MaterialQuality == MaterialQualityLevel.VeryHigh ? EDepthTexture.Depth : EDepthTexture.None;
    }

    public readonly void ApplyVFXQuality() => Quality.EffectsTier = VFXQuality switch
    {
        VFXQualityLevel.High => 2,
        VFXQualityLevel.VeryHigh => 3,
        _ => 1,
    };

    /// <summary>On screens with very small pixels, draws fewer of them.</summary>
    public readonly void ApplyResolutionScaling()
    {
        var most = EngineQualityLevel switch { 0 => 0.6f, 1 => 0.7f, 2 => 0.8f, 3 => 0.9f, _ => 1 };
        var factor = EngineQualityLevel < 4 ? MathF.Min(Screen.Dpi / TargetDpi, most) : most;
        if (EngineQualityLevel is >= 0 and <= 4) Quality.ResolutionScale = TargetDpi * factor / Screen.Dpi;
        EngineLog.Info(FormattableString.Invariant($"Cur DPI:{Screen.Dpi},Target DPI {TargetDpi},DeviceLevel:{EngineQualityLevel},Factor:{factor}"));
    }

    /// <summary>The form in which a player's own level is stored. It leaves out the engine's profile.</summary>
    public readonly string Encode() =>
        $"{SET_KEY_SHADOW_QUALITY}|{ShadowQuality}|{SET_KEY_ANTI_ANLIAS_LEVEL}|{AntiAliasing}|{SET_KEY_TEXTURE_QUALITY}|{TextureQuality}|{SET_KEY_MATERIAL_QUALITY}|{MaterialQuality}|{SET_KEY_VFX_QUALITY}|{VFXQuality}|";

    /// <summary>Takes over what it can read of a stored level, and applies the result.</summary>
    public void Decode(string text)
    {
        var parts = text.Split('|');
        for (var i = 0; i + 1 < parts.Length; i += 2)
        {
            var value = parts[i + 1];
            switch (parts[i])
            {
                case SET_KEY_SHADOW_QUALITY: Read(value, ref ShadowQuality); break;
                case SET_KEY_ANTI_ANLIAS_LEVEL: Read(value, ref AntiAliasing); break;
                case SET_KEY_TEXTURE_QUALITY: Read(value, ref TextureQuality); break;
                case SET_KEY_MATERIAL_QUALITY: Read(value, ref MaterialQuality); break;
                case SET_KEY_VFX_QUALITY: Read(value, ref VFXQuality); break;
            }
        }
        Apply();

        static void Read<T>(string value, ref T field) where T : struct, Enum
        {
            if (Enum.TryParse<T>(value, out var read)) field = read;
        }
    }
}
