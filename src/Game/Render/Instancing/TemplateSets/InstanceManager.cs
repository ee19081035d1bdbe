using System.Numerics;
using System.Runtime.InteropServices;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>Draws the copies of prototypes for one camera and no other, without scene objects: one call for each mesh and far level.</summary>
public sealed class InstanceManager : Component
{
    /// <inheritdoc cref="InstancePrototype.IsOcclusionCulling"/>
    public bool IsOcclusionCulling;

    readonly Dictionary<InstancePrototype, ArraySegment<Matrix4x4>> instances = [];
    readonly List<Matrix4x4> chosen = [];

    public Camera? Camera { get; private set; }

    /// <summary>The camera's zoom as of the last <see cref="RefreshViewAngle"/>. Far levels are chosen by it.</summary>
    public float Zoom { get; private set; } = 1;

    /// <summary>Begins anew, without prototypes.</summary>
    public void Initialize(Camera camera)
    {
        Camera = camera;
        instances.Clear();
        RefreshViewAngle();
    }

    public void RefreshViewAngle() => Zoom = Camera?.Zoom ?? 1;

    /// <summary>Replaces the copies of a prototype. The array is kept, not copied.</summary>
    public void SetInstances(InstancePrototype prototype, Matrix4x4[] matrices) => instances[prototype] = matrices;

    /// <summary>Only so many of the first copies are drawn.</summary>
    public void SetInstanceCount(InstancePrototype prototype, int count)
    {
        if (instances.GetValueOrDefault(prototype).Array is { } all) instances[prototype] = new(all, 0, Math.Clamp(count, 0, all.Length));
    }

    public void RemovePrototype(InstancePrototype prototype) => instances.Remove(prototype);

    protected override void OnLateFrame()
    {
        if (Camera is not { IsRunning: true } camera) return;
        foreach (var (prototype, copies) in instances)
        {
            for (var i = 0; i < prototype.Parts.Count; i++) Draw(prototype, prototype.Parts[i].Renderer, prototype.Parts[i].Place, copies, camera);
        }
    }

    void Draw(InstancePrototype prototype, MeshRenderer part, in Matrix4x4 place, ReadOnlySpan<Matrix4x4> copies, Camera camera)
    {
        var eye = camera.Transform.Position;
        var frustum = camera.Frustum;
        var culls = prototype.IsFrustumCulling && (prototype.CullShadows || !part.CastsShadows);
        var mesh = part.Mesh!;
        for (var level = mesh; level is { Triangles.Length: > 0 }; level = level.Far)
        {
            chosen.Clear();
            foreach (ref readonly var copy in copies)
            {
                var metres = Vector3.Distance(eye, copy.Translation);
                if (metres < prototype.MinDistance || metres > prototype.MaxDistance || mesh.At(metres / (Zoom * Quality.LodBias)) != level) continue;
                var matrix = place * copy;
                if (!culls || frustum.Touches(level.Bounds.Transform(matrix))) chosen.Add(matrix);
            }
            Graphics.DrawMeshes(level, CollectionsMarshal.AsSpan(chosen), part.SharedMaterial, part.SceneObject.Layer, camera, part.Overrides, part.CastsShadows, part.ReceivesShadows);
        }
    }
}
