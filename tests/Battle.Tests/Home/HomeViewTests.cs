/*
 * Drives the home land's main view as a player would, with taps, button clicks and a little
 * script, and checks its slot tags, furnace tag, build mode and build panel. xUnit builds a new
 * instance for each test case, so every case starts with its own HomeRig, which has reopened the
 * lobby and entered the land. Most tests first tap B to switch build mode on. The view reacts over
 * game time, so they run frames or wait for a condition before they look.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Engine;
using static Tavrin.Battle.Tests.HomeRig;

namespace Tavrin.Battle.Tests;

public sealed class HomeViewTests
{
    const string Menu = "HomeLandView/main/boxMenu/building";
    const int FurnaceIdleSound = 156, FurnaceStartSound = 157, FurnaceWorkSound = 158;

    readonly HomeRig home = new();

    [Fact]
    public void A_tag_stands_on_an_empty_slot_in_sight_and_shrinks_with_the_distance()
    {
        HudRig.Tap(EKey.B);
        var slot = home.Design.GetIndexNode(Garden)!.Position;
        // The standing place sets the tag's scale, so the 0.7 below holds for this spot and has to
        // be measured again if it moves.
        home.Stand(new(-6, 0, -1.5f));
        var tag = home.View.nodeTagDict[Garden];
        Assert.Equal(("2", true), (tag.labMsg.Value, tag.isShow));
        Assert.Equal(0.7, tag.tagRect.LocalScale.X, 0.01);
        // The slot seen through the player's camera and the tag on the canvas are both turned into
        // screen pixels, and may differ by one at most.
        Assert.InRange(Vector2.Distance(home.Player.fpCamera!.WorldToScreen(slot).AsVector2(), Canvas.WorldToScreen(tag.tagRect.Position)), 0, 1);

        home.Put(Garden, Table);
        Assert.False(tag.isShow);
        // The bedroom slot stays empty in both checks and just the player moves, so the tag's
        // change comes from what he can see.
        home.Stand(new(-4.6f, 0, 8));
        Assert.False(home.View.nodeTagDict[Bedroom].isShow);
        home.Stand(new(-1, 0.2f, 8));
        Assert.True(home.View.nodeTagDict[Bedroom].isShow);
        HudRig.Tap(EKey.B);
        Assert.False(home.View.nodeTagDict[Bedroom].isShow);
    }

    [Fact]
    public void A_bench_works_as_its_tag_says_and_takes_the_tag_with_it()
    {
        HudRig.Tap(EKey.B);
        home.Stand(new(7, 0, -1));
        var furnace = home.Put(Bench, Furnace)!;
        var tag = home.View.processTagDict[Bench];
        // Tag minus furnace, in pixels. The furnace stands on the same slot as the tag, so X has
        // to stay near zero while Y shows the height.
        var above = Canvas.WorldToScreen(tag.tagRect.Position) - home.Player.fpCamera!.WorldToScreen(furnace.Transform.Position).AsVector2();
        Assert.True(MathF.Abs(above.X) < 30 && above.Y > 30, $"The tag stands {above} pixels from the furnace.");
        // On, off and on again, so that a restart after a stop is tried as well.
        foreach (var works in new[] { true, false, true })
        {
            Script($"require('Home').working[{Furnace}] = {(works ? "true" : "false")}");
            // The working sound is the signal that the view has noticed the script's change. The
            // idle sound goes on in both states.
            TestBattle.RunUntil(() => Ears.InUse.Contains(FurnaceWorkSound) == works, "the furnace to be heard, or to fall silent");
            Assert.Contains(FurnaceIdleSound, Ears.InUse);
            if (works) Assert.Contains(FurnaceStartSound, Ears.InUse);
            Assert.Equal((works, works), (furnace.Find("body")!.Get<Animator>()!.Enabled, furnace.Find("fx_furnace_fire") != null));
        }

        // The tag was kept in a variable because the dictionary no longer holds it after this. It
        // has to be idle in its pool, not merely hidden.
        home.Put(Bench, 0);
        Assert.Empty(home.View.processTagDict);
        Assert.True(Pool.IsIdle(tag.tagRect.SceneObject));
        Assert.Empty(Ears.InUse.Intersect([FurnaceIdleSound, FurnaceWorkSound]));
    }

    [Fact]
    public void In_build_mode_the_mouse_turns_only_with_its_right_button()
    {
        HudRig.Tap(EKey.B);
        // Not held comes first because the angle is absolute: the same 500 units must leave it at
        // 0 and then bring it to 40. In the other order the 40 would still be there.
        foreach (var isHeld in new[] { false, true })
        {
            HudRig.Hold(EKey.MouseRight, isHeld);
            Input.FeedLook(new(500, 0));
            GameWorld.RunFrames(2);
            Assert.Equal(isHeld, Input.IsMouseCaptured);
            Assert.Equal(isHeld ? 40 : 0, home.Player.Transform.LocalEuler.Y, 0.01);
        }
    }

    [Fact]
    public void A_slot_is_filled_changed_and_cleared_with_the_screens_own_buttons()
    {
        HudRig.Tap(EKey.B);
        // The first round fills an empty slot and the second replaces the table with the radio, by
        // the same clicks.
        foreach (var (suite, name) in new[] { (Table, "Wooden table"), (Radio, "Radio") })
        {
            Click($"{Menu}/slots/{Garden}");
            Click($"HomeBuildView/panel/tiles/{suite}");
            HudRig.Tap(EKey.Enter);
            TestBattle.RunUntil(static () => HudRig.FindView("FlowMsgView") != null, "the word that it stands", seconds: 5);
            Assert.Equal(($"Built: {name}", $"Change: {name}"), (TextAt("FlowMsgView/text"), TextAt(Menu + "/quick/Label")));
            // Gives the message time to go, since one still up would end the next round's wait at
            // once.
            GameWorld.Run(seconds: 2.5);
        }
        HudRig.Tap(EKey.D2);
        Assert.Equal("Place 2, in the garden", TextAt("HomeBuildView/panel/title"));
        HudRig.Tap(EKey.Escape);
        Click(Menu + "/quick");
        Assert.Equal("Place 2, in the garden", TextAt("HomeBuildView/panel/title"));
        Click("HomeBuildView/panel/buttons/remove");
        Assert.Null(home.Design.GetIndexSuite(Garden)?.suiteMode);
    }

    /// <summary>
    /// In the second row slots 1, 3 and 4 are filled beforehand, so the garden is the last of the
    /// four. The early click then opens no panel once the building stands, while in the empty home
    /// it does.
    /// </summary>
    [Theory]
    [InlineData("{}", true)]
    [InlineData("{ ['1'] = 201, ['3'] = 107, ['4'] = 106 }", false)]
    public void A_click_on_the_next_slot_waits_for_what_rises_but_not_for_the_fireworks(string others, bool isAnswered)
    {
        Script($"require('Profile').set('Home', {others})");
        HudRig.Tap(EKey.B);
        Click($"{Menu}/slots/{Garden}");
        HudRig.Tap(EKey.Enter);
        GameWorld.Run(seconds: 0.3);
        // Clicked while the first building still rises, so no panel may open yet.
        Click($"{Menu}/slots/{Bench}");
        Assert.Null(HudRig.FindView("HomeBuildView"));
        TestBattle.RunUntil(static () => HudRig.FindView("FlowMsgView") != null, "the word that it stands", seconds: 40);
        GameWorld.Run(seconds: 0.3);
        Assert.Equal(isAnswered, HudRig.FindView("HomeBuildView") != null);
    }

    [Fact]
    public void A_view_that_was_hidden_and_shown_answers_a_click_once()
    {
        // A handler added at each showing but not removed at each hiding would answer the click
        // more than once.
        foreach (var isShown in new[] { false, true, false, true }) home.View.SceneObject.Active = isShown;
        var controls = new EventTrace().Of(Events.HOMElAND_ENABLE_MAIN_VIEW);
        home.View.SceneObject.Find("boxDebug/btnPreviewAnim")!.Get<Button>()!.Click();

        Assert.Single(controls.Lines);
        Assert.False(home.View.btnJump.SceneObject.ActiveInScene);
    }

    static string TextAt(string path) => HudRig.FindView(path)!.Get<Text>()!.Value;

    /// <summary>
    /// Runs 0.3 seconds after the click so that the next step finds its result. A path that finds
    /// nothing ends the test with a null reference.
    /// </summary>
    static void Click(string path)
    {
        HudRig.FindView(path)!.Get<Button>()!.Click();
        GameWorld.Run(seconds: 0.3);
    }
}
