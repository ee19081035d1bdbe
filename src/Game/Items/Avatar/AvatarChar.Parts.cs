using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;

namespace Tavrin.Items;

// The body from loose parts: loading them, and binding them to the skeleton.
public sealed partial class AvatarChar
{
    /// <summary>The parts that are held, loaded or loading.</summary>
    readonly Dictionary<AvatarPartType, PartData> partDict = [];
    /// <summary>Replaced parts, which stay on screen until a load for their place ends.</summary>
    readonly List<PartData> needClearPartArr = [];
    /// <summary>The avatar ids whose models are on their way.</summary>
    readonly HashSet<int> looseLoadDict = [];
    int curLoadPrograssCount;

    bool inLoadPrograss => curLoadPrograssCount > 0;

    static int ModelOf(int avatarId) => Configs.Avatar.GetValueOrDefault(avatarId)?.ModelID ?? 0;

    /// <summary>Makes the parts that are held those that should show.</summary>
    void UpdateLooseParts()
    {
        ShowHairBelowHat();
        SeparateParts();
        foreach (var (type, held) in partDict.ToList())
        {
            if (looseShowDict.GetValueOrDefault(type) == held.avatarId) continue;
            partDict.Remove(type);
            needClearPartArr.Add(held);
            if (!looseShowDict.ContainsKey(type)) GiveBackReplaced(type);
        }
        foreach (var (type, id) in looseShowDict)
        {
            if (!partDict.ContainsKey(type)) partDict[type] = new PartData(id, ModelOf(id), type);
        }

        // An idle model comes at once. Counting this loop as a load keeps it from ending the change before the others are asked for.
        curLoadPrograssCount++;
        foreach (var part in partDict.Values.ToList())
        {
            if (looseRoot == null || part.partModel != null || part.partType == AvatarPartType.footWear) continue;
            if (part.partType == AvatarPartType.face) ShowFace(part);
            else if (looseLoadDict.Add(part.avatarId)) LoadPart(part);
        }
        EndLoad();
    }

    void LoadPart(PartData part)
    {
        part.loadErr = false;
        curLoadPrograssCount++;
        AvatarManager.instance.GetAvatarPartFromPoolAsync(part.modelPath, parent: null, model => OnPartLoaded(part, model));
    }

    void OnPartLoaded(PartData asked, SceneObject? model)
    {
        looseLoadDict.Remove(asked.avatarId);
        // It may have been taken off meanwhile, and even put on again, as another record.
        var wanted = partDict.GetValueOrDefault(asked.partType) is { } held && held.avatarId == asked.avatarId ? held : null;
        if (wanted == null)
        {
            AvatarManager.instance.RecyleAvatarPartToPool(asked.modelPath, model, UnderBattle);
        }
        else if (model == null)
        {
            Log.logError("时装组件加载错误", wanted.avatarId);
            wanted.loadErr = true;
            WearDefaultInsteadOf(wanted);
        }
        else
        {
            Wear(wanted, model);
        }
        GiveBackReplaced(asked.partType);
        EndLoad();
    }

    void WearDefaultInsteadOf(PartData missing)
    {
        var standIn = DefaultPartId(missing.partType);
        if (standIn == 0 || standIn == missing.avatarId) return;
        looseShowDict[missing.partType] = standIn;
        var part = partDict[missing.partType] = new PartData(standIn, ModelOf(standIn), missing.partType);
        if (looseLoadDict.Add(standIn)) LoadPart(part);
    }

    void EndLoad()
    {
        if (--curLoadPrograssCount > 0 || curType != EAvatarShowType.looseAvatar) return;
        CombineParts();
        if (partDict.Count > 0) looseRoot?.Active = true;
        AnnounceChangeOver();
    }

    void GiveBackReplaced(AvatarPartType type)
    {
        foreach (var part in needClearPartArr.FindAll(part => part.partType == type))
        {
            part.DestorySelf(UnderBattle);
            needClearPartArr.Remove(part);
        }
    }

    /// <summary>All expressions share one model, and differ in its texture.</summary>
    void ShowFace(PartData face)
    {
        GiveBackReplaced(AvatarPartType.face);
        var modelId = ModelOf(face.avatarId);
        if (faceModel == null)
        {
            Log.logError("表情替换失败", modelId);
            return;
        }
        Wear(face, faceModel);
        if (ResHelper.LoadTexture($"Assets/GameAssets/Character/faceTextrue/{modelId}.png") is { } texture) face.skinRender?.Material.MainTexture = texture;
        else Log.logError("表情图片加载失败", $"face/{modelId}");
    }

    void Wear(PartData part, SceneObject model)
    {
        part.SetPartModel(model);
        BindToSkeleton(part, model);
        // It must not flash up before the eyes of somebody who is aiming.
        part.SetRenderEnable(renderable);
        if (part.partType != AvatarPartType.face) part.SetRenderAlpha(curAlpha);
    }

    void BindToSkeleton(PartData part, SceneObject model)
    {
        model.Name = part.modelName;
        model.SetLayerOfAll(mlayer);
        model.ShowBelow(looseRoot!.Transform);
        if (AvatarManager.instance.GetBoneJsonNode(part.boneTextPath) is not { } description) return;
        var names = description["bones"];
        part.bones = [.. Enumerable.Range(0, names?.Count ?? 0).Select(index => names![index]!.Value)];

        if (model.Get<SkinnedMeshRenderer>() is not { } skin) return;
        skin.Enabled = true;
        skin.ReceivesShadows = false;
        skin.CastsShadows = true;
        skin.Bones = [.. part.bones.Where(boneTrans.ContainsKey).Select(name => boneTrans[name])];
        var rootName = description["rootBone"] is { } root && !root.IsNull() ? root.Value : "";
        skin.RootBone = Array.Find(skin.Bones, bone => rootName == "" || bone.Name == rootName);
    }
}
