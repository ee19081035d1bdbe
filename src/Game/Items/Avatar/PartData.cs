using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

/// <summary>One loose part of a body: where its assets are and, once loaded, its model.</summary>
public sealed class PartData(int avatarId, int resId, AvatarPartType partType)
{
    const string Folder = "Assets/GameAssets/Character/";
    const int FaceModel = 7;
    /// <summary>This hair lies so close before the camera that it fades ahead of the rest.</summary>
    const int EarlyFadingModel = 1;
    const float EarlyFade = 0.3f;

    public readonly int avatarId = avatarId;
    public readonly AvatarPartType partType = partType;
    public readonly string modelName = $"avatar_{resId}";
    public readonly string modelPath = $"{Folder}looseItems/avatar_{resId}.prefab";
    public readonly string boneTextPath = $"{Folder}TxtBonesInfo/avatar_{(partType == AvatarPartType.face ? FaceModel : resId)}.txt";

    /// <summary>The names of the bones that its mesh follows, in the mesh's order.</summary>
    public List<string> bones = [];
    /// <summary>The last load of its model failed.</summary>
    public bool loadErr;

    RendererFade? fade;

    public SceneObject? partModel { get; private set; }

    public SkinnedMeshRenderer? skinRender { get; private set; }

    public float curAlpha { get; private set; } = 1;

    public void SetPartModel(SceneObject? model)
    {
        partModel = model;
        skinRender = model?.Get<SkinnedMeshRenderer>();
        fade = skinRender == null ? null : new RendererFade(skinRender, Const.AlphaCharacterShaderName);
    }

    public void SetRenderEnable(bool enable)
    {
        if (skinRender.IsAlive()) skinRender.Enabled = enable;
    }

    public void SetRenderAlpha(float alpha)
    {
        if (alpha == curAlpha || fade == null) return;
        curAlpha = alpha;
        fade.SetAlpha(resId == EarlyFadingModel && alpha < 1 ? MathF.Max(alpha - EarlyFade, 0) : alpha);
    }

    public void SetRenderRim(bool rim) => fade?.SetRim(rim);

    /// <summary>Gives the model back to the pool. The face's stays: the assembler keeps it for the next expression.</summary>
    public void DestorySelf(bool UnderBattle)
    {
        fade?.Reset();
        if (partType != AvatarPartType.face) AvatarManager.instance.RecyleAvatarPartToPool(modelPath, partModel, UnderBattle);
        SetPartModel(null);
        bones.Clear();
    }
}
