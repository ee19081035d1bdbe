namespace Tavrin.Social;

/// <summary>The platform's advertisements. It answers on a thread of its own.</summary>
public interface IAdClass
{
    void showRewardVideoAd(AdCallBackAndroid callback);
}
