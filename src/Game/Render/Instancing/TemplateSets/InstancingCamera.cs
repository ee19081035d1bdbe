using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Beside a camera: tells its <see cref="InstanceManager"/> when the field of view has changed.</summary>
public sealed class InstancingCamera : Component
{
    const float LeastChangeDegrees = 0.001f;

    /// <summary>Those that the performance menu switches. A scene lists here the ones that it wants switched.</summary>
    public static readonly List<InstancingCamera> allInstancingCameras = [];

    public bool syncFOV = true;
    public Camera? cam;

    float lastFOV;

    static InstancingCamera() => Statics.OnReset(allInstancingCameras.Clear);

    protected override void OnFrame()
    {
        if (!syncFOV || !cam.IsAlive() || MathF.Abs(cam.FieldOfView - lastFOV) <= LeastChangeDegrees) return;
        RuntimeTemplateSetRenderer.GetPrefabManager(cam)?.RefreshViewAngle();
        lastFOV = cam.FieldOfView;
    }
}
