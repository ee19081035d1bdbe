/*
 * Walks the mesh renderers of a scene, hidden ones too, and sizes the bounds of each billboard's
 * mesh from its material's _BBSizePos. Renderers may share a mesh, so the first one met replaces
 * the bounds and later ones can only widen them.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>A billboard takes its size from its material, so its mesh must claim that much room or be culled too early.</summary>
static class BillboardBounds
{
    const string BillboardShader = "Zorp/BB/Default - GPUInstance - WS_AlphaTest";

    public static void Widen(Scene scene)
    {
        var met = new HashSet<Mesh>();
        foreach (var root in scene.Roots)
            foreach (var renderer in root.SceneObject.GetAllInChildren<MeshRenderer>(hidden: true))
                if (renderer is { Mesh: { } mesh, SharedMaterial: { Shader: BillboardShader } material })
                    Widen(mesh, material.GetVector("_BBSizePos"), isFirst: met.Add(mesh));
    }

    static void Widen(Mesh mesh, Vector4 size, bool isFirst)
    {
        if (isFirst)
        {
            mesh.Bounds = Bounds.Around(new Vector3(0, size.Y / 2, 0), new Vector3(size.X, size.Y, size.X));
            EngineLog.Info($"NewBounds : {mesh.Bounds}");
            return;
        }
        var old = mesh.Bounds;
        // Height 4 and then 10 moves the centre from 2 to 5 and makes the box 10 high, so its foot
        // stays at 0.
        var center = new Vector3(0, MathF.Max(old.Center.Y, size.Y / 2), 0);
        var wider = Bounds.Around(center, Vector3.Max(old.Size, size.AsVector3()));
        if (wider == old) return;
        mesh.Bounds = wider;
        EngineLog.Info($"NewBounds : {wider}, Larger than srcBounds : {old}");
    }
}
