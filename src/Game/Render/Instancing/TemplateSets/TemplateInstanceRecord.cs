using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>A template, and where in the world its copies stand.</summary>
[Saved]
public sealed class TemplateInstanceRecord
{
    public SceneObject? prefab;
    public Matrix4x4[] matrixs = [];
}
