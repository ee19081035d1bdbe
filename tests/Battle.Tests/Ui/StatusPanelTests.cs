/*
 * Checks the parts of the HUD that tell the player how he and the battle are doing: health, timed
 * actions, wounds, kill feed, banners, hit markers, connection and streaks. Most tests build a
 * HudRig, fire an event or change the character's data, run game time for a set span and read
 * texts, sizes and visibility. Where it matters who hurt whom, a survival battle with further
 * players is set up first. The time spans are part of what is tested, since many displays go away
 * by themselves.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Battle.Tests;

public sealed class StatusPanelTests
{
    /// <summary>
    /// The label of the action that opens the time box. A cancel has to carry the same label to
    /// close it.
    /// </summary>
    static readonly ActionLabel Drinking = new(502);

    [Fact]
    public void The_health_bar_moves_by_steps_and_its_text_follows_every_change()
    {
        var hud = new HudRig();
        var bar = hud["recBar/recHp/recImgCurHp"].Get<Image>()!;
        var full = bar.Rect.Width;
        hud.Hurt(50);
        // Right after the wound the bar is only 5 shorter, while the text already says 50. A
        // second later the bar has come down to half and taken the colour for that range.
        Assert.Equal((full - 5, "50<size=22>/100</size>"), (bar.Rect.Width, hud.Text("recBar/recHp/txtHp")));
        GameWorld.Run(seconds: 1);
        Assert.Equal((full / 2, color.colorDic[colorEnum.hpColor2]), (bar.Rect.Width, bar.Color));

        // Health is still half of the maximum, so the bar alone would not show this change. The
        // text has to follow both numbers.
        hud.Player.CharData.maxHealth = 200;
        hud.Player.CharData.currentHealth = 100;
        GameWorld.RunFrames(1);
        Assert.Equal("100<size=22>/200</size>", hud.Text("recBar/recHp/txtHp"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_heal_is_shown_ahead_until_the_bar_has_grown_or_it_fails(bool succeeds)
    {
        var hud = new HudRig();
        var ahead = hud["recBar/recHp/recImgPreHp"].Get<Image>()!;
        // Health goes from 100 to 60, the heal promises 75, and a further wound takes it to 50.
        // The preview stays at 75 percent of the bar's full width, since it shows the target and
        // not an amount added to the present health.
        hud.Hurt(40);
        GameWorld.Run(seconds: 1);
        hud.Player.TellPlayer(Events.SHOW_HP_HUD_HEAL_VALUE, 75);
        hud.Hurt(10);
        GameWorld.Run(seconds: 0.5);
        Assert.Equal((true, hud["recBar/recHp"].Rect!.Width * 0.75f), (ahead.Enabled, ahead.Rect.Width));

        hud.Player.TellPlayer(Events.HP_HEAL_RESULT_STATE, succeeds);
        // A failed heal takes the preview away at once. After a success it stays until the bar
        // itself has grown to 75.
        Assert.Equal(succeeds, ahead.Enabled);
        hud.Player.CharData.currentHealth = 75;
        GameWorld.Run(seconds: 1);
        Assert.False(ahead.Enabled);

        // It fails as it begins.
        hud.Player.TellPlayer(Events.SHOW_HP_HUD_HEAL_VALUE, 90);
        hud.Player.TellPlayer(Events.HP_HEAL_RESULT_STATE, false);
        // No health has changed here, so only the failure can remove the preview.
        GameWorld.RunFrames(3);
        Assert.False(ahead.Enabled);
    }

    [Fact]
    public void The_time_box_counts_down_and_closes_only_for_its_own_action_or_a_death()
    {
        var hud = new HudRig();
        hud.Player.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, 5f, Drinking);
        GameWorld.Run(seconds: 2.5);
        // A cancel for another action leaves the box open. With 2.5 of 5 seconds left, the text
        // rounds up to 3 and the slider is half full.
        hud.Player.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, new ActionLabel(511));
        Assert.Equal((true, "3"), (hud.Shows("TimeBox"), hud.Text("TimeBox/TimeTxt")));
        Assert.Equal(0.5, hud["TimeBox/TimeSlider"].Get<Image>()!.Fill, 0.02);
        // Now 5.1 seconds have passed since the opening, so the box closes by itself.
        GameWorld.Run(seconds: 2.6);
        Assert.False(hud.Shows("TimeBox"));

        // A throw has hidden the button of the action before.
        hud.Player.TellPlayer(Events.MSG_CANCEL_THROW_GRENADE, false);
        hud.Player.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, 5f, Drinking);
        Assert.True(hud.Shows("TimeBox/TimeCancleBtn"));
        EventCenter.fire(Events.CLIENT_ON_LOCAL_PLAYER_DIED);
        Assert.False(hud.Shows("TimeBox"));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_bandage_is_named_in_a_new_language_and_can_still_be_put_away(bool byFinger)
    {
        var hud = new HudRig();
        hud.Hurt(50);
        var bandage = hud.Battle.Give(hud.Player, Const.BandageId);
        EventCenter.fire(Events.BAG_USE_ITEM, bandage.NetId, Const.BandageId);
        GameWorld.Run(seconds: 1);
        // The text is read before the language changes. The box stays open meanwhile, so its
        // description must be translated while the action runs.
        var before = hud.Text("TimeBox/TimeDesc");
        LanguageUtil.SetCurLanguage("简体中文");
        Assert.Equal(("Using Bandage", "正在使用 绷带"), (before, hud.Text("TimeBox/TimeDesc")));
        if (byFinger)
        {
            // The touch lands 10 to the left of the button's centre and 32 below it, and must
            // still count as a press on it.
            HudRig.SwitchTouchControlsOn();
            // The X is smaller than a finger.
            foreach (var isDown in new[] { true, false }) HudRig.Touch(0, hud.PixelOf("TimeBox/TimeCancleBtn") - new Vector2(10, 32), isDown);
        }
        else
        {
            HudRig.Tap(EKey.X);
        }
        Assert.False(hud.Shows("TimeBox"));
    }

    [Fact]
    public void The_clock_goes_on_in_a_battle_of_his_own_which_measures_no_delay()
    {
        var hud = new HudRig();
        var clock = new MachineClock { SetBackBy = TimeSpan.FromMinutes(10) };
        BattleClock.Use(clock);
        // The expected time is formed anew at each check, so a minute that turns during the run
        // does not spoil the comparison.
        TestBattle.RunUntil(() => hud.Text("BatteryInfoBox/TimeTxt") == $"{clock.GetLocalNow():HH:mm}", "the time of day");
    }

    [Fact]
    public void A_cancelled_action_silences_its_sound()
    {
        const int Wind = 145;
        var hud = new HudRig();
        var sound = AudioMgr.instance!.PlayAudio(Wind);
        hud.Player.TellPlayer(Events.HUD_TIME_TWEEN_OPEN, 5f, Drinking);
        // The box learns which sound belongs to the action only after it has opened. The cancel
        // then has to stop the player with that id.
        hud.Player.TellPlayer(Events.HUD_USE_ITEM_UI_GUID, sound);
        hud.Player.TellPlayer(Events.HUD_TIME_TWEEN_CANCEL, Drinking);
        Assert.DoesNotContain(AudioMgr.instance.PlayersInUse, player => player.m_Guid == sound);
    }

    [Fact]
    public void The_window_reddens_with_the_wound_for_a_second_and_beats_while_he_has_little_health()
    {
        var hud = new HudRig();
        // Returns how opaque the red is two frames after a hit. It then waits until the flash has
        // ended, because Single would throw if the next hit found two of them.
        float Redness(int damage)
        {
            BattleHelper.ShowHitDamageInfo(0, damage);
            GameWorld.RunFrames(2);
            var alpha = Scenes.FindComponents<WoundFlash>().Single().Get<Image>()!.Color.A;
            GameWorld.Run(seconds: 1.1);
            return alpha;
        }

        var (scratch, bullet, blast) = (Redness(5), Redness(24), Redness(70));
        Assert.True(0 < scratch && scratch < bullet && bullet < blast, $"{scratch} {bullet} {blast}");
        Assert.Empty(Scenes.FindComponents<WoundFlash>());

        // Health is 80 after this and 10 after the next wound. The loop then sets it directly, so
        // the edge has to follow the value itself, upwards as well as downwards.
        hud.Hurt(20);
        Assert.Empty(Scenes.FindComponents<LowHealthEdge>());
        hud.Hurt(70);
        Assert.Single(Scenes.FindComponents<LowHealthEdge>());
        foreach (var (health, edges) in new[] { (80, 0), (10, 1), (80, 0) })
        {
            hud.Player.CharData.currentHealth = health;
            GameWorld.RunFrames(2);
            Assert.Equal(edges, Scenes.FindComponents<LowHealthEdge>().Count());
        }

        hud.Player.CharData.currentHealth = 10;
        GameWorld.RunFrames(2);
        // Health is still 10, but the edge must vanish together with the main HUD when that is
        // made transparent.
        Scenes.FindComponents<ControlMainUI>().Single().Get<CanvasGroup>()!.Alpha = 0;
        GameWorld.RunFrames(2);
        Assert.Empty(Scenes.FindComponents<LowHealthEdge>());
    }

    [Theory, InlineData(-3), InlineData(3)]
    public void The_red_is_deepest_on_the_side_of_the_shooter(int metresToTheRight)
    {
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        var own = new HudRig(battle).Player.Transform;
        // The enemy is put exactly to the player's right or left, so the sideways part of the
        // direction alone decides the sign.
        battle.Place(enemy, own.Position + own.Right * metresToTheRight);
        battle.Player.SyncNetComp.CallClientPlayBeDamageInfo(battle.Player, enemy.NetId, 20);
        GameWorld.RunFrames(2);
        // The frame moves away from him, so that more of its edge on his side is in the picture.
        var frame = Scenes.FindComponents<WoundFlash>().Single().Get<Image>()!.Rect;
        // The signs are opposite: for a shooter 3 metres to the right, the frame's left anchor
        // must be below 0. A frame that has not moved gives 0 and fails.
        Assert.Equal(-Math.Sign(metresToTheRight), Math.Sign(frame.AnchorMin.X));
        Assert.True(battle.Player.Actor.m_Animator!.IsInState("Hit", layer: 3), "He did not flinch.");
    }

    [Fact]
    public void Three_kills_in_a_frame_pass_through_the_feed_in_order_two_at_a_time()
    {
        var hud = new HudRig();
        PassThree();
        // The second pass runs over lines that have been used before, and must go just like the
        // first.
        PassThree();

        // A line makes room before the next one slides in.
        foreach (var _ in (int[])[1, 2]) EventCenter.fire(Events.SEND_KILL_INFO, new EventKillMsg { canFrontName = "somebody with a name", canBackName = "another" });
        // Twenty steps of 0.05 seconds follow the change of lines closely. Whenever two lines are
        // in sight, they must be at least one line's height apart, so they never overlap, and at
        // most 45.
        for (var step = 0; step < 20; step++)
        {
            GameWorld.Run(0.05);
            // A line counts as in sight once its right end has passed X = 0; before that it is
            // still outside on the left.
            var inSight = hud.ShownChildren("HTKBox").Select(static line => line.Rect!).Where(static line => line.LocalPosition.X + line.Width > 0).ToArray();
            if (inSight is [var one, var other]) Assert.InRange(Math.Abs(one.LocalPosition.Y - other.LocalPosition.Y), one.Height, 45);
        }

        void PassThree()
        {
            foreach (var name in new[] { "a", "b", "c" })
                EventCenter.fire(Events.SEND_KILL_INFO, new EventKillMsg { canFrontName = name, canDamageType = KillDamageType.ZOOM, canDieType = KillDieType.HEAD_DIE });
            // The spans add up, so the feed is read after 0.3, 1.3, 3.1, 5.1 and 7.1 seconds. The
            // third kill waits until the first has left, and the string lists the lines from top
            // to bottom.
            foreach (var (seconds, lines) in new[] { (0.3, "a"), (1.0, "ab"), (1.8, "bc"), (2.0, "c"), (2.0, "") })
            {
                GameWorld.Run(seconds);
                var topFirst = hud.ShownChildren("HTKBox").OrderByDescending(static line => line.Transform.LocalPosition.Y);
                Assert.Equal(lines, string.Concat(topFirst.Select(static line => line.Find("FrontTxt")!.Get<Text>()!.Value)));
            }
            // The damage type ZOOM shows the marker named Boom, and the headshot adds its own
            // marker before the victim's name.
            Assert.Equal(["Boom", "HeadKill", "BackTxt"], hud.ShownChildren("HTKBox/Line1/FrontTxt/ImgBox").Select(static marker => marker.Name));
        }
    }

    [Fact]
    public void The_feed_shows_what_somebody_died_of()
    {
        var battle = TestBattle.Survival();
        var killer = battle.AddPlayer("killer");
        (BattleDamageType Cause, int Weapon, string Shown)[] deaths =
        [
            (BattleDamageType.MeleeDamage, Arena.Bat, "Weapon:bat_big"), (BattleDamageType.GunDamage, Arena.Bow, "Weapon:kingfisher_big"), (BattleDamageType.GrenadeDamege, Arena.Frag, "Boom"),
            (BattleDamageType.BoomDamage, 0, "Zoom"), (BattleDamageType.PoisonDamage, 0, "Light"), (BattleDamageType.MeleeDamage, Arena.Bat, "Weapon:bat_big"),
        ];
        // One victim for each death, as nobody can die twice here. Zip pairs them in order.
        var victims = deaths.Select((_, i) => battle.AddPlayer($"victim{i}")).ToList();
        var hud = new HudRig(battle.Begin());
        foreach (var ((cause, weapon, shown), victim) in deaths.Zip(victims))
        {
            // The damage of 500 is far more than the health of 100. A death without a weapon has
            // no attacker either, so the id 0 is passed. The bat comes again at the end, after
            // deaths with other markers, so that a marker left over from those would be noticed.
            victim.CharDataOwner.TakeDamageByOther(500, cause, weapon == 0 ? 0 : killer.NetId, weapon, DamagePart.Body);
            battle.Run(seconds: 1);
            var marker = Assert.Single(hud.ShownChildren("HTKBox")).Node("FrontTxt/ImgBox").Transform.Children.First(static marker => marker.SceneObject.Active).SceneObject;
            // All weapons share one marker and differ by its picture, so the picture's name is
            // added. The other causes have a marker each.
            Assert.Equal(shown, marker.Name == "Weapon" ? $"Weapon:{marker.Get<Image>()!.Sprite!.Name}" : marker.Name);
            // The line has to be gone before the next death, since Assert.Single allows only one
            // in the feed.
            battle.Run(seconds: 6);
        }
    }

    [Fact]
    public void Banners_come_one_after_the_other()
    {
        var hud = new HudRig();
        EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, BattleInfoEffectType.Down, 1);
        EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, BattleInfoEffectType.HeadKill, 3);
        // Both banners are fired in the same frame, yet each has its own turn of about 1.7
        // seconds. They are read after 0.8, 2.5 and 4.2 seconds. A single knock-down has no count,
        // so nothing follows the bar in its text.
        foreach (var texts in new[] { "Knocked down|", "Headshot|X3", "" })
        {
            GameWorld.Run(seconds: 0.8);
            Assert.Equal(texts, BannerTexts(hud));
            GameWorld.Run(seconds: 0.9);
        }
    }

    [Fact]
    public void Who_hurt_whom_a_mate_kills_reads_of_his_assist()
    {
        var battle = TestBattle.Survival(teamSize: 2);
        CharacterNetCore mate = battle.AddPlayer("mate", TestBattle.PlayerId), enemy = battle.AddPlayer("enemy");
        // With the third player there is still an opponent alive when the enemy falls.
        battle.AddPlayer("third");
        var hud = new HudRig(battle.Begin());
        // The player wounds the enemy without killing him, and the mate finishes him. The assist
        // must come from this course of the battle, as the test fires no banner event itself.
        enemy.SyncNetComp.TakeDamage(enemy.Transform.Position, DamagePart.Body, hud.Player.NetId, HudRig.Skylark, finalDamageRate: 0.5f);
        Arena.Fell(enemy, by: mate);
        GameWorld.Run(seconds: 0.4);
        Assert.Equal("Assist|X1", BannerTexts(hud));
    }

    [Fact]
    public void An_assist_makes_way_for_a_kill()
    {
        var hud = new HudRig();
        // The headshot replaces the running assist within 0.4 seconds, while a later assist does
        // not replace the headshot. The empty text at the end shows that this last assist was not
        // put off until afterwards either.
        foreach (var (type, count, texts) in new[]
        {
            (BattleInfoEffectType.Assist, 4, "Assist|X4"),
            (BattleInfoEffectType.HeadKill, 3, "Headshot|X3"),
            (BattleInfoEffectType.Assist, 5, "Headshot|X3"),
        })
        {
            EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, type, count);
            GameWorld.Run(seconds: 0.4);
            Assert.Equal(texts, BannerTexts(hud));
        }
        GameWorld.Run(seconds: 1.5);
        Assert.Equal("", BannerTexts(hud));
    }

    [Fact]
    public void The_picture_of_an_assist_that_a_kill_has_overtaken_is_left_out()
    {
        var hud = new HudRig();
        // Both events come in one frame, so the assist has not been seen yet when the kill
        // arrives. Unlike a knock-down, it does not wait its turn but is dropped, and nothing
        // follows the headshot.
        EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, BattleInfoEffectType.Assist, 1);
        EventCenter.fire(Events.CLIENT_BATTLE_INFO_EFFECT, BattleInfoEffectType.HeadKill, 3);
        GameWorld.Run(seconds: 0.4);
        Assert.Equal("Headshot|X3", BannerTexts(hud));
        GameWorld.Run(seconds: 1.5);
        Assert.Equal("", BannerTexts(hud));
    }

    /// <summary>
    /// Damage is rounded up, so 12.2 reads 13. A hit of 0 shows a word in place of a number.
    /// </summary>
    [Theory, InlineData(12.2f, "13"), InlineData(0, "Blocked")]
    public void A_hit_shows_its_damage_for_a_moment(float damage, string text)
    {
        var hud = new HudRig();
        EventCenter.fire(Events.FireDamage, damage, false);
        var number = Assert.Single(hud["MidArea/HitDamage"].GetAllInChildren<Text>());
        var height = number.Transform.Position.Y;
        GameWorld.Run(seconds: 0.3);
        // The number rises while it is shown, and after 0.7 seconds in all it is gone.
        Assert.Equal((text, true), (number.Value, number.Transform.Position.Y > height));
        GameWorld.Run(seconds: 0.4);
        Assert.Empty(hud.ShownChildren("MidArea/HitDamage"));
    }

    [Fact]
    public void Hit_markers_point_at_their_attackers_and_a_sixth_takes_the_oldest()
    {
        var battle = TestBattle.Survival();
        var enemies = Enumerable.Range(0, 6).Select(i => battle.AddPlayer($"enemy{i}")).ToList();
        var hud = new HudRig(battle);
        var own = hud.Player.Transform;
        // Only the first enemy stands on the left. His marker is thereby known from the others by
        // its negative X.
        for (var i = 0; i < enemies.Count; i++) battle.Place(enemies[i], own.Position + own.Right * (i == 0 ? -3 : 3));
        foreach (var enemy in enemies)
        {
            EventCenter.fire(Events.HUD_HIT_DAMAGE_TXT, enemy.NetId, 0.2f);
            GameWorld.RunFrames(1);
            if (enemy == enemies[0]) Assert.Equal(-240, Assert.Single(Markers()).Transform.LocalPosition.X, 2.0);
        }
        // Five markers on the right, and all of them there, mean that the sixth has taken over the
        // one of the first enemy, which pointed to the left.
        Assert.Equal(5, Markers().Count(static marker => marker.Transform.LocalPosition.X > 238));
        GameWorld.Run(seconds: 2.05);
        Assert.Empty(Markers());

        // A marker counts as long as its image is not fully transparent, so faded ones that stay
        // for reuse are left out. OfType drops children without an image.
        List<Image> Markers() => [.. hud.ShownChildren("MidArea").Select(static child => child.Get<Image>()).OfType<Image>().Where(static image => image.Color.A > 0)];
    }

    /// <summary>
    /// A value on the threshold 120 or 200 still has the lower level: 200 gives 1 and 201 gives 2.
    /// Below the first threshold the level is 2 as well, so a ping of 5 is rated like one above
    /// 200.
    /// </summary>
    [Theory, InlineData(5, 2), InlineData(10, 0), InlineData(120, 0), InlineData(200, 1), InlineData(201, 2)]
    public void The_signal_changes_above_each_threshold(float ping, int level) => Assert.Equal(level, new SignalLevels(10, 120, 200).LevelOf(ping));

    [Fact]
    public void The_connection_has_its_ping_and_one_sign()
    {
        var hud = new HudRig();
        foreach (var (average, sign) in new[] { (60f, "Level1"), (150f, "Level2"), (250f, "Level3"), (60f, "Level1") })
        {
            // The text shows the current ping rounded up, 41.2 as 42, while the sign depends on
            // the average alone. The last step goes back to 60, so the sign must also improve
            // again.
            EventCenter.fire(Events.BATTLE_DELAY_INFO, 41.2f, average);
            Assert.Equal("42ms", hud.Text("BatteryInfoBox/DelayTxt"));
            Assert.Equal(["Ground", sign], hud.ShownChildren("BatteryInfoBox/WifiBox").Select(static shown => shown.Name));
        }
    }

    [Theory, InlineData(0, 0, 100, 0), InlineData(1000, 0, -420, 0), InlineData(0, -440, 100, 0), InlineData(0, -600, 100, 100)]
    public void The_tip_box_keeps_on_the_screen(float x, float y, float boxX, float boxY)
    {
        var control = new SceneObject("control", new HudRig().Root).Rect!;
        control.AnchoredPosition = new(x, y);
        // The box becomes a child of the control, so its position is relative to it. It normally
        // opens 100 to the right. Near the right side of the screen it goes to -420, on the other
        // side of the control, and near the bottom it is raised by 100.
        ShowTips.ShowItemTips(control, id: 0);
        Assert.Equal(new Vector2(boxX, boxY), ((UiRect)Assert.Single(control.Children)).AnchoredPosition);
    }

    [Fact]
    public void The_last_seconds_before_a_battle_stand_in_the_middle_of_the_screen()
    {
        var hud = new HudRig();
        EventCenter.fire(Events.STATEVIEW_COUNTDOWN, 3);
        Assert.Equal((true, "3"), (hud.Shows("BattleReady/txtRemainReadyTime"), hud.Text("BattleReady/txtRemainReadyTime")));
        // Zero hides the text and is not shown as a number.
        EventCenter.fire(Events.STATEVIEW_COUNTDOWN, 0);
        Assert.False(hud.Shows("BattleReady/txtRemainReadyTime"));
    }

    [Fact]
    public void The_dragon_bar_shows_a_change_and_fades_unless_he_is_hit_again()
    {
        var hud = new HudRig();
        EventCenter.fire(Events.HUD_DRAGON_HEALTH_UPDATE, 0, 1500);
        GameWorld.Run(seconds: 3.5);
        // This hit comes 3.5 seconds after the first and starts the time again: 3 seconds later
        // the bar is still there, and after 4.3 it is gone. A health below zero reads as 0.
        EventCenter.fire(Events.HUD_DRAGON_HEALTH_UPDATE, -20, 1500);
        GameWorld.Run(seconds: 3);
        Assert.Equal((true, "0/<color=#ebff07>1500</color>"), (hud.Shows("DragonHealthBar"), hud.Text("DragonHealthBar/HealthBar/txtHp")));
        GameWorld.Run(seconds: 1.3);
        Assert.False(hud.Shows("DragonHealthBar"));

        EventCenter.fire(Events.HUD_DRAGON_HEALTH_UPDATE, 375, 1500);
        var bar = hud["DragonHealthBar/HealthBar"];
        // With 375 of 1500 the fill is a quarter, and the tail must stand at the end of the filled
        // part, a quarter of the width along.
        Assert.Equal((0.25f, bar.Rect!.Width / 4), (bar.Get<Image>()!.Fill, hud["DragonHealthBar/HealthBarBg/rectTail"].Rect!.AnchoredPosition.X));
    }

    [Fact]
    public void A_streak_shows_its_digits_and_at_most_the_sixth_level()
    {
        var hud = new HudRig();
        Assert.False(hud.Shows("ContinuousKill"));
        // The box is hidden at first and is switched on by hand here, before the kills are
        // reported.
        hud["ContinuousKill"].Active = true;
        EventCenter.fire(Events.CLIENT_CONTINUOUS_KILL, 12);
        GameWorld.Run(seconds: 0.2);
        Assert.Equal(["fx_liansha_6", "inARow", "imgNumBg"], hud.ShownChildren("ContinuousKill").Select(static child => child.Name));
        // The last six characters of each picture's path name its digit, so a streak of 12 must
        // show 1 and then 2.
        Assert.Equal(["01.png", "02.png"], hud.ShownChildren("ContinuousKill/imgNumBg").Select(static digit => digit.Get<Image>()!.Sprite!.Path[^6..]));

        // Each kill is seen, also at the same level.
        GameWorld.Run(seconds: 0.5);
        EventCenter.fire(Events.CLIENT_CONTINUOUS_KILL, 13);
        GameWorld.RunFrames(2);
        // Two frames after the next kill the rays must be small again, which shows that the effect
        // has started anew although its level is still 6.
        Assert.InRange(hud["ContinuousKill/fx_liansha_6/rays"].Transform.LocalScale.X, 0, 0.9f);

        // One kill is no streak yet.
        EventCenter.fire(Events.CLIENT_CONTINUOUS_KILL, 1);
        Assert.Equal(["fx_liansha_1", "imgNumBg"], hud.ShownChildren("ContinuousKill").Select(static child => child.Name));
        Assert.Single(hud.ShownChildren("ContinuousKill/imgNumBg"));
        GameWorld.Run(seconds: 0.1);
        // The box is nearly opaque 0.1 seconds after the kill and fully transparent a second
        // later. Only the alpha goes to 0, so the check reads the group and not the visibility.
        Assert.InRange(hud["ContinuousKill"].Get<CanvasGroup>()!.Alpha, 0.8f, 1);
        GameWorld.Run(seconds: 1);
        Assert.Equal(0, hud["ContinuousKill"].Get<CanvasGroup>()!.Alpha);
    }

    /// <summary>
    /// Joins the banner's texts with a bar, as in Headshot|X3. An empty second text leaves the bar
    /// at the end, and with no texts at all the result is empty.
    /// </summary>
    static string BannerTexts(HudRig hud) => string.Join('|', hud["BattleEffectBox"].GetAllInChildren<Text>().Select(static text => text.Value));
}
