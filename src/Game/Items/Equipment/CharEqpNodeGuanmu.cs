using System.Numerics;
using Tavrin.Battle;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>The disguise as a shrub, which stands on the character's feet. Its wearer, and who watches him, see through it.</summary>
public sealed class CharEqpNodeGuanmu : CharEqpNodeBase
{
    const string m_TestPath = "Assets/GameAssets/Prop/Clothes/Guanmu/guanmu.prefab";
    const string TransparentShader = "Zorp/Tree/Default - Transparent";
    /// <summary>Its leaves lie one behind the other, so each must be thinner than the whole is to look.</summary>
    const float OwnFade = 0.75f;
    const float LeastAlpha = 0.1f;
    const float HighestCutoff = 0.5f;
    const float CutoffBelowAlpha = 0.01f;

    static readonly Vector3 m_SquatV3 = new(0, 0, -0.2f);
    static readonly Vector3 m_Rotate = new(0, -90, -90);

    RendererFade? fade;

    public override void OnEqpAdd(CharEqpItemBase itemData)
    {
        base.OnEqpAdd(itemData);
        CharCore.Actor.AvatarChangedAndAction(AvatarChange);
        BeginLoadModel();
    }

    public override void OnEqpSwap(CharEqpItemBase itemData) => BeginLoadModel();

    public override void OnEqpDataChange(CharEqpItemBase itemData) => BeginLoadModel();

    public override void OnChangeAlpha(float alpha)
    {
        if (fade == null) return;
        // Through the sights he looks out of the middle of it.
        var shown = IsOwnOrWatched ? MathF.Max(alpha - OwnFade, 0) : MathF.Max(alpha, LeastAlpha);
        fade.SetAlpha(shown);
        // Leaves that are cut out of a texture would vanish as soon as the alpha fell below the cut.
        if (fade.Renderer.SharedMaterial?.Values.ContainsKey("_Cutoff") == true)
            fade.Renderer.Overrides?.SetFloat("_Cutoff", MathF.Min(shown - CutoffBelowAlpha, HighestCutoff));
    }

    public override void OnRemove(CharEqpItemBase? itemData)
    {
        OnDestory();
        if (Weapons != null) CharCore.Actor.AvatarChanged();
    }

    public override void OnDestory()
    {
        base.OnDestory();
        fade?.Reset();
        fade = null;
        recyleModel();
    }

    protected override string setModelUrl() => m_TestPath;

    protected override void onModelLoadOver(bool isSuccess, SceneObject? model)
    {
        base.onModelLoadOver(isSuccess, model);
        if (model?.GetInChildren<MeshRenderer>() is { } renderer) fade = new RendererFade(renderer, TransparentShader);
        AvatarChange();
    }

    /// <summary>Hangs the shrub on the body, which is another one when a suit has gone for it.</summary>
    void AvatarChange()
    {
        if (!curModel.IsAlive()) return;
        curModel.ShowBelow(CharCore.Actor.CharBone.GetBone(CharacterBonePartType.Footsteps) ?? CharCore.Transform, m_SquatV3, m_Rotate);
        OnChangeAlpha(1);
    }
}
