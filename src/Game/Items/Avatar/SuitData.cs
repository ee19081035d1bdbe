/*
 * Shows, fades and rims a whole-body model by passing each request to one RendererFade per skinned
 * mesh. SetModel fills the list that the setters walk, and DestorySelf empties it as the model
 * goes to the pool.
 */
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>A model for the whole body, with a skeleton of its own.</summary>
public sealed class SuitData(int suitId, string path)
{
    public readonly int suitId = suitId;
    public readonly string path = path;

    List<RendererFade> skinRenderArr = [];
    bool curRim;

    public SceneObject? model { get; private set; }

    public float curAlpha { get; private set; } = 1;

    public void SetModel(SceneObject suit)
    {
        model = suit;
        skinRenderArr = suit.GetAllInChildren<SkinnedMeshRenderer>(hidden: true)
            .ConvertAll(static skin => new RendererFade(skin, Const.AlphaCharacterShaderName));
    }

    public void SetRenderEnable(bool enable)
    {
        foreach (var skin in skinRenderArr)
        {
            if (skin.Renderer.IsAlive()) skin.Renderer.Enabled = enable;
        }
    }

    public void SetRenderAlpha(float alpha)
    {
        // An unchanged value stops here, so repeating 0.5 touches no renderer; the starting 1
        // stands for the opaque state.
        if (alpha == curAlpha) return;
        curAlpha = alpha;
        foreach (var skin in skinRenderArr) skin.SetAlpha(alpha);
    }

    public void SetRenderRim(bool rim)
    {
        if (rim == curRim) return;
        curRim = rim;
        foreach (var skin in skinRenderArr) skin.SetRim(rim);
    }

    /// <summary>Gives the model back to the pool.</summary>
    public void DestorySelf(bool UnderBattle)
    {
        // The resets must come before the list is cleared and the model handed over, or the pool
        // would receive renderers still hidden, faded or rimmed.
        foreach (var skin in skinRenderArr) skin.Reset();
        skinRenderArr.Clear();
        AvatarManager.instance.RecyleAvatarPartToPool(path, model, UnderBattle);
        model = null;
    }
}
