using Tavrin.Scripting;

namespace Tavrin.Social;

/// <summary>Rewarded videos, for the scripts.</summary>
public static class AdManager
{
    /// <summary>The platform loads its videos by itself.</summary>
    public static void LoadAds(string userID) { }

    /// <inheritdoc cref="RewardAdManager.ShowRewardAd(ScriptFunction, ScriptFunction, string)"/>
    public static void ShowRewardAd(ScriptFunction? succ, ScriptFunction? fail, string adType) => RewardAdManager.ShowRewardAd(succ, fail, adType);

    /// <inheritdoc cref="RewardAdManager.ShowRewardAd(AdCallBackEntity, string)"/>
    public static void ShowRewardAd(AdCallBackEntity adCallBack, string adType) => RewardAdManager.ShowRewardAd(adCallBack, adType);

    /// <summary>Only the player closes a video.</summary>
    public static void HideReawrdAd() { }
}
