using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>
/// The darkness outside the poison circle: owns the values that the shaders read for it. A property publishes what it
/// changes at once; after writing a field, call <see cref="SetDirty"/>. Without a scene that says otherwise, it is a violet dusk.
/// </summary>
public sealed partial class TavrinLightingSettings : MonoSingleton<TavrinLightingSettings>
{
    public const string LIGHT_AREA_CIRCLE_KEYWORD = "LIGHT_AREA_CIRCLE";
    public const string BlackNearColorID = "_BlackNearColor";
    public const string BlackFarColorID = "_BlackFarColor";
    public const string LightCenterID = "_LightCenter";
    public const string LightParams0ID = "_LightParams0";

    public bool enableLighting;
    /// <summary>From 0, all colours, to 1, none.</summary>
    public float grayScale = 0.6f;
    /// <summary>Light enough to fight in.</summary>
    public Color blackNearColor = new(0.76f, 0.66f, 0.92f);
    public Color blackFarColor = new(0.42f, 0.3f, 0.6f);
    /// <summary>How much of the far tint there is at the view distance.</summary>
    public float blackFarColorFactor = 1;
    /// <summary>In metres from the eye.</summary>
    public float blackViewDistance = 160;
    /// <summary>Over how many metres outside the circle the light fades.</summary>
    public float blackToLightRadius = 1.5f;
    public Vector3 lightAreaCenter;
    public float lightAreaRadius;

    bool isDirty;

    public bool EnableLighting
    {
        get => enableLighting;
        set
        {
            if (Store(ref enableLighting, value)) Shaders.SetKeyword(LIGHT_AREA_CIRCLE_KEYWORD, value);
        }
    }

    public float GrayScale
    {
        get => grayScale;
        set
        {
            if (Store(ref grayScale, value)) PublishParams();
        }
    }

    public float BlackFarColorFactor
    {
        get => blackFarColorFactor;
        set
        {
            if (Store(ref blackFarColorFactor, value)) PublishParams();
        }
    }

    public float BlackViewDistance
    {
        get => blackViewDistance;
        set
        {
            if (Store(ref blackViewDistance, value)) PublishParams();
        }
    }

    public Color BlackNearColor
    {
        get => blackNearColor;
        set
        {
            if (Store(ref blackNearColor, value)) Shaders.Globals.SetColor(BlackNearColorID, value);
        }
    }

    public Color BlackFarColor
    {
        get => blackFarColor;
        set
        {
            if (Store(ref blackFarColor, value)) Shaders.Globals.SetColor(BlackFarColorID, value);
        }
    }

    public Vector3 LightAreaCenter
    {
        get => lightAreaCenter;
        set
        {
            if (Store(ref lightAreaCenter, value)) PublishCircle();
        }
    }

    public float LightAreaRaidus
    {
        get => lightAreaRadius;
        set
        {
            if (Store(ref lightAreaRadius, value)) PublishCircle();
        }
    }

    /// <summary>Publishes everything at the end of the frame.</summary>
    public void SetDirty() => isDirty = true;

    /// <summary>Publishes everything now.</summary>
    public void ApplyLightProperties()
    {
        isDirty = false;
        Shaders.SetKeyword(LIGHT_AREA_CIRCLE_KEYWORD, enableLighting);
        Shaders.Globals.SetColor(BlackNearColorID, blackNearColor);
        Shaders.Globals.SetColor(BlackFarColorID, blackFarColor);
        PublishCircle();
        PublishParams();
    }

    protected override void OnStart() => ApplyLightProperties();

    protected override void OnLateFrame()
    {
        if (isDirty) ApplyLightProperties();
    }

    /// <summary>Whether the value is a new one.</summary>
    static bool Store<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value)) return false;
        stored = value;
        return true;
    }

    void PublishCircle() => Shaders.Globals.SetVector(LightCenterID, new Vector4(lightAreaCenter, lightAreaRadius));

    void PublishParams() => Shaders.Globals.SetVector(LightParams0ID, new Vector4(grayScale, blackFarColorFactor, blackViewDistance, blackToLightRadius));
}
