/*
 * Plays the game's side of SDKHelper against LocalPlatform: login, ads and purchases, the defaults
 * when no platform answers, the screen callback and the analytics events. LocalPlatform.Start
 * gives a test the object whose Fails, Phone or Analytics it steers or reads. Answers come in
 * while GameWorld runs frames, so a test asks first and then runs frames until the result is
 * there. ClientConst.platformChannel and the state of DotHelper are static and outlive the test
 * that sets them.
 */
using Tavrin.App;
using Tavrin.Engine;
using Tavrin.Services.Platform;
using Tavrin.Social;

namespace Tavrin.Services.Tests.Platform;

public class PlatformTests
{
    /// <summary>Answers come from other threads and arrive on the main one.</summary>
    [Theory]
    [InlineData(false, "login 0,ad 1,ad 2,purchase 1")]
    [InlineData(true, "login 2,ad 0,purchase 2")]
    public void Answers_arrive_on_the_main_thread(bool fails, string expected)
    {
        var log = new List<string>();
        // The log may be written from the threads that answer, so the list is locked.
        EngineLog.Written += (_, text, _) => { lock (log) log.Add(text); };
        ClientConst.platformChannel = eBuildChannel.Official;
        LocalPlatform.Start().Fails = fails;
        var main = Environment.CurrentManagedThreadId;
        var (answers, secret) = (new List<string>(), "");

        SDKHelper.getLoginInstance().onLogin(LoginType.Other, new LoginCallBackEntity { loginCallBackFunc = (code, data) => Note("login", code, data) });
        WaitFor(1);
        SDKHelper.getAdInstance().showRewardVideoAd(new AdListener((status, _) => Note("ad", status, "")));
        // The count covers all answers so far: after the login's one, a shown ad adds two (1 and
        // 2), a failed one only a 0. The purchase then adds one more.
        WaitFor(fails ? 2 : 3);
        SDKHelper.getPurchaseInstance().onPurchase(new PurchasedDetail(), (code, receipt) => Note("purchase", code, receipt));
        WaitFor(fails ? 3 : 4);
        Assert.Equal(expected, string.Join(',', answers));
        if (!fails) Assert.DoesNotContain(log, line => line.Contains(secret));

        void Note(string what, int code, string data)
        {
            Assert.Equal(main, Environment.CurrentManagedThreadId);
            answers.Add($"{what} {code}");
            // The last data that isn't empty wins, so a receipt replaces what the login gave, and
            // the log is searched for that.
            if (data != "") secret = data;
        }

        void WaitFor(int count) => GameWorld.RunUntil(() => answers.Count >= count);
    }

    [Fact]
    public void Without_a_platform_there_are_standard_answers()
    {
        LocalPlatform.Start();
        var phone = SDKHelper.getPhoneInstance();
        var headset = 0;
        phone.GetBlueToothStatus(answer => headset = answer);
        Assert.Equal((eBuildChannel.InnerTest, PkgInfo.identifier, -2), (phone.GetPlatformChannel(), phone.GetApplicationName(), headset));
        Assert.Same(phone, SDKHelper.getPhoneInstance());
        SDKHelper.getPurchaseInstance().onPurchase(new PurchasedDetail(), (_, _) => Assert.Fail("Nobody can answer."));
        // A wrong answer could only arrive in a later frame, so a few must run before its absence
        // means anything.
        GameWorld.RunFrames(5);
        Assert.False(new PurchaseCallbackEntity().onPurchaseResult(PurchaseCode.PURCHASE_SUCCESS, new PurchasedDetail(), ""));
    }

    [Fact]
    public void The_game_hears_when_the_screen_goes_off()
    {
        ClientConst.platformChannel = eBuildChannel.Official;
        new SceneObject("main").Add<GameMain>().Enabled = false;
        var phone = LocalPlatform.Start().Phone;
        SDKHelper.getPhoneInstance().SetScreenCallback();
        var log = "";
        EngineLog.Written += (_, text, _) => log += text;
        phone.ChangeScreen(PhoneStatus.SCREEN_OFF);
        GameWorld.RunUntil(() => log.Contains("OnScreenLocked"), "the screen");
    }

    [Fact]
    public void Events_carry_what_is_known_of_the_player()
    {
        ClientConst.platformChannel = eBuildChannel.Official;
        var analytics = LocalPlatform.Start().Analytics;
        DotHelper.InitUserData("u7");
        DotHelper.is_banned = true;
        DotHelper.Event(eDotEvent.Kill);
        DotHelper.Event("x", "role_name", "a");
        DotHelper.Event("y", new Dictionary<string, double> { ["length"] = 6, ["part"] = 0.5 });
        DotHelper.DotCharge(6, 1e20, true);
        DotHelper.SetUserProperties();
        // The tail common to the events, closing brace included. What an event brings itself is
        // put before it.
        const string known = """
            "apiid":"","version":"1.0.0","country":" ","wid":" ","system":"Android","server_id":-1,"Bundle_id":"com.halvard.tavrin","uin":"u7","coins_amount":0,"diamond_amount":0,"ad_amount":0,"role_level":0,"role_name":"","is_banned":1,"continuous_login_days":0,"fighting_capacity":0}
            """;
        // In "x" the event's own role_name "a" loses to the known empty one but keeps its place at
        // the front, so the name is cut from the tail. The last call belongs to SetUserProperties
        // and is checked apart.
        Assert.Equal([
            ("Kill", "{" + known),
            ("x", "{\"role_name\":\"\"," + known.Replace("\"role_name\":\"\",", "")),
            ("y", "{\"length\":6.0,\"part\":0.5," + known),
            ("userOnce", """{"first_charge_time":1E+20,"first_charge_amount":6.0}"""),
            ("userAdd", """{"charge_amount":6.0}"""),
        ], analytics.Calls.SkipLast(1));
        // A user property keeps the ban as a boolean, where the events carry it as 1.
        Assert.Contains("\"is_banned\":true", analytics.Calls.Last().Properties);
    }

    sealed class AdListener(Action<int, string> listener) : AdCallBack
    {
        public void AdShowStatus(int status, string msg) => listener(status, msg);
    }
}
