using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Gives its object's renderer the place in the baked light that another one has, and goes.</summary>
public sealed class SyncRendererLightingMap : Component
{
    public MeshRenderer? targetMeshRenderer;

    protected override void OnCreated()
    {
        if (targetMeshRenderer == null || Get<MeshRenderer>() is not { } own) return;
        own.LightmapIndex = targetMeshRenderer.LightmapIndex;
        own.LightmapScaleOffset = targetMeshRenderer.LightmapScaleOffset;
    }

    protected override void OnStart() => Destroy();
}
