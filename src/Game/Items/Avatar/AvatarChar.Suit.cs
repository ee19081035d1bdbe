using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

// The body as one model.
public sealed partial class AvatarChar
{
    /// <summary>The suit that is shown or on its way; 0 for none.</summary>
    int curSuitId;
    SuitData? curSuitData;

    bool IsSuitLoading => curSuitData?.suitId != curSuitId;

    /// <summary>The suit that was worn before stays until the new one is there.</summary>
    void ShowSuit(int suitId)
    {
        if (curType != EAvatarShowType.suitAvatar) HideLoose();
        curType = EAvatarShowType.suitAvatar;
        var isAskedAlready = suitId == curSuitId;
        curSuitId = suitId;
        if (!IsSuitLoading) Complete();
        else if (!isAskedAlready) LoadSuit(suitId);
    }

    void LoadSuit(int suitId)
    {
        var modelId = Configs.Avatar[suitId].ModelID;
        var suit = new SuitData(suitId, $"Assets/GameAssets/Character/suitItems/{modelId}/{modelId}.prefab");
        AvatarManager.instance.GetAvatarPartFromPoolAsync(suit.path, parent: null, model => OnSuitLoaded(suit, model));
    }

    void OnSuitLoaded(SuitData suit, SceneObject? model)
    {
        var isWanted = avatarRoot.IsAlive() && suit.suitId == curSuitId && IsSuitLoading;
        if (model == null)
        {
            if (!isWanted) return;
            Log.logError("套装资源加载失败", suit.suitId);
            DoWithoutSuit();
            return;
        }

        suit.SetModel(model);
        if (!isWanted)
        {
            suit.DestorySelf(UnderBattle);
            return;
        }
        curSuitData?.DestorySelf(UnderBattle);
        curSuitData = suit;
        model.Name = SkeletonName;
        model.SetLayerOfAll(mlayer);
        model.ShowBelow(avatarRoot!.Transform);
        ApplyDisplayFlags();
        ResetAnimator(model);
    }

    /// <summary>Keeps the suit that was worn before, or else shows the loose parts, with default ones in the gaps.</summary>
    void DoWithoutSuit()
    {
        if (curSuitData != null)
        {
            partIdCache[AvatarPartType.suit] = curSuitId = curSuitData.suitId;
            AnnounceChangeOver();
            return;
        }
        partIdCache.Remove(AvatarPartType.suit);
        for (var type = AvatarPartType.baseBody; type < AvatarPartType.suit; type++)
        {
            if (DefaultPartId(type) is not 0 and var id) partIdCache.TryAdd(type, id);
        }
        ShowLoose([.. partIdCache.Values]);
    }

    void DropSuit()
    {
        curSuitData?.DestorySelf(UnderBattle);
        curSuitData = null;
        curSuitId = 0;
    }
}
