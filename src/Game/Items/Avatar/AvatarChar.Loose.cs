using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

// The body from loose parts: which of them show.
public sealed partial class AvatarChar
{
    const string looseRootPath = "Assets/GameAssets/Character/looseItems/avatar.prefab";
    const string faceModelPath = "Assets/GameAssets/Character/looseItems/avatar_7.prefab";
    const int DefaultFaceId = 50000007;
    const int DefaultSex = 1;

    /// <summary>The parts to show: the outfit without what is hidden.</summary>
    readonly Dictionary<AvatarPartType, int> looseShowDict = [];
    readonly Dictionary<string, Transform> boneTrans = [];
    readonly HidingRules hiding = new();
    bool looseHasInit;
    /// <summary>The bare skeleton. It and the face are kept while a suit is worn.</summary>
    SceneObject? looseRoot;
    SceneObject? faceModel;

    static int DefaultPartId(AvatarPartType type) => ConfigsHelper.Instance.GetDefaultPartAvatarID(type, DefaultSex);

    void ShowLoose(int[] partIds)
    {
        if (curType != EAvatarShowType.looseAvatar)
        {
            DropSuit();
            curType = EAvatarShowType.looseAvatar;
            if (looseHasInit) looseRoot?.ShowBelow(avatarRoot!.Transform);
            else BuildLoose();
            if (looseRoot != null) ResetAnimator(looseRoot);
        }

        hiding.Rebuild(partIds);
        looseShowDict.Clear();
        foreach (var id in partIds)
        {
            if (Configs.Avatar.TryGetValue(id, out var item) && !hiding.Hides((AvatarPartType)item.Part)) looseShowDict[(AvatarPartType)item.Part] = id;
        }
        UpdateLooseParts();
    }

    /// <summary>The skeleton leaves the avatar root, where the suit's takes its name.</summary>
    void HideLoose()
    {
        if (looseRoot == null) return;
        looseRoot.Active = false;
        looseRoot.Transform.SetParent(avatarRoot!.Transform.Parent);
    }

    void BuildLoose()
    {
        looseHasInit = true;
        AvatarManager.instance.GetAvatarPartFromPool(looseRootPath, avatarRoot!.Transform, root => looseRoot = root);
        if (looseRoot == null)
        {
            Log.logError("散件跟节点加载失败");
            return;
        }
        looseRoot.Name = SkeletonName;
        looseRootSkinRender = looseRoot.Get<SkinnedMeshRenderer>();
        looseRoot.SetLayerOfAll(mlayer);
        looseRoot.ShowBelow(avatarRoot.Transform);
        // Nobody sees it until its first parts are there.
        looseRoot.Active = false;
        foreach (var bone in looseRoot.GetAllInChildren<Transform>(hidden: true)) boneTrans.TryAdd(bone.Name, bone);

        AvatarManager.instance.GetAvatarPartFromPool(faceModelPath, looseRoot.Transform, face => faceModel = face);
        if (faceModel == null) Log.logError("脸部组件加载失败", faceModelPath);
        else BindToSkeleton(new PartData(DefaultFaceId, ModelOf(DefaultFaceId), AvatarPartType.face), faceModel);
    }

    void ChangeLoosePart(Configs.AvatarItem item)
    {
        var type = (AvatarPartType)item.Part;
        if (type != AvatarPartType.footWear && !hiding.Hides(type))
        {
            foreach (var uncovered in hiding.HiddenBy(type))
            {
                if (partIdCache.TryGetValue(uncovered, out var id)) looseShowDict[uncovered] = id;
            }
            hiding.Wear(item);
            looseShowDict[type] = item.ID;
            foreach (var shown in looseShowDict.Keys.Where(hiding.Hides).ToList()) looseShowDict.Remove(shown);
        }
        UpdateLooseParts();
    }

    void RemoveLoosePart(AvatarPartType type)
    {
        if (type is AvatarPartType.baseBody or AvatarPartType.face)
        {
            Log.logWarning("基础身体和表情禁止移除");
        }
        else if (type == AvatarPartType.footWear)
        {
            Log.logWarning("脚印模型不需要处理");
        }
        else
        {
            looseShowDict.Remove(type);
            hiding.TakeOff(type);
        }
        UpdateLooseParts();
    }

    /// <summary>A hat leaves the lower part of the hair to be seen: of what it hides, or else of the body's own hair.</summary>
    void ShowHairBelowHat()
    {
        looseShowDict.Remove(AvatarPartType.fake);
        var isHairOrHoodShown = BelowHat(looseShowDict, AvatarPartType.headWear) != 0;
        if (isHairOrHoodShown || !partIdCache.ContainsKey(AvatarPartType.headWear)) return;
        var hair = BelowHat(partIdCache, AvatarPartType.headWear);
        if (hair == 0) hair = BelowHat(partIdCache, AvatarPartType.baseBody);
        if (hair != 0) looseShowDict[AvatarPartType.fake] = hair;

        static int BelowHat(Dictionary<AvatarPartType, int> outfit, AvatarPartType type) =>
            Configs.Avatar.GetValueOrDefault(outfit.GetValueOrDefault(type))?.BelowHat ?? 0;
    }

    void DropLoose()
    {
        SeparateParts();
        looseRootSkinRender = null;
        foreach (var part in partDict.Values.Concat(needClearPartArr)) part.DestorySelf(UnderBattle);
        partDict.Clear();
        needClearPartArr.Clear();
        boneTrans.Clear();
        looseShowDict.Clear();
        AvatarManager.instance.RecyleAvatarPartToPool(faceModelPath, faceModel, UnderBattle);
        AvatarManager.instance.RecyleAvatarPartToPool(looseRootPath, looseRoot, UnderBattle);
        looseRoot = faceModel = null;
    }
}
