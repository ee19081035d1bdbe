using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Items;

namespace Tavrin.Combat;

/// <summary>Fades whatever is in a character's weapon slots. What has left them turns opaque again.</summary>
sealed class CarriedWeaponsFade(WeaponController?[] slots)
{
    readonly Dictionary<MeshRenderer, RendererFade> fades = [];
    readonly List<MeshRenderer> carriedRenderers = [];
    readonly List<MeshRenderer> modelRenderers = [];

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
        foreach (var weapon in slots)
        {
            if (weapon?.transform is not { } model) continue;
            modelRenderers.Clear();
            model.SceneObject.GetAllInChildren(modelRenderers);
            carriedRenderers.AddRange(modelRenderers);
        }
    }
}
