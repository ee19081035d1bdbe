using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

public sealed partial class WeaponsManger
{
    readonly Dictionary<MeshRenderer, RendererFade> fades = [];
    readonly List<MeshRenderer> carriedRenderers = [];
    readonly List<MeshRenderer> modelRenderers = [];

    /// <summary>Fades the carried weapons with a body that the camera has come near to. Call it every frame while they are faded.</summary>
    public void SetAlpha(float alpha)
    {
        carriedRenderers.Clear();
        if (alpha < 1) ListCarriedRenderers();
        foreach (var (renderer, fade) in fades)
        {
            if (carriedRenderers.Contains(renderer)) continue;
            fade.SetAlpha(1);
            fades.Remove(renderer);
        }
        foreach (var renderer in carriedRenderers)
        {
            if (!fades.TryGetValue(renderer, out var fade)) fades[renderer] = fade = new RendererFade(renderer, Const.AlphaCharacterShaderName);
            fade.SetAlpha(alpha);
        }
    }

    void ListCarriedRenderers()
    {
        foreach (var weapon in m_WeaponSlots)
        {
            if (weapon?.transform is not { } model) continue;
            modelRenderers.Clear();
            model.SceneObject.GetAllInChildren(modelRenderers);
            carriedRenderers.AddRange(modelRenderers);
        }
    }
}
