using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.World;

namespace Tavrin.View;

/// <summary>Beside a camera: leans the sky's veil toward the poison circle, and tints the view under water.</summary>
public sealed class CameraEffect : Component
{
    const string GRADIANT_START_RAIDUS = "_GradiantStartRadius";
    const string GRADIANT_END_RAIDUS = "_GradiantEndRadius";
    const string ROTATION = "_Rotation";
    /// <summary>Just past a right angle. Its tangent is hugely negative, which the sky takes for "no veil".</summary>
    const float NoCircleRadians = 1.5708f;
    const float WaterSearchMetres = 100;

    static readonly List<CameraEffect> list = [];
    static EDepthTexture depthMode;

    /// <summary>Shown while the camera is under water.</summary>
    public SceneObject? UnderWaterPlane;
    /// <summary>The height at which the circle is drawn on the sky, in metres.</summary>
    public float skyHeight = 100;
    /// <summary>The width of the veil's edge, in radians.</summary>
    public float gradiantAngle = 0.05f;

    Camera? cam;

    static CameraEffect() => Statics.OnReset(() =>
    {
        list.Clear();
        depthMode = EDepthTexture.None;
    });

    public event Action<Camera>? onDepthTextureModeChanged;

    /// <summary>For all cameras with effects.</summary>
    public static EDepthTexture DepthMode
    {
        get => depthMode;
        set
        {
            depthMode = value;
            foreach (var effect in list) effect.SetDepthMode(value);
        }
    }

    public void SetDepthMode(EDepthTexture mode)
    {
        if (cam == null || cam.DepthTexture == mode) return;
        cam.DepthTexture = mode;
        onDepthTextureModeChanged?.Invoke(cam);
    }

    protected override void OnCreated()
    {
        cam = Get<Camera>();
        list.Add(this);
        SetDepthMode(depthMode);
        UnderWaterPlane.SafeSetActive(false);
    }

    protected override void OnDestroyed() => list.Remove(this);

    protected override void OnFrame()
    {
        if (Atmosphere.Sky is { } sky) LeanVeil(sky);
        UnderWaterPlane?.Active = IsUnderWater();
    }

    void LeanVeil(Material sky)
    {
        var radians = NoCircleRadians;
        var toCircle = Vector3.Zero;
        if (BattleHelper.GetNetManager<PoisonCircle>() is { IsShown: true } circle)
        {
            radians = MathF.Atan(circle.OuterRadius / skyHeight);
            toCircle = ((circle.OuterCenter - Transform.Position) / skyHeight) with { Y = 1 };
        }
        sky.SetFloat(GRADIANT_START_RAIDUS, MathF.Tan(MathF.Max(0, radians - gradiantAngle - 0.001f)));
        sky.SetFloat(GRADIANT_END_RAIDUS, MathF.Tan(radians));
        sky.SetVector(ROTATION, new Vector4(toCircle, sky.GetVector(ROTATION).W));
    }

    bool IsUnderWater() => cam != null && Transform.Up.Y >= 0
        && Physics.Raycast(cam.ViewportToWorld(Vector3.Zero), Transform.Up, WaterSearchMetres, LayerHelper.GetLayerMask(ELayer.Water));
}
