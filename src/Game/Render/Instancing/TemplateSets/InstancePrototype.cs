using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The meshes of a template, and by which rules an <see cref="InstanceManager"/> draws its copies.</summary>
public sealed class InstancePrototype
{
    /// <summary>Copies are drawn between these distances from the camera, in metres.</summary>
    public float MinDistance, MaxDistance = float.PositiveInfinity;
    /// <summary>Copies outside the view are left out.</summary>
    public bool IsFrustumCulling = true;
    /// <summary>Also those that might throw a shadow into it.</summary>
    public bool CullShadows = true;
    /// <summary>Wishes that make no difference to our window: it has one shader for all shadows, and looks for no hidden copies.</summary>
    public bool UseOriginalShaderForShadow, IsOcclusionCulling;

    readonly List<(MeshRenderer Renderer, Matrix4x4 Place)> parts = [];

    /// <summary>The template itself is left as it is.</summary>
    public InstancePrototype(SceneObject template) => AddParts(template, Matrix4x4.Identity);

    /// <summary>The shown renderers, each with its place below the template's root.</summary>
    public IReadOnlyList<(MeshRenderer Renderer, Matrix4x4 Place)> Parts => parts;

    void AddParts(SceneObject node, in Matrix4x4 place)
    {
        if (node.Get<MeshRenderer>() is { Enabled: true, Mesh: not null } renderer) parts.Add((renderer, place));
        foreach (var child in node.Transform.Children)
        {
            if (child.SceneObject.Active) AddParts(child.SceneObject, Maths.Matrix(child.LocalPosition, child.LocalRotation, child.LocalScale) * place);
        }
    }
}
