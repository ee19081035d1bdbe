/*
 * Covers the tools that testers see on screen: the info box, tap effects, the overdraw view, the
 * network panel and the script test control. Most tests open a lobby or a HUD, act through
 * touches, keys or events and then read the texts or scene objects that result. Whether the info
 * box appears depends on the tester permission and the build type, so these are set before the HUD
 * is created.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Content;
using Tavrin.Net;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Tools;

namespace Tavrin.Battle.Tests;

public sealed class DebugPanelTests
{
    static readonly string[] infoTexts = ["InfoBox/FpsTxt", "InfoBox/DelayTxt", "InfoBox/labRoundID", "InfoBox/labBattleServer"];

    static List<SceneObject> TapEffects => [.. Scenes.FindObject("Canvas/FxParent")!.Transform.Children.Select(static child => child.SceneObject)];

    [Fact]
    public void The_HUD_tells_a_tester_frame_rate_delay_and_round()
    {
        TestBattle.OpenLobby();
        GmTools.Allow();
        var hud = new HudRig();
        // With the frame rate capped at 25, a count over one second may come out as 24 or 25, and
        // the pattern accepts both.
        Time.FrameCap = 25;
        GameWorld.Run(seconds: 1.2);
        // Both delays are shown with two decimals, so 12.5 reads 12.50 and 3.456 is rounded to
        // 3.46.
        EventCenter.fire(Events.BATTLE_DELAY_INFO, 12.5f, 3.456f);
        Assert.Matches("^FPS：2[45]$", hud.Text("InfoBox/FpsTxt"));
        Assert.Matches(@"^\D+12\.50ms  \D+3\.46ms$", hud.Text("InfoBox/DelayTxt"));
        Assert.Equal("RoundID：" + CharacterDataManager.instance!.RoundId, hud.Text("InfoBox/labRoundID"));
        Assert.All(infoTexts, path => Assert.True(hud.Shows(path)));
    }

    [Fact]
    public void A_player_sees_none_of_it() => Assert.DoesNotContain(infoTexts, new HudRig().Shows);

    /// <summary>
    /// The tester permission is granted here too, so it is the build type alone that hides the box.
    /// The empty frame rate text shows that it is not even being filled out of sight.
    /// </summary>
    [Fact]
    public void A_Master_build_shows_and_hears_none_of_it()
    {
        TestBattle.OpenLobby();
        GmTools.Allow();
        ClientConst.clientType = EBuildType.Master;
        var hud = new HudRig();
        GameWorld.Run(seconds: 1);
        Assert.DoesNotContain(infoTexts, hud.Shows);
        Assert.Equal("", hud.Text("InfoBox/FpsTxt"));
    }

    [Fact]
    public void Taps_show_one_effect_three_times_over_for_a_second_each()
    {
        TestBattle.OpenLobby();
        var pixel = new Vector2(500, 700);
        var shown = new List<string>();
        for (var tap = 0; tap < 60; tap++)
        {
            Tap(pixel);
            shown.Add(TapEffects[^1].Name);
        }
        // Sixty taps make twenty groups of three. Within a group the effect is the same, and over
        // all groups more than one effect must turn up.
        Assert.All(shown.Chunk(3), static three => Assert.Single(three.Distinct()));
        Assert.True(shown.Distinct().Count() > 1);
        // The last effect must still stand under the tapped pixel after 0.8 seconds, and be gone
        // once the full second has passed.
        GameWorld.Run(seconds: 0.8);
        Assert.Equal(0, Vector2.Distance(pixel, Canvas.WorldToScreen(TapEffects[^1].Transform.Position)), 0.1f);
        GameWorld.Run(seconds: 0.2);
        Assert.Empty(TapEffects);
    }

    [Fact]
    public void In_a_battle_taps_show_only_over_the_settings()
    {
        _ = new HudRig();
        foreach (var isOpen in (bool[])[true, false])
        {
            // The first Escape opens the settings and the second closes them. Waiting 1.1 seconds
            // outlasts an effect's one second, so nothing from the first pass is counted in the
            // second.
            HudRig.Tap(EKey.Escape, thenSeconds: 1.1);
            HudRig.Hold(EKey.LeftAlt);
            Tap(new Vector2(5, 300));
            Assert.Equal(isOpen, TapEffects.Count > 0);
        }
    }

    [Fact]
    public void The_overdraw_view_gives_the_camera_back_as_it_was()
    {
        var camera = new SceneObject().Add<Camera>();
        var overdraw = camera.Add<ShowOverdraw>();
        Assert.Equal((EClear.Color, Color.White, true), (camera.Clear, camera.Background, camera.Replacement != null));
        overdraw.Enabled = false;
        Assert.Equal((EClear.Sky, Color.Black, null), (camera.Clear, camera.Background, camera.Replacement));
    }

    [Theory, InlineData(0, ENetworkMode.Host), InlineData(2, ENetworkMode.ServerOnly)]
    public void The_network_panel_starts_and_stops_by_hand(int line, ENetworkMode mode)
    {
        var manager = new SceneObject().Add<NetworkManager>();
        manager.Port = 0;
        manager.Add<R7NetworkManagerHUD>();
        Click(line);
        Assert.Equal(mode, manager.Mode);
        // The line to click for stopping depends on the mode: the third as host, the second as
        // server only.
        Click(line: mode == ENetworkMode.Host ? 2 : 1);
        Assert.False(NetworkServer.IsActive || NetworkClient.IsActive);

        static void Click(int line) => Tap(new Vector2(30, Screen.Size.Y - 40 - (26 + 40 * line) / Canvas.UnitsPerPixel));
    }

    [Fact]
    public void A_test_control_calls_the_scripts_and_names_a_pack()
    {
        TestBattle.OpenLobby();
        var (test, lua) = (Scenes.FindComponent<FuncTest>()!, LuaManager.instance!.lua!);
        // The script function stores its argument in a global, so reading that global back proves
        // both that the named function ran and that par1 reached it.
        lua.Run("function Test.note(number) noted = number end");
        test.joinRoomTest();
        test.FuncName = "note";
        test.par1 = 7;
        test.doFunc();
        Assert.Equal(7, lua.Run<int>("return noted"));
        Assert.Equal("resMain_ui_a_b_c", test.joinBundleName(["ui", "a b.c"]));
    }

    static void Tap(Vector2 pixel)
    {
        HudRig.Touch(Pointer.Mouse, pixel);
        HudRig.Touch(Pointer.Mouse, pixel, isDown: false);
    }
}
