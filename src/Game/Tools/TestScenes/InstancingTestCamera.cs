using Tavrin.Engine;
using Tavrin.Render;

namespace Tavrin.Tools;

/// <summary>Shows the template sets to a camera for as long as the <see cref="InstancingCamera"/> beside it is enabled, and lets the performance menu switch that.</summary>
public sealed class InstancingTestCamera : Component
{
    InstancingCamera instancing = null!;

    protected override void OnCreated()
    {
        instancing = Get<InstancingCamera>()!;
        InstancingCamera.allInstancingCameras.Add(instancing);
    }

    protected override void OnFrame()
    {
        var hasManager = RuntimeTemplateSetRenderer.GetPrefabManager(instancing.cam) != null;
        if (instancing.Enabled && !hasManager) RuntimeTemplateSetRenderer.AddRenderCamera(instancing.cam);
        else if (!instancing.Enabled && hasManager) RuntimeTemplateSetRenderer.RemoveRenderCamera(instancing.cam);
    }

    protected override void OnDestroyed()
    {
        InstancingCamera.allInstancingCameras.Remove(instancing);
        RuntimeTemplateSetRenderer.RemoveRenderCamera(instancing.cam);
    }
}
