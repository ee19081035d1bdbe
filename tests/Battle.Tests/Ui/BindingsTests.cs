/*
 * Checks the way from keys, mouse and fingers to what the player's character does in battle. Tests
 * feed input with Tap, Hold, Touch or the Input.Feed methods, run the world and then read the
 * actor, the HUD or the events that were fired. Hold leaves a key down until it is released
 * explicitly, and many tests depend on what happens to such keys when a screen opens, the player
 * dies or a reload ends. Tests that need a special battle prepare it first and hand it to HudRig.
 * Several run at different frame rates, because the outcome must not depend on them.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed class BindingsTests
{
    [Fact]
    public void Every_target_on_the_hud_exists()
    {
        var hud = new HudRig();
        // Targets that start with an asterisk are not paths on the HUD and are left out.
        var paths = BindingTable.Rows.ToArray().SelectMany(static row => row.Targets).Where(static path => !path.StartsWith('*'));
        Assert.All(paths, path => Assert.NotNull(hud.Root.Find(path)));
    }

    [Theory, InlineData(30), InlineData(240)]
    public void Walking_keys_report_once_a_fixed_step_and_their_release_once(int frames)
    {
        _ = new HudRig();
        Time.FrameCap = frames;
        int moves = 0, ups = 0;
        // The key goes down before the counters are registered, so only the second that follows is
        // counted.
        Hold(EKey.W);
        EventCenter.register(Events.HUD_CONTROL_JOYSTICK_MOVE, (_, _) => moves++);
        EventCenter.register(Events.HUD_CONTROL_JOYSTICK_UP, _ => ups++);
        GameWorld.Run(seconds: 1);
        // At a fixed step of 50 per second this allows one event more or less, at 30 frames as
        // well as at 240.
        Assert.InRange(moves, 49, 51);
        Hold(EKey.W, false);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal(1, ups);
    }

    [Fact]
    public void Shift_runs_only_forward_and_the_lock_runs_on_until_a_walking_key()
    {
        var hud = new HudRig();
        var stick = hud.Panel<CtrlUI_PlayerControl>().m_MoveJoystick;
        Hold(EKey.LeftShift);
        // Shift with a sideways key alone is no sprint. Adding W makes it one, even while D is
        // still down.
        Hold(EKey.D);
        Assert.False(stick.IsSprint);
        Hold(EKey.W);
        Assert.True(stick.IsSprint);
        Hold(EKey.D, false);

        // Listens before the lock is set, so that a stop caused by letting go of W or Shift would
        // be caught.
        var stops = new EventTrace().Of(Events.HUD_CONTROL_JOYSTICK_UP);
        Tap(EKey.Equal);
        Hold(EKey.W, false);
        Hold(EKey.LeftShift, false);
        Assert.Empty(stops.Lines);
        Assert.True(hud.MetresIn(0.5) > 2);
        // A short press of any walking key such as S has to end the lock, after which he stands
        // still.
        Hold(EKey.S);
        Hold(EKey.S, false);
        Assert.False(stick.IsSprint);
        Assert.Equal(0, hud.MetresIn(0.5), 0.05);
    }

    [Fact]
    public void Under_the_open_bag_he_walks_and_runs_on()
    {
        var hud = new HudRig();
        Tap(EKey.I, thenSeconds: 0.5);
        Assert.NotNull(FindView("BagView"));
        Hold(EKey.W);
        // The walking pace is measured first and serves as the measure for running, so the test
        // does not depend on absolute speeds.
        var walked = hud.MetresIn(0.5);
        Hold(EKey.LeftShift);
        // Gives him time to get up to speed before the distance is measured.
        GameWorld.Run(seconds: 0.3);
        Assert.InRange(hud.MetresIn(0.5), walked * 1.2f, walked * 3);
    }

    [Theory, InlineData(30, 1024, 768, 1), InlineData(60, 1280, 720, 10), InlineData(240, 2560, 1080, 200)]
    public void The_same_mouse_movement_turns_the_same_angle(int frames, int width, int height, int pieces)
    {
        Screen.Resize(width, height);
        var hud = new HudRig();
        Time.FrameCap = frames;
        var camera = hud.Actor.playerController!.CameraNode!;
        var before = camera.Euler;
        for (var i = 0; i < pieces; i++)
        {
            // The same total of 1000 by 200 arrives in one piece or in many, for example ten times
            // 100 by 20, one piece a frame.
            Input.FeedLook(new Vector2(1000, 200) / pieces);
            GameWorld.RunFrames(1);
        }
        GameWorld.Run(seconds: 0.5);
        // 1000 units turn 80 degrees, which is 0.08 a unit. The same rate makes 16 of the 200
        // vertical ones, with the sign reversed. DeltaAngle keeps a turn past 360 degrees from
        // spoiling the result.
        Assert.Equal(80, Maths.DeltaAngle(before.Y, camera.Euler.Y), 0.1);
        Assert.Equal(-16, Maths.DeltaAngle(before.X, camera.Euler.X), 0.1);
    }

    [Theory, InlineData(30), InlineData(240)]
    public void A_click_shorter_than_a_frame_fires_one_shot(int frames)
    {
        var hud = new HudRig().Armed();
        Time.FrameCap = frames;
        // Five clicks have to cost exactly five rounds, 30 to 25: none may be lost between two
        // frames and none may fire twice.
        for (var i = 0; i < 5; i++) Tap(EKey.MouseLeft, thenSeconds: 0.31);
        Assert.Equal(25, hud.Rounds);
    }

    [Theory, InlineData("focus"), InlineData("screen")]
    public void No_key_sticks_when_the_game_loses_the_keys(string to)
    {
        var hud = new HudRig().Armed();
        foreach (var key in new[] { EKey.W, EKey.MouseRight, EKey.MouseLeft }) Hold(key);
        GameWorld.Run(seconds: 0.5);
        // Makes sure that he really aims and fires, as the checks below would prove nothing
        // otherwise.
        Assert.True(hud.Actor.IsAim && hud.Rounds < 30);

        // Two ways to lose the keys: the window loses its focus, or the settings screen opens over
        // the battle.
        if (to == "focus") Application.SetFocus(false);
        else Tap(EKey.Escape);
        GameWorld.Run(seconds: 0.2);
        // Read only after a short pause, so shots fired before the keys were lost do not count.
        var rounds = hud.Rounds;
        Assert.Equal(0, hud.MetresIn(0.5), 0.05);
        Assert.False(Input.IsMouseCaptured || hud.Actor.IsAim);

        // Buttons that are still down count from their next press.
        if (to == "focus") Application.SetFocus(true);
        else Tap(EKey.Escape);
        GameWorld.Run(seconds: 0.5);
        Assert.True(Input.IsMouseCaptured);
        Assert.Equal((rounds, false), (hud.Rounds, hud.Actor.IsAim));
        // The button has to come up before a new press counts, and that press then fires exactly
        // one round.
        Hold(EKey.MouseLeft, false);
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Assert.Equal(rounds - 1, hud.Rounds);
    }

    [Theory, InlineData(EKey.MouseLeft), InlineData(EKey.MouseRight)]
    public void A_button_that_goes_down_in_the_moment_in_which_a_screen_closes_counts(EKey button)
    {
        var hud = new HudRig().Armed();
        Tap(EKey.Tab, thenSeconds: 0.5);
        Assert.False(Input.IsMouseCaptured);
        // Feeds Tab directly and runs a single frame, because the button has to go down in the
        // very moment in which the bag closes.
        Input.FeedKey(EKey.Tab, isDown: true);
        GameWorld.RunFrames(1);
        Hold(button);
        GameWorld.Run(seconds: 0.5);
        // Each button must do its own work and not that of the other: the left one fires without
        // aiming, the right one aims without firing.
        Assert.Equal(button == EKey.MouseLeft, hud.Rounds < 30);
        Assert.Equal(button == EKey.MouseRight, hud.Actor.IsAim);
    }

    [Fact]
    public void A_button_released_while_dead_fires_at_its_first_press_after_rebirth()
    {
        var hud = new HudRig().Armed();
        Hold(EKey.MouseLeft);
        Hold(EKey.W);
        // Only the events of death and rebirth are fired, with both releases between them. This
        // checks that keys let go in the meantime are not taken for held ones.
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
        Hold(EKey.MouseLeft, false);
        Hold(EKey.W, false);
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_REBORN);
        GameWorld.Run(seconds: 0.2);
        // Taken after the rebirth, since rounds may have been fired before the death.
        var rounds = hud.Rounds;
        Assert.Equal(0, hud.MetresIn(0.5), 0.05);
        Tap(EKey.MouseLeft, thenSeconds: 0.3);
        Assert.Equal(rounds - 1, hud.Rounds);
    }

    [Theory, InlineData("downed"), InlineData("swimming")]
    public void Held_buttons_end_with_the_use_of_the_hands_and_all_keys_work_again_afterwards(string how)
    {
        // With a mate in his team a deadly hit leaves him downed. Without one, the same damage
        // kills him.
        var battle = TestBattle.Survival(teamSize: 2);
        battle.AddPlayer("mate", team: TestBattle.PlayerId);
        battle.AddPlayer("enemy");
        _ = new Playground(battle.Begin());
        var hud = new HudRig(battle).Armed();
        foreach (var key in new[] { EKey.MouseRight, EKey.MouseLeft }) Hold(key);

        // Water is present only when he swims, so null stands for the downed case here and again
        // when he recovers.
        var water = how == "swimming" ? Playground.Flood(depth: 3) : null;
        if (water == null) hud.Hurt(1000);
        TestBattle.RunUntil(() => !hud.Shows("WeaponBG/Weapon1"), "the hands to be bound", seconds: 5);
        // Any change of a setting tells of this one, too.
        EventCenter.fire(Events.MSG_FIRELEFT_BTN_STATE, true);
        // The buttons must stay hidden although the event has just asked for the left fire button.
        Assert.False(hud.Shows("ActionGroup") || hud["DragArea/FireBtn"].Active);
        foreach (var key in new[] { EKey.MouseRight, EKey.MouseLeft }) Hold(key, false);
        Assert.False(hud.Actor.IsAim);

        // Gives him his hands back: either his state is set to alive, or the water, 3 deep, sinks
        // by 10 and leaves him on dry ground.
        if (water == null) hud.Player.StateComp.ChangeCharState(EStateType.Alive, ESubStateType.None, false);
        else water.Transform.Position -= Vector3.UnitY * 10;
        GameWorld.Run(seconds: 3);
        // His gun may still be put away at this point. It is drawn only if needed, so that the
        // following click has something to fire.
        if (hud.Actor.m_WeaponsManger!.GetActiveWeapon() == null) Tap(EKey.D1, thenSeconds: 1.5);
        var rounds = hud.Rounds;
        Tap(EKey.MouseLeft, thenSeconds: 0.5);
        Assert.Equal(rounds - 1, hud.Rounds);
        // Tries the remaining keys: the reload has to fill the magazine to 30 again, and the right
        // button has to aim.
        Tap(EKey.R, thenSeconds: 4);
        Hold(EKey.MouseRight);
        Assert.Equal((30, true), (hud.Rounds, hud.Actor.IsAim));
    }

    [Fact]
    public void A_player_who_is_killed_while_he_fires_and_walks_does_neither_any_more()
    {
        // He has no mate here, so the damage below kills him outright.
        var battle = TestBattle.Survival();
        battle.AddPlayer("first");
        battle.AddPlayer("second");
        var hud = new HudRig(battle.Begin()).Armed();
        foreach (var key in new[] { EKey.W, EKey.MouseRight, EKey.MouseLeft }) Hold(key);
        hud.Hurt(1000);
        // The trace starts only after the death has taken effect, otherwise the last moves and
        // shots of the living would be in it. The keys stay down throughout.
        GameWorld.Run(seconds: 0.3);
        var actions = new EventTrace().Of(Events.HUD_CONTROL_JOYSTICK_MOVE).Of(Events.HUD_REFRESH_WEAPON_INFO).Of(Events.AimBtnClick);
        GameWorld.Run(seconds: 1);
        Assert.Empty(actions.Take());
        Assert.True(hud.Actor.Died && !hud.Actor.IsAim);
    }

    [Fact]
    public void Who_has_just_died_can_write()
    {
        var battle = TestBattle.Survival();
        battle.AddPlayer("first");
        battle.AddPlayer("second");
        var hud = new HudRig(battle.Begin());
        hud.Hurt(1000);
        GameWorld.Run(seconds: 0.3);
        // The first Enter opens the line for writing and the second sends it.
        Tap(EKey.Enter);
        Input.FeedText("behind you");
        Tap(EKey.Enter);
        TestBattle.RunUntil(() => hud.ShownChildren("TalkShowView/ShowBox").Count > 0, "his words");
        Assert.True(hud.Actor.Died);
        // Only the end is compared, as the shown line may have something in front of the words.
        Assert.EndsWith("behind you", Assert.Single(hud.ShownChildren("TalkShowView/ShowBox")).Node<Text>("Text").Value);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void After_a_reload_the_buttons_that_are_still_held_fire_and_aim_again(bool areHeld)
    {
        var hud = new HudRig().Armed();
        Hold(EKey.MouseRight);
        Hold(EKey.MouseLeft);
        // The held trigger empties the magazine, and the reload then has to begin without a key.
        TestBattle.RunUntil(() => hud.Shows("ActionGroup/ReloadBtn/Mask"), "the reload");
        Assert.Matches(@"^\d\.\d\ds$", hud.Text("ActionGroup/ReloadBtn/Mask/Text"));
        // Either keeps both buttons down or lets them go in the middle of the reload.
        Hold(EKey.MouseRight, areHeld);
        Hold(EKey.MouseLeft, areHeld);
        TestBattle.RunUntil(() => hud.Rounds > 0, "the new magazine");
        GameWorld.Run(seconds: 1);
        // Held buttons resume by themselves, so rounds go missing and he aims. Released ones leave
        // a full magazine and no aim.
        Assert.Equal((areHeld, areHeld), (hud.Rounds < 30, hud.Actor.IsAim));
    }

    [Fact]
    public void A_shot_before_the_reload_bar_is_full_leaves_a_gun_that_can_be_reloaded()
    {
        var hud = new HudRig().Armed();
        // Fires only the event that shows the reload bar, for half a second, without a reload
        // behind it.
        EventCenter.targetFire(hud.Actor, Events.ON_RELOADING, 0.5f);
        Tap(EKey.MouseLeft);
        GameWorld.Run(seconds: 1);
        // The bar has run out by now and must not have filled the magazine: 29 stay. The key then
        // starts a real reload.
        Assert.Equal(29, hud.Rounds);
        Tap(EKey.R);
        TestBattle.RunUntil(() => hud.Rounds == 30, "the full magazine");
    }

    [Fact]
    public void Nobody_fires_while_he_works_the_bolt_or_reaches_for_another_gun()
    {
        var hud = new HudRig().Armed();
        // Kept before the change of guns, because the HUD will count the other gun's rounds
        // afterwards.
        var rifle = hud.Actor.m_WeaponsManger!.GetActiveWeapon()!;
        hud.Battle.Give(hud.Player, Shooter.BoltRifle);
        GameWorld.Run(seconds: 0.5);
        // Stops 0.05 seconds into the change, while neither gun is ready to fire.
        Tap(EKey.D2, thenSeconds: 0.05);
        Assert.True(hud.Actor.ChangeWeapon);
        Tap(EKey.MouseLeft, thenSeconds: 4);
        Assert.Equal(30, rifle.CurAmmo);

        var rounds = hud.Rounds;
        // This shot starts the work on the bolt. The next click falls into it and must not cost a
        // second round.
        Tap(EKey.MouseLeft, thenSeconds: 0);
        TestBattle.RunUntil(() => hud.Actor.AgentState == AgentActionFactory.AgentState.ManualReload, "the bolt");
        Tap(EKey.MouseLeft);
        Assert.Equal((AgentActionFactory.AgentState.ManualReload, rounds - 1), (hud.Actor.AgentState, hud.Rounds));
    }

    [Fact]
    public void Whoever_runs_sideways_faces_his_way_and_looks_ahead_again_when_he_stops()
    {
        var hud = new HudRig();
        EKey[] run = [EKey.LeftShift, EKey.W, EKey.D];
        // Forward and right together turn the body by 45 degrees. Letting all three keys go brings
        // it back to 0.
        foreach (var (isDown, degrees) in ((bool, float)[])[(true, 45), (false, 0)])
        {
            // Feeds the keys without a frame between them, so that he sees them go down or up
            // together.
            foreach (var key in run) Input.FeedKey(key, isDown);
            GameWorld.Run(seconds: 1);
            // A local angle, so it measures the body against the direction in which the actor
            // looks.
            Assert.Equal(degrees, hud.Actor.AvatarRoot!.LocalEuler.Y, tolerance: 1f);
        }
    }

    [Fact]
    public void Whoever_changes_his_gun_while_he_holds_the_aim_aims_as_soon_as_he_has_the_other()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Items.Goods.Heron);
        GameWorld.Run(seconds: 0.5);
        Hold(EKey.MouseRight);
        GameWorld.Run(seconds: 0.5);
        Tap(EKey.D2);
        // Waits for both: the change has ended and the Heron is the active gun. During the change
        // either could hold alone.
        TestBattle.RunUntil(() => hud.Actor is { ChangeWeapon: false, m_WeaponsManger: var weapons } && weapons!.GetActiveWeapon()?.ConfigId == Items.Goods.Heron, "the other gun");
        // The right button has been down since before the change, so he must aim again without a
        // new press.
        GameWorld.Run(seconds: 0.1);
        Assert.True(hud.Actor.IsAim);
    }

    [Fact]
    public void Keys_change_pose_fire_mode_and_what_is_in_hand()
    {
        var hud = new HudRig().Armed();
        var weapons = hud.Actor.m_WeaponsManger!;
        // The poses build on one another, from standing to squatting, lying and standing again.
        // Getting up must make neither of the two sounds.
        foreach (var (key, pose, sound) in new[] { (EKey.C, eActorState.Squat, "crouch"), (EKey.Z, eActorState.Prone, "lie_down"), (EKey.Space, eActorState.Stand, null) })
        {
            // Feeds press and release directly, so that the listening that follows does not miss
            // the start of a sound.
            Input.FeedKey(key, true);
            Input.FeedKey(key, false);
            var heard = Ears.Starts(seconds: 1.5).Select(static start => start.Clip).Where(static clip => clip is "crouch" or "lie_down");
            // SingleOrDefault throws when a sound starts twice, so a doubled one fails as well.
            Assert.Equal((pose, sound, pose != eActorState.Squat), (hud.Actor.PoseState, heard.SingleOrDefault(), hud.Shows("ActionGroup/SquatBtn/Prone")));
        }

        // Changes the fire mode. A whole second on the trigger must then cost one round only.
        Tap(EKey.B);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds: 1);
        Hold(EKey.MouseLeft, false);
        Assert.Equal(29, hud.Rounds);

        // Puts the gun away. The scroll wheel then has to bring the same gun back into the empty
        // hand.
        Tap(EKey.X, thenSeconds: 1.5);
        Assert.Null(weapons.GetActiveWeapon());
        Input.FeedScroll(-1);
        GameWorld.Run(seconds: 1.5);
        Assert.Equal(Skylark, weapons.GetActiveWeapon()?.ConfigId);
    }

    [Fact]
    public void The_key_for_throwables_brings_the_next_kind_into_the_hand_and_never_puts_one_away()
    {
        const int Cluster = 10401002;
        var hud = new HudRig();
        foreach (var kind in new[] { Frag, Cluster }) hud.Battle.Give(hud.Player, kind, 1);
        GameWorld.Run(seconds: 0.5);
        // ToList makes the four presses happen once, here. Without it each later reading of the
        // sequence would press the key again.
        var held = Enumerable.Range(0, 4).Select(_ => Next()).ToList();
        // Which kind comes first is left open, hence the sorting. After that the order has to
        // repeat, for example cluster, frag, cluster, frag.
        Assert.Equal(["cluster", "frag"], held.Take(2).Order());
        Assert.Equal(held.Take(2), held.Skip(2));

        // Throws the only grenade of the kind taken last, held[1]. Just held[0] is left, and
        // pressing the key again must keep it in the hand.
        Hold(EKey.MouseLeft);
        Hold(EKey.MouseLeft, isDown: false);
        GameWorld.Run(seconds: 2);
        // The other one came into his hand by itself.
        Assert.Equal([held[0], held[0]], Enumerable.Range(0, 2).Select(_ => Next()));

        // Names the kind by its icon, but only if a throwable is really in the hand. A press that
        // put it away would therefore break the expected sequence.
        string Next()
        {
            Tap(EKey.G, thenSeconds: 1.5);
            return hud.Panel<CtrlUI_QuickItemBox>().IsThrowableInHand ? hud["RecGrenade/GrenadeBox/UseBtn/UseIcon"].Get<Image>()!.Sprite!.Name : "";
        }
    }

    [Fact]
    public void The_right_button_cancels_a_primed_grenade_and_the_release_throws_one()
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Frag, 2);
        // The cancelled throw comes first and must leave both grenades. The second round then
        // throws one, which leaves "1".
        foreach (var cancels in new[] { true, false })
        {
            // Pressed only when needed, as the grenade may still be in his hand after the
            // cancelled throw.
            if (!hud.Panel<CtrlUI_QuickItemBox>().IsThrowableInHand) Tap(EKey.G, thenSeconds: 1.5);
            Hold(EKey.MouseLeft);
            GameWorld.Run(seconds: 1);
            Assert.True(hud.Shows("CancelBtn") && hud.Shows("TimeBox"));
            // The right button goes down while the left is still held, so the release after it
            // must no longer throw.
            if (cancels) Tap(EKey.MouseRight);
            Hold(EKey.MouseLeft, false);
            GameWorld.Run(seconds: 1.5);
            Assert.False(hud.Shows("CancelBtn") || hud.Shows("TimeBox"));
            Assert.Equal(cancels ? "2" : "1", hud.Text("RecGrenade/GrenadeBox/UseBtn/UseIcon/UseText"));
        }
    }

    [Fact]
    public void Escape_closes_the_newest_thing_first_and_Enter_confirms()
    {
        var hud = new HudRig();
        // This key only frees the pointer. The next Escape takes it back and must not open the
        // settings as well.
        Tap(EKey.Grave);
        Assert.False(Input.IsMouseCaptured);
        Tap(EKey.Escape);
        Assert.True(Input.IsMouseCaptured && FindView("BattleSettingView") == null);

        Tap(EKey.Escape);
        var ways = FindView("BattleSettingView")!.Find("ways")!;
        ways.Find("report")!.Get<Button>()!.Click();
        Assert.Equal(FindView("BugReportView")!.Find("box/words")!.Get<InputField>(), InputField.Focused);
        // The first Escape only leaves the text field. A second one is needed to close the report.
        Tap(EKey.Escape);
        Assert.True(InputField.Focused == null && FindView("BugReportView") != null);
        Tap(EKey.Escape);
        Assert.Null(FindView("BugReportView"));

        // Leaving asks for confirmation. Escape closes just the question and keeps the settings
        // open, whose buttons are then used again.
        ways.Find("leave")!.Get<Button>()!.Click();
        Tap(EKey.Escape);
        Assert.True(FindView("MessageView") == null && FindView("BattleSettingView") != null && hud.Player.IsAlive());
        ways.Find("leave")!.Get<Button>()!.Click();
        Tap(EKey.Enter);
        TestBattle.RunUntil(() => FindView("LobbyView") != null, "the lobby");
        Assert.False(Input.IsMouseCaptured);
    }

    [Theory, InlineData(false, "Map Accept JumpTogether Skill BuffSkill"), InlineData(true, "Scoreboard")]
    public void The_list_of_keys_leaves_out_what_does_nothing_in_this_battle(bool isTeamBattle, string keys)
    {
        _ = new HudRig(isTeamBattle ? TestBattle.Against() : TestBattle.Survival());
        Tap(EKey.Escape);
        // The rows lie two levels down, in columns, and are gathered column by column.
        var rows = FindView("BattleSettingView")!.GetInChildren<KeysOfMode>()!.Transform.Children.SelectMany(static column => column.Children);
        string[] differing = ["Map", "Accept", "JumpTogether", "Skill", "BuffSkill", "Scoreboard"];
        // Only the six that differ between the modes are compared. They are joined in the order
        // shown, so a change of that order fails too.
        Assert.Equal(keys, string.Join(' ', rows.Where(row => row.SceneObject.ActiveInScene && differing.Contains(row.Name)).Select(static row => row.Name)));
    }

    [Fact]
    public void Touch_controls_are_there_when_they_are_switched_on_and_work_under_the_mouse_and_under_two_fingers()
    {
        var hud = new HudRig().Armed();
        // The positions are worked out while the touch controls are still off, and are used
        // unchanged after they are switched on.
        var (fire, stick) = (hud.PixelOf("ActionGroup/FireBtn"), hud.PixelOf("DragArea/MoveArea/BackGround"));
        Assert.Null(Pointers.Hit(fire));

        // Holding Alt frees the pointer for buttons such as the one for motions, but must not
        // bring the fire button within reach.
        Hold(EKey.LeftAlt);
        Assert.Null(Pointers.Hit(fire));
        Assert.NotNull(Pointers.Hit(hud.PixelOf("MotionShowBtn")));
        Hold(EKey.LeftAlt, isDown: false);

        SwitchTouchControlsOn();
        Touch(Pointer.Mouse, fire);
        Touch(Pointer.Mouse, fire, isDown: false);
        Assert.Equal(29, hud.Rounds);

        // One finger pushes the stick 40 pixels up while the other holds the fire button. He has
        // to walk and fire at once, which shows that neither finger takes over the other.
        Touch(0, stick);
        Touch(0, stick + new Vector2(0, 40));
        Touch(1, fire);
        Assert.True(hud.MetresIn(0.5) > 0.5f);
        Assert.True(hud.Rounds < 26);

        // The pointer is free anyway, so Escape need not take it back first.
        Tap(EKey.Grave);
        Tap(EKey.Escape);
        Assert.NotNull(FindView("BattleSettingView"));
    }
}
