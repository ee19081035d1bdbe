using System.Collections;
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Cuts the particles and meshes below it off at the edges of its rectangle.</summary>
public sealed class ParticleSystemMask : Component
{
    const float ClipInterval = 0.5f;

    readonly List<Renderer> renderers = [];
    Routine? clipping;

    /// <summary>Left, bottom, right and top, in the world.</summary>
    public Vector4 CalcClipArea()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        SceneObject.Rect?.GetWorldCorners(corners);
        return new Vector4(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }

    public void Clip()
    {
        var area = CalcClipArea();
        renderers.Clear();
        SceneObject.GetAllInChildren(renderers);
        foreach (var renderer in renderers)
        {
            if (renderer is MeshRenderer or ParticleSystem && renderer.SceneObject.Layer == ELayer.UI) renderer.Material.SetVector("_Area", area);
        }
    }

    protected override void OnStart() => Clip();

    protected override void OnEnabled() => clipping = StartRoutine(KeepClipping());

    protected override void OnDisabled() => StopRoutine(clipping);

    IEnumerator KeepClipping()
    {
        while (true)
        {
            Clip();
            yield return Wait.Seconds(ClipInterval);
        }
    }
}
