/*
 * Answers a request for a reward video without showing one; the outcome reaches the callback
 * through LocalPlatform.Answer, on a pool thread.
 */
using Tavrin.Social;

namespace Tavrin.Services.Platform;

/// <summary>Has nothing to advertise: every video is over at once.</summary>
sealed class LocalAds(LocalPlatform platform) : IAdClass
{
    public void showRewardVideoAd(AdCallBackAndroid callback)
    {
        if (platform.Fails)
        {
            LocalPlatform.Answer(() => callback.AdShowStatus((int)AdStatus.SHOW_FAILED, "no video"));
            return;
        }
        // Both statuses share one work item, so success comes before the close.
        LocalPlatform.Answer(() =>
        {
            callback.AdShowStatus((int)AdStatus.SHOW_SUCCESS, "");
            callback.AdShowStatus((int)AdStatus.SHOW_SUCCESS_CLOSE, "");
        });
    }
}
