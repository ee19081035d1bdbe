/*
 * Checks LuaHelper, through which C# calls script functions, both with no script host and with a
 * started one whose global tables are replaced by recorders. The recorder test joins all that the
 * scripts heard into one string, so the order of the calls and the text form of their arguments
 * count too.
 */
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Net;

namespace Tavrin.Game.Tests.Content;

public sealed class LuaHelperTests
{
    const string Silent = "return { Start = function() end }";

    [Fact]
    public void Without_scripts_nothing_happens()
    {
        LuaHelper.ShowWaitingView(true, "");
        LuaHelper.CallOpenView("ViewType.BagView");
        // Without a host the string getter answers "" and the object getter null, rather than
        // throwing.
        Assert.Equal("", LuaHelper.CallGetPlayerNetId());
        Assert.Null(LuaHelper.GetGameObjectByViewName("Bag"));
        Assert.Null(LuaManager.instance);
    }

    [Fact]
    public void Each_call_reaches_its_script_function()
    {
        ScriptFiles.Start(Silent);
        var lua = LuaManager.instance!.lua!;
        lua.Register(typeof(Transform));
        // Each recorder adds its name and its arguments joined by commas, so ShowBuffDescView(5)
        // leaves "buff5". The boolean goes through tostring first, because table.concat takes only
        // strings and numbers.
        lua.Run("""
            said = {}
            local function say(name) return function(...) said[#said + 1] = name .. table.concat({ ... }, ",") end end
            ViewHelper = {
                showBuffDescView = say "buff", showAgainstStateView = say "state", showAgainstStateViewToSettle = say "settle", hideWaitView = say "hide",
                showWaitView = function(hides, tip) say "wait" (tostring(hides), tip) end,
                showMessageViewForHost = function(text, confirm, cancel) say "ask" (text) confirm() say(cancel and "two" or "one") () end,
            }
            FriendController = { instance = setmetatable({ me = "I" }, { __index = { addFriend = function(self, uid, name) say "friend" (self.me, uid, name) end } }) }
            PlayerHelper = { setPlayerHeadImgUrl = function(image, url) say "head" (image.Name, url) end }
            """);

        LuaHelper.ShowBuffDescView(5);
        LuaHelper.ShowAgainstBattleStateView();
        LuaHelper.showAgainstStateViewToSettle();
        LuaHelper.ShowWaitingView(true, "tip");
        LuaHelper.HideWaitingView();
        var confirmed = 0;
        // The script confirms at once, and the null cancel must arrive as nil for it to say "one".
        LuaHelper.ShowMessageView("text", () => confirmed++, null);
        // addFriend is found through __index and reads self.me, so the lookup must honour
        // metatables and pass the instance as self.
        LuaHelper.ReqAddFriend("7", "Pike");
        LuaHelper.ShowImgHeadIcon(new SceneObject("icon").Transform, "http://a");

        Assert.Equal("buff5 state settle waittrue,tip hide asktext one friendI,7,Pike headicon,http://a", lua.Run<string>("return table.concat(said, ' ')"));
        Assert.Equal(1, confirmed);
    }

    [Fact]
    public void A_simulated_round_is_kept_even_without_scripts()
    {
        var data = new SceneObject().Add<CharacterDataManager>();

        LuaHelper.DebugRoundSetData("player", "round", "team");

        Assert.Equal(("player", "round", "team"), (data.PlayerUID, data.RoundId, data.TeamId));
    }
}
