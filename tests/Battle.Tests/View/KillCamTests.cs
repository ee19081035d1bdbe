/*
 * Plays out what a player sees between his death and what follows it: the flight to his killer or
 * the circle round his body, the panel, the skip, and then spectating, the result or the lobby.
 * The constructor begins a survival battle, notes where the player stands and keeps his camera
 * node, which the tests go on reading after his death. Deaths come from `BlowUp` when there is a
 * killer and from damage with attacker 0 when there is none. The times that the tests run are
 * chosen against a kill-cam that ends by itself after roughly five seconds, so changing its length
 * shifts many of them.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Render;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Battle.Tests.View;

public sealed class KillCamTests
{
    readonly TestBattle battle = TestBattle.Survival();
    readonly CharacterNetCore killer, other;
    readonly Transform camera;
    readonly Vector3 body;

    public KillCamTests()
    {
        killer = battle.AddPlayer("killer");
        other = battle.AddPlayer("other");
        battle.Begin().Run(seconds: 1);
        // Noted after a second of running and before the death, so distances are measured from
        // where he stood. The killer goes 20 m along X, which puts the camera that looks towards
        // him on the negative side of the body.
        body = battle.Player.Transform.Position;
        battle.Place(killer, body + Vector3.UnitX * 20);
        camera = battle.Player.Actor.playerController!.m_CamNode!;
    }

    static PlayerGazeManager Gaze => BattleHelper.GetNetManager<PlayerGazeManager>()!;

    [Fact]
    public void Whoever_dies_is_no_longer_asked_whether_he_fights_on()
    {
        HomeRig.Script("ViewHelper.showView(ViewType.EarlyResultView)");
        battle.Run(seconds: 0.5);
        var hud = new HudRig(battle);
        HudRig.Tap(EKey.M);
        Assert.True(hud.Shows("BattleMap/bigMap"));
        BlowUp(battle.Player, by: killer);
        battle.Run(seconds: 0.5);
        // One comparison covers both views, so the kill-cam must have taken the place of the
        // question and not merely joined it.
        Assert.Equal((true, false), (HudRig.FindView("GazeKillerView") != null, HudRig.FindView("EarlyResultView") != null));
        Assert.False(hud.Shows("BattleMap/bigMap"));
    }

    [Theory, InlineData(EKey.Tab, EKey.Tab), InlineData(EKey.Enter, EKey.Escape)]
    public void The_question_whether_he_fights_on_waits_until_he_has_closed_his_bag_or_the_chat(EKey opens, EKey closes)
    {
        HomeRig.Script("ViewHelper.showView(ViewType.EarlyResultView)");
        battle.Run(seconds: 1);
        HudRig.Tap(opens);
        battle.Run(seconds: 10);
        // The view exists but is scaled to nothing. It has outlived ten hidden seconds, yet ten
        // visible ones end it below, so waiting behind the bag or the chat does not use up its
        // time.
        Assert.Equal(0, HudRig.FindView("EarlyResultView")!.Transform.LocalScale.X);
        HudRig.Tap(closes);
        Assert.Equal(1, HudRig.FindView("EarlyResultView")!.Transform.LocalScale.X);
        battle.Run(seconds: 10);
        Assert.Null(HudRig.FindView("EarlyResultView"));
    }

    [Fact]
    public void The_camera_flies_to_the_glowing_killer_whom_the_panel_names_and_then_he_is_watched()
    {
        BlowUp(battle.Player, by: killer);
        battle.Run(seconds: 1);
        // The camera starts behind the body as seen from the killer, who stands at +20, so its X
        // lies about 4 m on the negative side.
        Assert.InRange(camera.Position.X - body.X, -4.1f, -3.5f);
        // At first he sees where he lies.
        Assert.InRange(Maths.Angle(camera.Forward, body - camera.Position), 0, 20);

        battle.Run(seconds: 3);
        // Characters are positioned at their feet, so 1.8 m is added to reach the head. The value
        // is taken once, before the killer is moved, which is why the later check adds the same 4
        // m along Z to it.
        var head = killer.Transform.Position + Vector3.UnitY * 1.8f;
        Assert.Equal(4.5, Vector3.Distance(camera.Position, head), 0.05);
        Assert.True(Maths.Angle(camera.Forward, head - camera.Position) < 1);
        Assert.True(camera.SceneObject.GetInChildren<GlowPP>() is { IsIdle: false });
        var panel = HudRig.FindView("GazeKillerView/killer")!;
        Assert.Equal(("killer", "Frag grenade", "frag"), (panel.Node<Text>("name").Value, panel.Node<Text>("weaponName").Value, panel.Node<Image>("weapon").Sprite!.Name));
        // At four seconds there is no soul yet. He becomes a spectator only when the kill-cam is
        // over, somewhere between 4.7 and 5.5 seconds.
        Assert.Null(CharacterManager.GetLocalCharacterSoul());

        battle.Place(killer, killer.Transform.Position + Vector3.UnitZ * 4);
        battle.Run(seconds: 0.7);
        Assert.True(Maths.Angle(camera.Forward, head + Vector3.UnitZ * 4 - camera.Position) < 2, "The view has lost a killer who ran on.");

        battle.Run(seconds: 0.8);
        Assert.Equal(killer, CharacterManager.GetLocalCharacter());
        // He is alone in his team.
        Assert.False(HudRig.FindView("WatchBattleView/Panel/Steps")!.Active);
        Assert.Null(HudRig.FindView("GazeKillerView"));
        Assert.Equal(0, GlowManager.instance.Count);
    }

    [Fact]
    public void No_frame_on_the_way_to_the_lobby_shows_the_screen_over_nothing()
    {
        // With both others barred from being watched nobody is left to spectate, so the way leads
        // on to the lobby.
        killer.CharData.canBeWatchBattle = other.CharData.canBeWatchBattle = false;
        BlowUp(battle.Player, by: killer);
        TestBattle.RunUntil(static () =>
        {
            // The check sits inside the polled condition, so it is made on the way and not only at
            // the end. The interface camera does not count, for it draws no world behind the
            // views.
            Assert.True(Graphics.KeepsPicture || Camera.Running.Any(static camera => camera.Name != "uicamera"), "black");
            return HudRig.FindView("LobbyView") != null;
        }, "the lobby", seconds: 15);
    }

    [Fact]
    public void What_hides_the_killer_is_left_out_but_not_the_body()
    {
        BlowUp(battle.Player, by: killer);
        battle.Run(seconds: 4);
        var way = killer.Transform.Position + Vector3.UnitY * 1.8f - camera.Position;
        var post = new SceneObject("post");
        // Set up only after the camera has come to rest, halfway to the killer's head, so that it
        // surely stands in the line of sight.
        post.Transform.Position = camera.Position + way / 2;
        post.Add<BoxCollider>().Size = new(0.3f, 8, 0.3f);
        battle.Run(seconds: 0.3);
        var left = camera.SceneObject.GetInChildren<Camera>()!.Cutaway;
        Assert.Equal((1, killer.Transform, battle.Player.Transform), (left.Share, left.Figure, left.Body));
        // The cut has to reach past the post and end before the head. With a way of 4.5 m that is
        // between 2.55 and 4.5 m, as the post reaches only 0.15 m to each side of its middle.
        Assert.InRange(left.Metres, way.Length() / 2 + 0.3f, way.Length());
    }

    [Fact]
    public void A_message_covers_neither_the_killer_nor_the_way_on()
    {
        LuaHelper.CallShowFlowMsg("Picked up Bandage");
        BlowUp(battle.Player, by: killer);
        battle.Run(seconds: 1);
        var message = HeightOf("FlowMsgView");
        // Y grows upwards, so the order from top to bottom is the killer's panel, the message, the
        // skip button. Touching edges are allowed.
        Assert.True(HeightOf("GazeKillerView/killer").Bottom >= message.Top && message.Bottom >= HeightOf("GazeKillerView/btnSkip").Top);

        static (float Bottom, float Top) HeightOf(string view)
        {
            // The three views have different parents, so their corners are brought into one common
            // space before they are compared.
            var rect = HudRig.FindView(view)!.Rect!;
            return (rect.TransformPoint(new(rect.Area.Min, 0)).Y, rect.TransformPoint(new(rect.Area.Max, 0)).Y);
        }
    }

    [Theory]
    [InlineData(BattleDamageType.PoisonDamage, "The poison got you")]
    [InlineData(BattleDamageType.BoomDamage, "The dragon got you")]
    [InlineData(BattleDamageType.SelfDamage, "You were eliminated")]
    public void Without_a_killer_it_circles_the_body_and_nothing_glows_until_Space_skips_it(BattleDamageType cause, string told)
    {
        battle.Player.CharDataOwner.TakeDamage(500, cause, 0, DamagePart.Body);
        battle.Run(seconds: 1.1);
        // Height is dropped so that the angle measures only the turn round the body. The circle
        // runs at 30 degrees a second, hence 60 after two seconds.
        var before = (camera.Position - body) with { Y = 0 };
        battle.Run(seconds: 2);
        Assert.Equal(60, Maths.Angle(before, (camera.Position - body) with { Y = 0 }), 3.0);
        Assert.True(camera.SceneObject.GetInChildren<GlowPP>()!.IsIdle);
        Assert.Equal(told, HudRig.FindView("GazeKillerView/nobody/title")!.Get<Text>()!.Value);

        HudRig.Tap(EKey.Space, thenSeconds: 0.3);
        Assert.NotNull(CharacterManager.GetLocalCharacterSoul());
    }

    [Theory, InlineData(0.9), InlineData(3)]
    public void Whoever_dies_in_the_air_sees_himself_fall(double seconds)
    {
        battle.Place(battle.Player, body + Vector3.UnitY * 30);
        battle.Player.CharDataOwner.TakeDamage(500, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        battle.Run(seconds);
        // The position is read after the run, so the camera has to keep up with the falling
        // figure. Staying near `body`, 30 m below the start, would not do while he falls.
        var way = battle.Player.Transform.Position + Vector3.UnitY * 0.5f - camera.Position;
        Assert.InRange(Maths.Angle(camera.Forward, way), 0, 20);
        Assert.InRange(way.Length(), 0, 6);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_dies_swimming_sees_himself_float(bool hasKiller)
    {
        WaterTriggerHandler.ChangeToSwimmingState(battle.Player.Actor, body.Y);
        battle.Run(seconds: 0.5);
        if (hasKiller) BlowUp(battle.Player, by: killer);
        else battle.Player.CharDataOwner.TakeDamage(500, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        battle.Run(seconds: 0.9);
        // A floating body does not stand above its feet, so the aim is measured to a bone of the
        // chest and not to a height above the position.
        var chest = battle.Player.Actor.CharBone.GetBone(CharacterBonePartType.Spine1)!.Position;
        Assert.InRange(Maths.Angle(camera.Forward, chest - camera.Position), 0, 6);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Whoever_dies_hopping_or_typing_does_not_skip_it_with_that_very_key(bool isTyping)
    {
        if (isTyping) HudRig.Tap(EKey.Enter);
        BlowUp(battle.Player, by: killer);
        battle.Run(seconds: 0.2);
        // Three hops end about 0.8 s after the death and must not skip. Typing goes on for about
        // 1.8 s, far enough to show that it is the focused chat and not only the early moment that
        // holds the skip back.
        for (var i = 0; i < (isTyping ? 8 : 3); i++)
        {
            // A real press of the space bar brings both a character and a key, so both are fed.
            Input.FeedText(" ");
            HudRig.Tap(EKey.Space, thenSeconds: 0.2);
        }
        // Dying must not take the chat out of his hands: the field keeps its focus until he
        // presses Enter himself.
        Assert.Equal(isTyping, InputField.Focused != null);
        if (isTyping) HudRig.Tap(EKey.Enter);
        battle.Run(seconds: 0.5);
        Assert.NotNull(HudRig.FindView("GazeKillerView"));
        HudRig.Tap(EKey.Space, thenSeconds: 0.3);
        Assert.NotNull(CharacterManager.GetLocalCharacterSoul());
    }

    [Fact]
    public void The_circle_leads_through_no_wall()
    {
        battle.Player.CharDataOwner.TakeDamage(500, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        battle.Run(seconds: 1.1);
        var way = Maths.Normalize((camera.Position - body) with { Y = 0 });
        var wall = new SceneObject("wall");
        // Turned to face along `way`, so that its thin side lies across the camera's path. It is
        // 0.2 m thick and centred at 1.5 m, which puts the near face at 1.4 m, the upper bound
        // below.
        wall.Transform.SetPositionAndRotation(body + way * 1.5f, Maths.LookRotation(way));
        wall.Add<BoxCollider>().Size = new(20, 20, 0.2f);
        battle.Run(seconds: 0.3);
        Assert.InRange(Vector3.Dot(camera.Position - body, way), 0.5f, 1.4f);
    }

    /// <summary>From there it would look into it. Nor does it sink to the body, which would fill the picture.</summary>
    [Fact]
    public void With_a_killer_close_by_it_does_not_rest_on_a_wall()
    {
        battle.Place(killer, body + Vector3.UnitX * 2);
        var wall = new SceneObject("wall");
        wall.Transform.Position = body - Vector3.UnitX * 1.5f;
        wall.Add<BoxCollider>().Size = new(1, 20, 20);
        BlowUp(battle.Player, by: killer);
        battle.Run(seconds: 2);
        // The wall is 1 m thick round -1.5, so its face is at -1. The camera has to keep at least
        // 5 cm off it and still stay back from the body.
        Assert.InRange(camera.Position.X - body.X, -0.95f, -0.7f);
        Assert.InRange(camera.Position.Y - body.Y, 1.5f, 3);
    }

    [Fact]
    public void After_his_own_grenade_it_circles_the_body_and_he_watches_the_nearest_human()
    {
        var weapons = battle.Player.Actor.m_WeaponsManger!;
        // The other player goes farther off than the killer at 20 m, so that only one of them can
        // be the nearest.
        battle.Place(other, body + Vector3.UnitX * 40);
        battle.Player.CharDataOwner.currentHealth = 10;
        weapons.SwitchGrenade_Req(battle.Give(battle.Player, Arena.Frag).NetId);
        TestBattle.RunUntil(() => weapons.ActiveGrenade != null, "the grenade in hand");
        // The grenade is made ready and not thrown, so it goes off in his hand. The health of 10
        // set above makes sure that the blast kills.
        weapons.EnterGrenade();
        TestBattle.RunUntil(() => battle.Player.Actor.Died, "the blast in his hand", seconds: 10);
        battle.Run(seconds: 1.1);
        var before = (camera.Position - body) with { Y = 0 };
        battle.Run(seconds: 2);
        Assert.Equal(60, Maths.Angle(before, (camera.Position - body) with { Y = 0 }), 3.0);
        Assert.True(HudRig.FindView("GazeKillerView/nobody")!.Active);

        HudRig.Tap(EKey.Space, thenSeconds: 0.3);
        // Here `killer` has killed nobody. He is watched only because he stands nearer, at 20 m
        // against 40.
        Assert.Equal(killer, CharacterManager.GetLocalCharacter());
        Assert.Equal(0, GlowManager.instance.Count);
    }

    [Fact]
    public void The_last_human_sees_the_bot_that_killed_him_and_skips_to_the_result_which_alone_tells_of_an_invitation()
    {
        var bot = battle.AddBot("bot");
        bot.CharData.curName = "bot";
        bot.StateComp.ChangeCharState(EStateType.Alive);
        battle.Place(bot, body + Vector3.UnitZ * 20);
        // The host's player comes last, so no human is left to watch when he dies and his skip
        // leads straight to the result.
        foreach (var human in (CharacterNetCore[])[killer, other, battle.Player]) BlowUp(human, by: bot);
        battle.Run(seconds: 3.5);
        Assert.Equal("bot", HudRig.FindView("GazeKillerView/killer/name")!.Get<Text>()!.Value);
        Assert.InRange(Vector3.Distance(camera.Position, bot.Transform.Position), 4, 6);

        // Puts an invitation into the team's Lua state and announces the change. During the
        // kill-cam a passing message tells of it; after the skip only the result's own line may.
        LuaManager.instance!.lua!.Run("require('Team').mates = { { Name = 'Ann', Does = '', Match = '1001-10', Search = '1' } } LuaEventCenter.fire 'TEAM_CHANGE'");
        Assert.NotNull(HudRig.FindView("FlowMsgView"));
        HudRig.Tap(EKey.Space, thenSeconds: 0.3);
        Assert.StartsWith("Ann", HudRig.FindView("ResultView/box/invitation")!.Get<Text>()!.Value);
        Assert.Null(HudRig.FindView("FlowMsgView"));
        Assert.Equal(0, GlowManager.instance.Count);
    }

    [Fact]
    public void The_last_victims_skip_does_not_cut_the_winners_dance_short()
    {
        foreach (var victim in (CharacterNetCore[])[killer, other]) BlowUp(victim, by: battle.Player);
        battle.Run(seconds: 2);
        EventCenter.fire(Events.SERVER_SKIP_GAZE, other.NetId);
        battle.Run(seconds: 1);
        Assert.Null(HudRig.FindView("ResultView"));
        // Together with the three seconds already run this reaches one second past the whole
        // kill-cam, whose length is given in milliseconds.
        battle.Run(seconds: Gaze.GetWholeTime() / 1000f - 2);
        Assert.NotNull(HudRig.FindView("ResultView"));
    }

    [Fact]
    public void Each_players_callback_runs_once_at_its_own_time_or_at_his_skip()
    {
        var calls = new List<string>();
        Gaze.StartTimer(killer.NetId, () => calls.Add("first"));
        battle.Run(seconds: 1);
        Gaze.StartTimer(other.NetId, () => calls.Add("second"));
        // Now 5.5 s have passed for the first and 4.5 s for the second, so just one of the two
        // timers has run out.
        battle.Run(seconds: 4.5);
        Assert.Equal(["first"], calls);

        // The first callback has already run, so this skip must do nothing, while the next one
        // calls the second at once.
        EventCenter.fire(Events.SERVER_SKIP_GAZE, killer.NetId);
        EventCenter.fire(Events.SERVER_SKIP_GAZE, other.NetId);
        Assert.Equal(["first", "second"], calls);
        // Carries the second timer past the moment at which it would have ended by itself, to show
        // that the skip has cancelled it.
        battle.Run(seconds: 2);
        Assert.Equal(2, calls.Count);
    }

    /// <summary>
    /// Kills at one blow, as these players are teams of one and nobody could revive them. The
    /// attacker's id makes him the killer to fly to, and the weapon's id gives the panel its name
    /// and picture.
    /// </summary>
    static void BlowUp(CharacterNetCore victim, CharacterNetCore by) =>
        victim.SyncNetComp.TakeDamage(new DamageData { AttackerNetId = by.NetId, DamageType = BattleDamageType.GrenadeDamege, WeaponId = Arena.Frag, ResultDamageVal = 500 });
}
