/*
 * Checks that the answers to several reward ads that wait at the same time go back to the Lua
 * functions given with each request. WaitingAds takes the place of the platform's ad class and
 * collects the callbacks instead of answering. The test can therefore answer them later and in any
 * order, and then reads from the Lua table heard which functions ran.
 */
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Game.Tests.Content;
using Tavrin.Social;

namespace Tavrin.Game.Tests.Social;

public sealed class RewardAdTests
{
    [Fact]
    public void Each_answer_reaches_the_script_functions_of_its_own_request()
    {
        // The channel and the platform class are set before the script asks for ads, so that the
        // requests end up in this list.
        var platform = new WaitingAds();
        ClientConst.platformChannel = eBuildChannel.Official;
        PlatformClasses.Add(Ad.androidPkgName, platform);
        ScriptFiles.Start("return { Start = function() end }");
        var lua = LuaManager.instance!.lua!;
        // Three ways to ask: two functions, one function with nil for failure, and an entity that
        // holds both, one of them wrapped in AdFail.
        lua.Run("""
            heard = {}
            local function note(word) return function() heard[#heard + 1] = word end end
            AdManager.ShowRewardAd(note "first watched", note "first failed", "x")
            AdManager.ShowRewardAd(note "second watched", nil, "x")
            local entity = AdCallBackEntity.New()
            entity.success, entity.fail = note "third watched", AdFail(note "third failed")
            AdManager.ShowRewardAd(entity, "x")
            """);

        // Answers come in reverse order, which would expose a callback shared between requests.
        // The second request fails without a function for it, so it adds nothing.
        Answer(2, AdStatus.SHOW_FAILED);
        Answer(1, AdStatus.SHOW_FAILED);
        // Success is told in two steps, shown and then closed, yet "first watched" may appear only
        // once.
        Answer(0, AdStatus.SHOW_SUCCESS);
        Answer(0, AdStatus.SHOW_SUCCESS_CLOSE);
        Assert.Equal("third failed,first watched", lua.Run<string>("return table.concat(heard, ',')"));

        void Answer(int request, AdStatus status)
        {
            platform.Requests[request].AdShowStatus((int)status, "");
            // The script functions are given two frames to run before the next answer, which keeps
            // the order in heard definite.
            GameWorld.RunFrames(2);
        }
    }

    sealed class WaitingAds : IAdClass
    {
        /// <summary>
        /// In the order of asking, so index 0 is the first request of the script.
        /// </summary>
        public List<AdCallBackAndroid> Requests { get; } = [];

        public void showRewardVideoAd(AdCallBackAndroid callback) => Requests.Add(callback);
    }
}
