using Tavrin.Config;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Scripting;

namespace Tavrin.Social;

/// <summary>Starts rewarded videos, and remembers the latest request.</summary>
public static class RewardAdManager
{
    const int NoAdText = 1101, BadNetworkText = 1102, NotPlayedText = 1104, ExpiredText = 1105;
    const int NoMoreTodayText = 1106, TooOftenText = 1107, StillLoadingText = 1108;

    static AdCallBackEntity? adCallBack;

    static RewardAdManager() => Statics.OnReset(() =>
    {
        adCallBack = null;
        curAdType = "";
    });

    public static string curAdType { get; private set; } = "";

    /// <summary>Either function may be missing. Without a platform, neither is ever called.</summary>
    public static void ShowRewardAd(ScriptFunction? succ, ScriptFunction? fail, string adType) => ShowRewardAd(SetCallback(succ, fail), adType);

    /// <summary>An earlier request that is still open gets its own answer.</summary>
    public static void ShowRewardAd(AdCallBackEntity adCallBack, string adType)
    {
        curAdType = adType;
        RewardAdManager.adCallBack = adCallBack;
        SDKHelper.getAdInstance().showRewardVideoAd(adCallBack);
    }

    /// <summary>Rewards the latest request, whatever became of its video.</summary>
    public static void GetReward() => adCallBack?.success?.Invoke();

    /// <summary>Videos are not reported to the analytics.</summary>
    public static void DotAd() { }

    /// <summary>Tells the player what an error of the platform means.</summary>
    public static void ShowTips(string errorCode) => LuaManager.CallViewHelperFunc(LanguageUtil.GetDescTextByKey(errorCode switch
    {
        "9999" or "30010" => BadNetworkText,
        "2001" => StillLoadingText,
        "2003" => TooOftenText,
        "2005" => NoMoreTodayText,
        "2007" => ExpiredText,
        "2008" => NotPlayedText,
        _ => NoAdText,
    }));

    static AdCallBackEntity SetCallback(ScriptFunction? succ, ScriptFunction? fail) =>
        adCallBack = new AdCallBackEntity { success = () => succ?.Call(), fail = () => fail?.Call() };
}
