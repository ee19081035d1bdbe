using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Battle.Tests.Items;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Ui;
using static Tavrin.Battle.Tests.HudRig;

namespace Tavrin.Battle.Tests;

public sealed class ControlTests
{
    [Fact]
    public void A_control_takes_the_players_place_else_the_default_one_and_follows_the_window()
    {
        var layouts = CustomSettingData.Instance;
        var hud = new HudRig();
        var unmoved = hud.PixelOf("RescueBtn");
        layouts.dicCurCustomSetInfo[eCustomSelectType.Jump] = new() { id = (int)eCustomSelectType.Jump, pos = new(1000, 300), scale = 1.5, alpha = 0.4 };
        layouts.dicCurCustomSetInfo[eCustomSelectType.Joystick] = new() { id = (int)eCustomSelectType.Joystick, pos = new(900, 200), scale = 1, alpha = 1 };
        layouts.dicDefaultCustomSetInfo[eCustomSelectType.Bag].pos = new(200, 500);
        layouts.SaveSetData(CustomSettingData.CurCustomSetting, 1);
        EventCenter.fire(Events.Custom_Setting);
        AssertAt(new(1000, 300), "ActionGroup/JumpBtn");
        AssertAt(new(200, 500), "BagBtn");
        AssertAt(new(900, 200), "DragArea/MoveArea/BackGround");
        // His thumbs have changed sides.
        AssertAt(new(960, 360), "DragArea/MoveArea");
        AssertAt(new(320, 360), "DragArea/RotateArea");
        AssertAt(unmoved, "RescueBtn");
        Assert.Equal((new Vector3(1.5f, 1.5f, 0), 0.4f), (hud["ActionGroup/JumpBtn"].Transform.LocalScale, hud["ActionGroup/JumpBtn"].Get<CanvasGroup>()!.Alpha));

        Screen.Resize(1920, 1080);
        GameWorld.RunFrames(3);
        AssertAt(new(1500, 450), "ActionGroup/JumpBtn");

        hud.Battle.Leave();
        Screen.Resize(640, 360);
        hud = new HudRig();
        AssertAt(new(500, 150), "ActionGroup/JumpBtn");

        void AssertAt(Vector2 pixel, string path) => Assert.Equal(0, Vector2.Distance(pixel, hud.PixelOf(path)), 0.1);
    }

