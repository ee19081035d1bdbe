/*
 * Plain stored values without logic: two paths that default to empty, and numbers that default to
 * zero, except a rate of 0.5.
 */
using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>One level of an <see cref="InstancingLODGroup"/>.</summary>
[Saved]
public sealed class InstancingLODSingleInfo
{
    public string sharedMeshPath = "";
    public string sharedMaterialPath = "";
    public float startDistance;
    public float endDistance;
    public float powEndDistance;
    public float rate = 0.5f;
    public float fadeTransitionWidth;
    public float screenRelativeTransitionHeight;
}