    [Fact]
    public void The_hud_leaves_no_listener_behind()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Leave();
        var left = EventCenter.theRouter.Values.SelectMany(static listeners => listeners).Select(static listener => listener.Method.DeclaringType!.FullName!);
        Assert.DoesNotContain(left, static owner => owner.StartsWith("Tavrin.Ui.", StringComparison.Ordinal) && !owner.Contains(nameof(KeyHint)));
    }

    [Fact]
    public void The_stick_to_look_around_shows_while_a_finger_drags_it()
    {
        var hud = new HudRig();
        SwitchTouchControlsOn();
        var (pad, at) = (hud["FreeSeeBtn/Pad"].Get<Image>()!, hud.PixelOf("FreeSeeBtn"));
        Touch(0, at);
        Touch(0, at + new Vector2(60, 0));
        Assert.True(pad.Enabled);
        Touch(0, at, isDown: false);
        Assert.False(pad.Enabled);
    }

    [Theory, InlineData("with a bat in his hand"), InlineData("after he was killed while he aimed"), InlineData("after his body fell into the sea")]
    public void Who_is_reborn_has_his_body_and_the_controls_of_what_he_holds(string how)
    {
        var ground = new Playground(TestBattle.Against(mates: 0, enemies: 1).Begin(), framesASecond: 120);
        var (hud, hasBat) = (new HudRig(ground.Battle), how.Contains("bat"));
        if (hasBat)
        {
            hud.Battle.Give(hud.Player, Goods.Bat);
            Tap(EKey.G, thenSeconds: 2);
        }
        if (how.Contains("aimed")) ground.Aim();
        Arena.Fell(hud.Player, TestBattle.Team(TestBattle.Enemies)[0]);
        var water = how.Contains("sea") ? Playground.Flood(3) : null;
        GameWorld.Run(seconds: 1);
        Hold(EKey.MouseRight, isDown: false);
        TestBattle.RunUntil(() => hud.Player.StateComp is { CurStateType: EStateType.Alive, CurSubStateType: ESubStateType.Normal }, "the rebirth");
        water?.Destroy();

        Assert.Equal(hasBat, hud.Actor.m_WeaponsManger!.GetActiveWeapon()?.ConfigId == Goods.Bat);
        Assert.Equal((true, hasBat ? CrossHairType.Melee : CrossHairType.Gun, !hasBat), (hud.Actor.clientAvatarRenderable, hud["MidArea/Crosshair"].Get<CrossHairUI>()!.CurType, hud.Shows("ActionGroup/ReloadBtn")));
    }

    [Theory]
    [InlineData(30, 10, 1, 0.333f, false)]
    [InlineData(0, 0, 0, 0, false)]
    [InlineData(-200, -100, -1, -0.5f, false)]
    [InlineData(100, 100, 0.833f, 0.833f, true)]
    public void The_stick_gives_a_direction_and_runs_when_pushed_far_forward(float x, float y, float outX, float outY, bool runs)
    {
        var (hud, from) = TouchStick();
        (Vector2 Output, bool IsRun) last = default;
        EventCenter.register(Events.HUD_CONTROL_JOYSTICK_MOVE, (output, isRun) => last = (output, isRun));
        Touch(0, from + new Vector2(20, 0));
        Touch(0, from + new Vector2(x, y));
        Assert.Equal(0, Vector2.Distance(new(outX, outY), last.Output), 0.001);
        var knob = Vector2.Round(hud.PixelOf("DragArea/MoveArea/BackGround/Handle") - from);
        Assert.Equal((MathF.Sign(x), MathF.Sign(y)), (MathF.Sign(knob.X), MathF.Sign(knob.Y)));
        Assert.Equal(runs, last.IsRun);
        Assert.True(float.IsFinite(hud.Player.Transform.Position.Length()));
    }

    [Fact]
    public void A_finger_in_the_square_locks_the_run_on_a_window_of_any_width()
    {
        var (hud, from) = TouchStick(width: 960);
        var stick = hud.Panel<CtrlUI_PlayerControl>().m_MoveJoystick;
        Assert.Equal((90, 182.5f), (MathF.Round(stick.deltaRadius, 2), MathF.Round(stick.verticalDelta.Y, 2)));
        // A fast finger is in the square at once.
        foreach (var (height, isShown, locks) in new[] { (180, true, true), (20, false, false), (100, true, false), (20, false, false), (100, true, false), (180, true, true) })
        {
            Touch(0, from + new Vector2(0, height));
            Assert.Equal((isShown, locks, locks), (hud.Shows("DragArea/Sprint"), hud["DragArea/Sprint/Select"].Get<Image>()!.Enabled, stick.IsSprint));
            if (isShown) Assert.Equal(0, Vector2.Distance(from + stick.verticalDelta, hud.PixelOf("DragArea/Sprint")), 0.1);
        }
        Touch(0, from + new Vector2(0, 180), isDown: false);

        var reports = 0;
        EventCenter.register(Events.MSG_ACTION_SPRINT_INTERVAL_CMD_SERVER, () => reports++);
        Assert.True(hud.MetresIn(0.5) > 2);
        GameWorld.Run(seconds: 7);
        Assert.Equal(2, reports);

        stick.SetSprint(false);
        stick.SetSprint(true);
        GameWorld.Run(seconds: 4);
        // The end of the long run.
        Assert.Equal(3, reports);

        // On board nobody runs, whatever he holds.
        stick.SetSprint(false);
        foreach (var key in new[] { EKey.LeftShift, EKey.W }) Hold(key);
        foreach (var (canRun, expected) in new[] { (false, 3), (true, 5) })
        {
            EventCenter.fire(Events.HUD_SWITCH_JOYSTICK_SPRINT, canRun);
            GameWorld.Run(seconds: 7.1);
            Assert.Equal(expected, reports);
        }
    }

    [Fact]
    public void The_crosshair_follows_the_weapon_the_aim_and_the_spread()
    {
        var hud = new HudRig();
        Assert.Equal(["Dot"], Marks());
        hud.Armed();
        Assert.Equal(["Dot", "Up", "Down", "Left", "Right"], Marks());
        foreach (var (rate, units) in new[] { (0f, 18), (15f, 288), (16f, 300) })
        {
            EventCenter.targetFire(hud.Actor, Events.ON_ACCURATE_CHANGED, rate);
            Assert.Equal(-units, hud["MidArea/Crosshair/Left"].Rect!.AnchoredPosition.X);
        }
        EventCenter.fire(Events.MSG_BARRIER_STATE, true);
        Assert.Equal(["Forbid"], Marks());
        Hold(EKey.MouseRight);
        Assert.Empty(Marks());

        IEnumerable<string> Marks() => hud.ShownChildren("MidArea/Crosshair").Select(static mark => mark.Name);
    }

    [Fact]
    public void A_circle_narrows_round_the_crosshair_while_a_bow_is_drawn()
    {
        const string Circle = "MidArea/Crosshair/BowCircle";
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, Const.BowId);
        GameWorld.Run(seconds: 1.5);
        // It comes with one arrow.
        foreach (var hasArrow in new[] { true, false })
        {
            Hold(EKey.MouseLeft);
            GameWorld.Run(seconds: 0.4);
            Assert.Equal(hasArrow, hud.Shows(Circle));
            var before = hud[Circle].Transform.LocalScale.X;
            GameWorld.Run(seconds: 0.4);
            Assert.Equal(hasArrow, hud[Circle].Transform.LocalScale.X < before - 0.1f);
            Hold(EKey.MouseLeft, isDown: false);
            GameWorld.Run(seconds: 2);
            Assert.False(hud.Shows(Circle));
        }
    }

    [Fact]
    public void The_sign_of_a_gun_right_before_a_wall_can_be_switched_off_and_on()
    {
        var hud = new HudRig().Armed();
        var wall = new SceneObject("wall").Add<BoxCollider>();
        wall.Size = new(4, 6, 0.2f);
        wall.Transform.SetPositionAndRotation(hud.Player.Transform.Position + hud.Player.Transform.Forward * 0.7f, hud.Player.Transform.Rotation);
        GameWorld.Run(seconds: 0.5);
        foreach (var (isOn, isAiming) in new[] { (true, false), (false, false), (true, true), (false, true), (true, false) })
        {
            Hold(EKey.MouseRight, isAiming);
            LuaManager.instance!.lua!.Run($"BattleAllSetting.SaveSetting({{ [102] = {{ value = {(isOn ? "true" : "false")} }} }})");
            GameWorld.Run(seconds: 0.3);
            Assert.Equal((isOn, !isOn && !isAiming), (hud.Shows("MidArea/Crosshair/Forbid"), hud.Shows("MidArea/Crosshair/Left")));
            Tap(EKey.MouseLeft, thenSeconds: 0.3);
            Assert.Equal(30, hud.Rounds);
        }
        hud.Battle.Give(hud.Player, Goods.Raven);
        foreach (var key in new[] { EKey.D3, EKey.D1 })
        {
            Tap(key, thenSeconds: 1.5);
            Assert.True(hud.Shows("MidArea/Crosshair/Forbid"));
        }
        wall.SceneObject.Destroy();
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Shows("MidArea/Crosshair/Left"));
    }

    [Theory]
    [InlineData(Const.EnergySwordId, 0.05, "swing")]
    [InlineData(Const.EnergySwordId, 1.5, "charge burst")]
    [InlineData(Const.BowId, 0.05, "charge burst")]
    [InlineData(Skylark, 1.5, "fire")]
    public void What_the_fire_button_does_depends_on_the_weapon_and_on_how_long_it_is_held(int weapon, double seconds, string expected)
    {
        var hud = new HudRig();
        hud.Battle.Give(hud.Player, weapon);
        GameWorld.Run(seconds: 1.5);
        if (hud.Actor.m_WeaponsManger!.GetActiveWeapon() == null) Tap(EKey.G, thenSeconds: 1.5);
        List<string> heard = [];
        EventCenter.targetRegister(hud.Actor, Events.ACTION_START_FIRE, () => heard.Add("fire"));
        EventCenter.targetRegister(hud.Actor, Events.ACTION_CHARGE, begins => { if (begins) heard.Add("charge"); });
        EventCenter.register(Events.MSG_ACTION_NORMAL_ATTACK, _ => heard.Add("swing"));
        EventCenter.register(Events.MSG_ACTION_BURST_ATTACK, _ => heard.Add("burst"));
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds);
        Hold(EKey.MouseLeft, false);
        Assert.Equal(expected, string.Join(' ', heard.Distinct()));

        // The button is switched off while it is held, as by his death.
        GameWorld.Run(seconds: 3);
        Hold(EKey.MouseLeft);
        GameWorld.Run(seconds);
        heard.Clear();
        EventCenter.fire(Events.HUD_CANCLE_FIRE, false);
        Hold(EKey.MouseLeft, false);
        Assert.Empty(heard);
    }

    [Fact]
    public void A_press_of_fire_cancels_a_running_action_and_fires_the_gun_that_comes_back()
    {
        var hud = new HudRig().Armed();
        hud.Battle.Give(hud.Player, Bandage, 2);
        hud.Hurt(60);
        Tap(EKey.H, thenSeconds: 1);
        Assert.True(hud.Shows("TimeBox"));
        Tap(EKey.MouseLeft, thenSeconds: 2);
        Assert.False(hud.Shows("TimeBox"));
        Assert.Equal(("2", 29), (hud.Text("RecConsume/ConsumeBox/UseBtn/UseIcon/UseText"), hud.Rounds));
    }

    [Fact]
    public void Who_is_down_reads_what_he_can_do_until_somebody_helps_him()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var hud = new HudRig(battle);
        var mate = battle.AddPlayer("mate", TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        // By then he has come to his place.
        battle.Begin().Run(seconds: 0.5);
        battle.Place(mate, hud.Player.Transform.Position + Vector3.UnitX);
        battle.Give(hud.Player, Bandage, 2);
        hud.Hurt(60);
        Tap(EKey.H, thenSeconds: 1);
        var healAhead = hud["recBar/recHp/recImgPreHp"].Get<Image>()!;
        Assert.Equal((true, true), (hud.Shows("TimeBox"), healAhead.Enabled));
        Tap(EKey.Equal);
        Arena.Fell(hud.Player, by: enemy);
        battle.Run(seconds: 0.5);
        Assert.Equal((true, false, false), (hud.Shows("DownedBox"), hud.Shows("TimeBox"), healAhead.Enabled));
        Assert.InRange(hud.MetresIn(0.5), 0, 0.01f);
        Arena.Send(mate, "Cmd_Rescue", hud.Player.NetId);
        battle.Run(seconds: 0.5);
        Assert.Equal((false, true), (hud.Shows("DownedBox"), hud.Shows("TimeBox")));
    }

    [Fact]
    public void In_Training_he_reads_that_he_gets_up_by_himself()
    {
        var hud = new HudRig();
        hud.Hurt(100);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((true, "You are up again in a moment"), (hud.Shows("DownedBox"), hud.Text("DownedBox/TimeLeft")));
        GameWorld.Run(seconds: 3);
        Assert.Equal((EStateType.Alive, false), (hud.Player.StateComp.CurStateType, hud.Shows("DownedBox")));
    }

    [Fact]
    public void F_takes_the_first_prompt_that_is_shown_and_a_used_prompt_goes()
    {
        var hud = new HudRig();
        List<string> fired = [];
        foreach (var name in new[] { Events.JUMP_PARADROP, Events.GO_UP_CABLEWAY, Events.MSG_RESCUE_EXCUTE }) EventCenter.register(name, () => fired.Add(name.Text));
        EventCenter.fire(Events.TRIGER_ENTER_CABLEWAY);
        EventCenter.fire(Events.SWITCH_JUMP_PARACHUTING_CTRL, true);
        for (var i = 0; i < 3; i++) Tap(EKey.F);
        hud.Player.TellPlayer(Events.MSG_RESCUE_SHOW, true);
        Tap(EKey.F);
        Assert.Equal(["JUMP_PARADROP", "GO_UP_CABLEWAY", "MSG_RESCUE_EXCUTE"], fired);
        // The range has no cable to ride.
        Assert.Contains(GameWorld.TakeErrors(), static error => error.Contains("轨道数据加载失败"));

        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
        Assert.False(hud.Shows("RescueBtn") || hud.Shows("ActionGroup") || hud.Shows("BagBtn"));
    }

    [Fact]
    public void A_finger_that_only_touches_the_stick_while_he_runs_by_keys_leaves_it_there()
    {
        var hud = new HudRig();
        SwitchTouchControlsOn();
        foreach (var key in new[] { EKey.W, EKey.LeftShift }) Hold(key);
        GameWorld.Run(seconds: 0.5);
        var stick = Vector2.Round(hud.PixelOf("DragArea/MoveArea/BackGround"));
        Touch(0, stick);
        Touch(0, stick, isDown: false);
        foreach (var key in new[] { EKey.W, EKey.LeftShift }) Hold(key, isDown: false);
        GameWorld.Run(seconds: 0.2);
        Assert.True(hud["DragArea/MoveArea/BackGround"].Get<Image>()!.Enabled);
        Assert.Equal(0, hud.MetresIn(0.5), 0.05);
    }

    static (HudRig Hud, Vector2 From) TouchStick(int width = 1280)
    {
        var hud = new HudRig();
        Screen.Resize(width, 720);
        SwitchTouchControlsOn();
        var from = Vector2.Round(hud.PixelOf("DragArea/MoveArea/BackGround"));
        Touch(0, from);
        return (hud, from);
    }

    /// <summary>A mouse is not helped to its target, so the crosshair promises it nothing.</summary>
    [Theory]
    [InlineData(0, "", true), InlineData(0.9f, "", false), InlineData(-0.9f, "", false)]
    [InlineData(0, "wall", false), InlineData(0, "smoke", false), InlineData(0, "worn bush", false)]
    public void The_crosshair_is_red_only_when_the_shot_would_hit_whom_he_sees(float metresBeside, string cover, bool isRed)
    {
        var battle = TestBattle.Survival(teamSize: 2);
        var enemy = battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        var me = hud.Player.Transform;
        battle.Place(enemy, me.Position + me.Forward * 15);
        hud.Armed();
        if (cover == "wall") new SceneObject(cover).Add<BoxCollider>().Transform.Position = me.Position + me.Forward * 12 + Vector3.UnitY;
        else if (cover == "smoke") SmokeCloud.Rise(enemy.Transform.Position);
        else if (cover != "") battle.Give(enemy, Goods.Bush);

        var camera = hud.Actor.playerController!.m_FpCamera!.Transform;
        for (var i = 0; i < 10; i++)
        {
            var way = camera.InverseTransformDirection(enemy.Transform.Position + Vector3.UnitY * 1.1f + camera.Right * metresBeside - camera.Position);
            EventCenter.fire(Events.AUTO_AIM, MathF.Atan2(way.X, way.Z) * Maths.ToDegrees, -MathF.Atan2(way.Y, way.Z) * Maths.ToDegrees);
            GameWorld.RunFrames(5);
        }
        Assert.Equal(isRed, hud["MidArea/Crosshair/Left"].Get<Image>()!.Color == UiLook.Foe);
    }
}
