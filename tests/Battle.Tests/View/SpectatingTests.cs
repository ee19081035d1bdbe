/*
 * Follows a dead player who watches others: whom he is given, whom he may choose, and what his
 * camera, ears, HUD and map then show him. The constructor sets up the squad and the enemies in a
 * row and collects the refusals that the client hears. `Die` takes a player through being downed,
 * killed and the kill-cam, after which `Soul` is the spectator and `Watched` the one he looks at.
 * Changes go through `Soul.RequestChangeWatchPlayer` and need some frames before they can be
 * checked. `TestBattle.Command` plays the part of the watched player's own client.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle.Tests.Audio;
using Tavrin.Battle.Tests.Characters;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.Social;
using Tavrin.Ui;
using Tavrin.View;

namespace Tavrin.Battle.Tests.View;

/// <summary>The host's player is in a squad with a near human, a far human and a bot. Two enemies are teams of their own.</summary>
public sealed class SpectatingTests
{
    const int SpeedBuff = 60121007, HuntersBuff = 60121006;

    readonly TestBattle battle = TestBattle.Survival(teamSize: 4);
    readonly CharacterNetCore near, far, bot, killer, stranger;
    readonly List<string> refusals = [];

    public SpectatingTests()
    {
        near = battle.AddPlayer("near", TestBattle.PlayerId);
        far = battle.AddPlayer("far", TestBattle.PlayerId);
        bot = battle.AddBot("bot", TestBattle.PlayerId);
        killer = battle.AddPlayer("killer");
        stranger = battle.AddPlayer("stranger");
        battle.Begin();
        // A bot has to be made watchable and alive by hand before it can take its place among the
        // candidates.
        bot.CharData.canBeWatchBattle = true;
        bot.StateComp.ChangeCharState(EStateType.Alive);
        var metres = 0;
        // The order of this list sets the distances: stranger 10 m, near 20, bot 30, far 40,
        // killer 50. The nearest of them is an enemy, so a choice by distance alone would be
        // noticed.
        foreach (var player in (CharacterNetCore[])[stranger, near, bot, far, killer])
            battle.Place(player, battle.Player.Transform.Position + Vector3.UnitX * (metres += 10));
        // Only answers with a code other than 0 are refusals. Their texts are kept in order of
        // arrival, and the tests rely on that order.
        EventCenter.register(Events.CLIENT_ON_REQUEST_CHANGE_WATCH_PLAYER, (code, text) => refusals.AddRange(code == 0 ? [] : [text]));
    }

    static CharacterSoul Soul => CharacterManager.GetLocalCharacterSoul()!;

    /// <summary>
    /// Reads the server's own objects, which know a soul before the client does. It throws when
    /// there is more than one, so it suits only tests with a single spectator.
    /// </summary>
    static CharacterSoul? SoulOnServer => NetworkServer.Objects.Select(static spawned => spawned.Get<CharacterSoul>()).OfType<CharacterSoul>().SingleOrDefault();

    static CharacterNetCore? Watched => CharacterManager.GetLocalCharacter();

    [Fact]
    public void Whoever_was_downed_by_the_poison_and_bleeds_out_reads_that_it_got_him()
    {
        battle.Player.CharDataOwner.TakeDamage(500, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
        // With teammates standing the damage only downs him. One point of health lets him bleed
        // out within the two seconds, and the title must still name what downed him.
        battle.Player.CharDataOwner.SetCurrentHealth(1);
        battle.Run(seconds: 2);
        Assert.Equal("The poison got you", HudRig.FindView("GazeKillerView/nobody/title")!.Get<Text>()!.Value);
    }

    [Fact]
    public void The_chat_lists_those_who_watch_a_player()
    {
        const string Pages = "TalkSubView/";
        var hud = new HudRig(battle);
        Die(battle.Player);
        // The page is opened, left and opened again, so that a list that only adds rows would show
        // its single spectator twice.
        foreach (var page in (BattleTalkSubType[])[BattleTalkSubType.Watch, BattleTalkSubType.Quick, BattleTalkSubType.Watch]) hud.Panel<CtrlUI_BattleTalkSubView>().ShowSubType(page);
        Assert.Equal((true, false, "Spectators: 1"), (hud[Pages + "WatchMsg"].Active, hud[Pages + "MsgScrollView"].Active, hud.Text(Pages + "WatchMsg/Text")));
        var row = Assert.Single(hud.ShownChildren(Pages + "WatchMsg/WatchScro/Viewport/content"));
        Assert.Equal((Soul.curName, true, false), (row.Node<Text>("Name").Value, row.Node("Man").Active, row.Node("Male").Active));
    }

    [Fact]
    public void He_can_still_hold_the_key_to_talk()
    {
        var hud = new HudRig(battle);
        TalkSubModel.Instance.SetTalkType(TalkType.TEAM_DOWN_TALK);
        Die(battle.Player);
        HudRig.Hold(EKey.V);
        GameWorld.Run(seconds: 0.5);
        Assert.True(hud.Panel<CtrlUI_TalkSubView>().IsHeldToTalk);
    }

    [Fact]
    public void He_writes_to_his_team_and_reads_it()
    {
        const int Thanks = 80602004;
        var hud = new HudRig(battle);
        Die(battle.Player);
        HudRig.Tap(EKey.Enter);
        // The chat needs frames to open and take the focus before text is fed, and again to take
        // the text in before Enter sends it.
        GameWorld.RunFrames(2);
        Input.FeedText("behind you");
        GameWorld.RunFrames(1);
        HudRig.Tap(EKey.Enter);
        GameWorld.RunFrames(3);
        // The answer comes in as near's own client would send it, serialized and through the
        // server, so that it travels the whole way to the spectator.
        var answer = new BattleTalkInfo { m_Type = TalkInfoType.TeamNormal, m_Content = "thanks", m_PlayerNetId = near.NetId };
        TestBattle.Command(near.SyncNetComp, "Cmd_ReceiveTeamMsgServer", near.CharData.TeamId, BattleTalkManager._SerializeItem(answer));
        GameWorld.RunFrames(3);
        Assert.Equal(["Me：behind you", $"{near.CharData.curName}：thanks"],
            BattleTalkModel.Instance.GetHistoryInfoList().Select(static line => ChatText.WithoutTags(line.m_Content!)));
        Assert.False(hud.Shows("TalkSubView"));

        var warning = new BattleTalkInfo { m_Type = TalkInfoType.TeamMark, m_MarkId = QuickTags.Enemy, m_PlayerNetId = near.NetId, Position = near.Transform.Position + Vector3.UnitZ * 20 };
        TestBattle.Command(near.SyncNetComp, "Cmd_ReceiveTeamMsgServer", near.CharData.TeamId, BattleTalkManager._SerializeItem(warning));
        GameWorld.RunFrames(3);
        // The warning carries a position, so besides being a line of chat it has to put one mark
        // into his view.
        Assert.Single(hud.ShownChildren("recMarkPool"));

        var lines = BattleTalkModel.Instance.GetHistoryInfoList().Count;
        // A quick phrase without a place still works for a spectator: it adds one line to the
        // history.
        hud.Panel<CtrlUI_QuickMarkInfo>().rayCastChcek(isDoubleClick: false, markId: Thanks);
        GameWorld.RunFrames(3);
        Assert.Equal(lines + 1, BattleTalkModel.Instance.GetHistoryInfoList().Count);
        HomeRig.Script("require('Settings').set(require('Settings').TOUCH, 1)");
        GameWorld.RunFrames(3);
        // Even with touch controls switched on, the button for marks stays away from someone who
        // only watches.
        Assert.False(hud.Shows("markBgBtn"));
    }

    [Fact]
    public void He_is_moved_on_to_the_nearest_teammate_then_to_his_killer_then_to_anybody()
    {
        Die(battle.Player);
        // Near is 20 m off and the stranger only 10, so the own team comes before distance.
        Assert.Equal(near, Watched);
        Die(near);
        Assert.Equal(bot, Watched);

        // A bot reports no camera, and still is seen from behind and followed.
        battle.Place(bot, bot.Transform.Position + Vector3.UnitZ * 30);
        battle.Run(seconds: 1);
        Assert.True(Vector3.Distance(Soul.Transform.Position, bot.Transform.Position) < 0.5f);
        Assert.InRange(Vector3.Distance(Soul.playerController!.m_CamNode!.Position, bot.Transform.Position), 4, 5.5f);

        Die(bot);
        Assert.Equal(far, Watched);
        // Far ends by a command and not by the killer's shot. The move to `killer` therefore rests
        // on who killed the spectator, and it beats the stranger, who stands nearer to where he
        // fell.
        TestBattle.Command(far.SyncNetComp, "Cmd_ActiveDied");
        battle.Run(seconds: 6);
        Assert.Equal(killer, Watched);
        // The killer is alive and merely withdraws his consent. That alone has to move the
        // spectator on, to the last one left.
        TestBattle.Command(killer.CharData, "Cmd_ChangeWatchSettings", false, true, true);
        battle.Run(seconds: 0.5);
        Assert.Equal(stranger, Watched);
    }

    [Fact]
    public void Whom_he_leaves_is_no_longer_faded_by_the_near_camera()
    {
        Die(battle.Player);
        // Sets the state that a camera close to the body leaves behind, faded and hidden, and
        // expects the change to undo both.
        near.Actor.SetRenderAlpha(0.3f);
        near.Actor.SetRenderable(false);
        Soul.RequestChangeWatchPlayer(bot.NetId);
        battle.Run(seconds: 0.3);
        Assert.Equal(bot, Watched);
        Assert.Equal((1, true), (near.Actor.clientavatarAlpha, near.Actor.clientAvatarRenderable));
    }

    [Fact]
    public void Whom_he_leaves_while_that_one_aims_holds_his_gun_in_his_hands_again()
    {
        battle.Give(near, Arena.Rifle);
        Die(battle.Player);
        TestBattle.Command(near.ItemNetComp, "Cmd_SwitchAimState", near.NetId, WeaponType.Assault, true);
        battle.Run(seconds: 0.7);
        var weapons = near.Actor.m_WeaponsManger!;
        var gun = weapons.GetActiveWeapon()!.transform!;
        // While he aims the gun hangs elsewhere than at the weapon root. Without this check the
        // one after the change could pass although nothing had ever been moved.
        Assert.NotSame(weapons.WeaponRoot, gun.Parent);
        Soul.RequestChangeWatchPlayer(far.NetId);
        battle.Run(seconds: 0.3);
        Assert.Equal((far, weapons.WeaponRoot, true), (Watched, gun.Parent, near.Actor.clientAvatarRenderable));
    }

    [Fact]
    public void He_sees_a_swimmer_from_where_that_one_sees_himself()
    {
        Die(battle.Player);
        var body = near.Actor;
        body.m_Animator!.SetInt(AnimHelper.poseStateAnimHashId, (int)eActorState.Swimming);
        // Near's client reports an offset of 1.6 m in height. For a swimmer it counts from
        // `ProneHeight` above his position, as the check below adds the two.
        TestBattle.Command(body, "Cmd_SetCameraPars", new Vector3(0.6f, 1.6f, -4.2f), Quaternion.Identity, Quaternion.Identity, true, 1f);
        battle.Run(seconds: 2);
        Assert.Equal(body.ProneHeight + 1.6f, Soul.playerController!.m_CamNode!.Position.Y - near.Transform.Position.Y, tolerance: 0.05);
    }

    [Fact]
    public void He_does_not_hear_the_next_ones_bag_being_filled()
    {
        const int Ammo = 40100001;
        battle.Give(near, Ammo);
        Die(battle.Player);
        // Moves away first, so that the return to near fills the bag anew while the sounds are
        // being recorded.
        Soul.RequestChangeWatchPlayer(bot.NetId);
        battle.Run(seconds: 1);
        Soul.RequestChangeWatchPlayer(near.NetId);
        Assert.DoesNotContain(Configs.Battle_Bag[Ammo].PickUpSoundID, Ears.Starts(1).Select(static start => start.Sound));
        // The client of a server is sent the bag before it hears whose it is.
        var sent = Ears.Starts(1, () => Soul.SetBagDataFirst(near.CharDataOwner.bagItemData));
        Assert.DoesNotContain(Configs.Battle_Bag[Ammo].PickUpSoundID, sent.Select(static start => start.Sound));
        Assert.Equal(near, Watched);
        // Proves that the bag did arrive. Without it the silence could simply mean that nothing
        // was filled.
        Assert.Contains(BagModel.Instance.GetBagInfoList(), static row => row.itemID == Ammo);
    }

    [Fact]
    public void The_rounds_the_barred_crosshair_and_the_health_are_those_of_whom_he_watches()
    {
        const string Reserve = "WeaponBG/Weapon1/Text/Text", Barred = "MidArea/Crosshair/Forbid";
        var hud = new HudRig(battle);
        battle.Give(near, Arena.Rifle);
        battle.Give(near, Arena.RifleAmmo, 20);
        Die(battle.Player);
        Assert.Equal(AmmoTexts.Reserve(20), hud.Text(Reserve));
        // Fifteen more on top of the twenty must show as 35 without a change of the watched
        // player, so the display follows the bag and is not read only once.
        battle.Give(near, Arena.RifleAmmo, 15);
        Assert.Equal(AmmoTexts.Reserve(35), hud.Text(Reserve));
        // The slot holds all 35 rounds, so dropping that many has to bring the reserve to 0.
        TestBattle.Command(near.SyncNetComp, "Cmd_AbandonItem", near.CharDataOwner.bagItemData[0].NetID, 35);
        battle.Run(seconds: 0.2);
        Assert.Equal(AmmoTexts.Reserve(0), hud.Text(Reserve));

        // He goes on aiming throughout the loop, which takes the usual crosshair away. The mark
        // for a barred shot is then the only thing that can show there.
        TestBattle.Command(near.ItemNetComp, "Cmd_SwitchAimState", near.NetId, WeaponType.Assault, true);
        // Ends on `true` on purpose: near is still barred when the spectator leaves him, and the
        // mark must not stay behind for far.
        foreach (var isBarred in new[] { true, false, true })
        {
            TestBattle.Command(near.ItemNetComp, "Cmd_SetBarrierState", isBarred);
            battle.Run(seconds: 0.2);
            Assert.Equal(isBarred ? ["Forbid"] : [], hud.ShownChildren("MidArea/Crosshair").Select(static mark => mark.Name));
            // The camera that draws the weapon rests while the shot is barred and runs again
            // afterwards.
            Assert.Equal(!isBarred, Soul.playerController!.m_WeaponCam!.IsRunning);
        }
        Soul.RequestChangeWatchPlayer(far.NetId);
        battle.Run(seconds: 0.5);
        Assert.False(hud.Shows(Barred));

        // Felled once, far is downed and not dead, so he stays the one watched and the health bar
        // takes on the colour for that state.
        Arena.Fell(far, by: killer);
        battle.Run(seconds: 0.5);
        Assert.Equal(color.colorDic[colorEnum.hpColor3], hud["recBar/recHp/recImgCurHp"].Get<Image>()!.Color);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void He_sets_his_own_flag_for_the_team_that_he_watches_and_takes_it_away_or_home(bool goesHome)
    {
        var hud = new HudRig(battle);
        Die(battle.Player);
        HudRig.Tap(EKey.M);
        // Taken beside the middle of the map, 300 pixels to the left, so that a flag that ignored
        // the touched place would be found out.
        var pixel = hud.PixelOf("BattleMap/bigMap/img") - new Vector2(300, 0);
        HudRig.Touch(0, pixel);
        HudRig.Touch(0, pixel, isDown: false);

        var flag = Assert.Single(hud.ShownChildren("BattleMap/bigMap/recBigMapMask/map/recFlag"));
        // The mark lies in the team model of the one he watches but under the spectator's own id,
        // so it does not pass for near's flag.
        var (owner, mark) = Assert.Single(near.teamModel!.MarkPosData);
        Assert.Equal((battle.Player.NetId, flag.Rect!.AnchoredPosition, false), (owner, mark.MarkPos, mark.IsHide));

        if (goesHome) Soul.RequestQuitWatchBattle();
        else hud["BattleMap/bigMap/img/btnClear"].Get<Button>()!.Click();
        battle.Run(seconds: 0.1);
        // Clearing hides the mark and keeps its entry, so it is looked up by the same owner and
        // must not be expected to vanish. Going home has to do the same, or the team would be left
        // with a flag whose owner is gone.
        Assert.True(near.teamModel.MarkPosData[owner].IsHide);
    }

    [Fact]
    public void The_big_map_offers_him_flags_only_while_he_watches_his_own_team()
    {
        string[] tools = ["img/btnMark", "img/btnClear", "Hint/Text", "Hint/OnlyLooks"];
        var hud = new HudRig(battle);
        Die(battle.Player);
        HudRig.Tap(EKey.M);
        // The four answers follow the order of `tools`: two buttons, the hint on their use, and
        // the hint that he can only look.
        Assert.Equal([true, true, true, false], Shown());
        foreach (var mate in (CharacterNetCore[])[near, bot, far]) Die(mate);
        // With his whole squad dead he has come to another team. This makes sure of it, as the
        // flipped answers below mean nothing otherwise.
        Assert.NotEqual(battle.Player.CharData.TeamId, Watched!.CharData.TeamId);
        Assert.Equal([false, false, false, true], Shown());

        // Asks the HUD anew at each call, so the same helper serves before and after the change.
        IEnumerable<bool> Shown() => tools.Select(tool => hud.Shows("BattleMap/bigMap/" + tool));
    }

    [Fact]
    public void His_panel_never_lies_over_the_open_map()
    {
        _ = new HudRig(battle);
        Die(battle.Player);
        AssertPanel(isShown: true);

        HudRig.Tap(EKey.M);
        // The change to the next player renews the panel while the map is open, which is the
        // moment at which it could come up over it.
        Die(near);
        Assert.Equal(bot, Watched);
        AssertPanel(isShown: false);
        HudRig.Tap(EKey.M);
        AssertPanel(isShown: true);

        static void AssertPanel(bool isShown) =>
            Assert.Equal((isShown, isShown), (HudRig.FindView("WatchBattleView/Panel")!.Active, HudRig.FindView("WatchBattleView/btnQuit")!.Active));
    }

    [Fact]
    public void When_nobody_else_lets_himself_be_watched_he_gets_his_result()
    {
        Die(battle.Player);
        Assert.Equal(near, Watched);
        // Near alone stays watchable, so he goes on being watched and his death leaves no
        // candidate at all.
        foreach (var other in (CharacterNetCore[])[far, bot, killer, stranger]) other.CharData.canBeWatchBattle = false;
        Die(near);
        TestBattle.RunUntil(() => HudRig.FindView("ResultView") != null, "the result", seconds: 5);
    }

    [Fact]
    public void He_can_choose_only_a_living_teammate_who_allows_it_and_opening_the_screen_chooses_nobody()
    {
        Die(battle.Player);
        // Opening the screen must not send a request of its own, since that would show up here as
        // a refusal.
        Assert.Empty(refusals);
        Assert.Equal(near, Watched);

        far.CharData.canBeWatchBattle = false;
        // Four requests that fail for four reasons: no such player, himself, a teammate who does
        // not allow it, and an enemy. They match the texts 304 to 307 in this order.
        foreach (var wanted in (uint[])[9999, battle.Player.NetId, far.NetId, killer.NetId]) Soul.RequestChangeWatchPlayer(wanted);
        battle.Run(seconds: 0.2);
        Assert.Equal(((int[])[304, 305, 306, 307]).Select(LanguageUtil.GetDescTextByKey), refusals);
        // The message on screen is the newest refusal, and none of the four has moved him away
        // from near.
        Assert.Equal(refusals[^1], HudRig.FindView("FlowMsgView/text")?.Get<Text>()!.Value);
        Assert.Equal(near, Watched);

        // With far barred there are two candidates, near and bot, so both keys lead from one to
        // the other and wrap round at the ends.
        foreach (var (key, next) in new[] { (EKey.D, bot), (EKey.D, near), (EKey.A, bot), (EKey.A, near) })
        {
            HudRig.Tap(key);
            Assert.Equal(next, Watched);
        }
        battle.Run(seconds: 1);
        far.CharData.canBeWatchBattle = true;
        var toNext = HudRig.FindView("WatchBattleView/Panel/Steps/btnNext")!.Get<Button>()!;
        // The second comes before the answer to the first.
        for (var press = 0; press < 2; press++) toNext.Click();
        battle.Run(seconds: 0.2);
        // The order is near, far, bot. The second press counts on from far, who was already asked
        // for, and reaches bot; counting from near, who is still watched, it would ask for far
        // twice. One more step wraps round to near.
        Assert.Equal(bot, Watched);
        HudRig.Tap(EKey.D);
        Assert.Equal(near, Watched);
        var list = HudRig.FindView("WatchBattleView/Panel/CDropdown")!;
        Assert.Equal("near", list.Node<Text>("Text").Value);
        // Asks only that near and far are among the rows, so further names in the list do no harm.
        Assert.Superset(new HashSet<string> { "near", "far" }, list.Node("ScrollView").GetAllInChildren<Text>().Select(static row => row.Value).ToHashSet());
        // Above the one whom he watches a mark would hang in the middle of the view.
        var marks = new HudRig(battle).ShownChildren("BattleTeam/Panel/kuang").Select(static mark => mark.Node<Text>("txtName").Value);
        Assert.DoesNotContain("near", marks);
        Assert.Contains("far", marks);
    }

    [Fact]
    public void He_is_offered_another_only_while_his_own_team_has_one()
    {
        // Gives the killer a living mate. The last row below would offer a change if the watched
        // player's team counted in place of the spectator's.
        battle.AddPlayer("killer's mate", "killer");
        // When far dies bot is still left to change to. Once bot is dead too near is the only one,
        // and the controls go although he is still watched.
        foreach (var (dies, watched, hasOther) in new[] { (battle.Player, near, true), (far, near, true), (bot, near, false), (near, killer, false) })
        {
            Die(dies);
            Assert.Equal(watched, Watched);
            var panel = HudRig.FindView("WatchBattleView/Panel")!;
            Assert.Equal((hasOther, hasOther), (panel.Node("Steps").Active, panel.Node<Text>("Dropdown/LabelChange").Enabled));
        }
    }

    [Fact]
    public void He_sees_the_speed_of_a_sprinter_whom_he_begins_to_watch_on_the_way()
    {
        const int Sprint = 60130001;
        Die(battle.Player);
        Watch(bot);
        // The sprint begins while bot is watched, so its start is missed. The effect has to come
        // from the state that near is found in.
        near.Buffer.ServerDoAddBuffer(Sprint);
        // Coming back to near a second time shows that leaving took the effect away without using
        // it up for good.
        foreach (var (next, isFast) in new[] { (near, true), (bot, false), (near, true) })
        {
            Watch(next);
            Assert.Equal(isFast, IsScreenBlurred());
        }
        // Long enough for the buff to run out by itself while near is watched, which must end the
        // effect as well.
        battle.Run(seconds: 5);
        Assert.False(IsScreenBlurred());

        void Watch(CharacterNetCore next)
        {
            Soul.RequestChangeWatchPlayer(next.NetId);
            battle.Run(seconds: 0.5);
            Assert.Equal(next, Watched);
        }

        static bool IsScreenBlurred() => GameMain.instance!.UIRootCanvas!.Transform.Children.Any(static shown => shown.SceneObject.Active && shown.Name.Contains("fx_buff_speed_screen"));
    }

    [Fact]
    public void He_looks_through_the_sights_of_whom_he_watches_and_learns_of_his_hits_and_kills()
    {
        // The rifle is given before the death, so near already holds it when the spectator
        // arrives.
        battle.Give(near, Arena.Rifle);
        Die(battle.Player);
        var hud = new HudRig(battle);
        var view = Soul.playerController!.m_FpCamera!;
        var usual = view.FieldOfView;
        // The second round starts from what the first one left, so a field of view or a hidden
        // body that was not restored is noticed.
        for (var time = 0; time < 2; time++)
        {
            Aim(true);
            Assert.Equal((true, false, true), (view.FieldOfView < usual, near.Actor.clientAvatarRenderable, near.Actor.IsAim));
            Aim(false);
            Assert.Equal((usual, true, false), (view.FieldOfView, near.Actor.clientAvatarRenderable, near.Actor.IsAim));
            Assert.False(hud["FreeSeeBtn"].Active);
        }
        // His own client shows his body again while the spectator's camera still comes out of his head.
        TestBattle.Command(near.Actor, "Cmd_SetCameraPars", new Vector3(0, 0.1f, -0.2f), Quaternion.Identity, Quaternion.Identity, true, 1f);
        battle.Run(seconds: 0.5);
        Assert.False(near.Actor.clientAvatarRenderable);
        // With his back to a wall his body is not in the way.
        ReportCamera(-0.3f, showsBody: false);
        battle.Run(seconds: 0.3);
        Assert.False(near.Actor.clientAvatarRenderable);

        // Adds and removes the same buff twice, to show that its icon can come back after it has
        // gone.
        for (var time = 0; time < 2; time++)
        {
            near.Buffer.ServerDoAddBuffer(SpeedBuff);
            battle.Run(seconds: 0.1);
            Assert.Single(hud.ShownChildren("BoxBuffer"));
            near.Buffer.ServerDoRemoveBuffer(SpeedBuff);
            battle.Run(seconds: 0.1);
            Assert.Empty(hud.ShownChildren("BoxBuffer"));
        }

        var news = new EventTrace().Of(Events.FireDamage).Of(Events.HUD_HIT_DAMAGE_TXT).Of(Events.CLIENT_BATTLE_INFO_EFFECT);
        // One hit by near and one on near. Together they must give the spectator two events, as if
        // he were near himself.
        stranger.SyncNetComp.TakeDamage(stranger.Transform.Position, DamagePart.Body, near.NetId, Arena.Rifle, 1);
        near.SyncNetComp.TakeDamage(near.Transform.Position, DamagePart.Body, stranger.NetId, Arena.Rifle, 1);
        battle.Run(seconds: 0.1);
        Assert.Equal(2, news.Take().Length);
        Arena.Fell(stranger, by: near);
        battle.Run(seconds: 0.1);
        Assert.Contains($"CLIENT_BATTLE_INFO_EFFECT {BattleInfoEffectType.NormalKill} 1", news.Lines);
        // The counter on the HUD shows near's kill, although the spectator himself has none.
        Assert.Equal("1", hud.Text("PeopleInfoBox/OutBox/OutTxt"));

        // Whose line is lost while he aims reports no more.
        Aim(true);
        battle.GuestOf(near).Disconnect();
        // The last camera report said aiming and hidden. When the connection is gone that must not
        // stay in force: the body shows again and the view goes back behind him.
        battle.Run(seconds: 1);
        Assert.Equal((near, true), (Watched, near.Actor.clientAvatarRenderable));
        Assert.InRange(Vector3.Distance(view.Transform.Position, near.Transform.Position), 3, 6);

        // Sends both things that near's client would send: the change of aim, and a camera at the
        // eyes without a body or 4 m behind with one. The 0.7 s let the view finish its move.
        void Aim(bool isAim)
        {
            TestBattle.Command(near.ItemNetComp, "Cmd_SwitchAimState", near.NetId, WeaponType.Assault, isAim);
            ReportCamera(isAim ? 0 : -4, showsBody: !isAim);
            battle.Run(seconds: 0.7);
        }

        void ReportCamera(float ahead, bool showsBody) =>
            TestBattle.Command(near.Actor, "Cmd_SetCameraPars", new Vector3(0, 1.6f, ahead), Quaternion.Identity, Quaternion.Identity, showsBody, 1f);
    }

    [Fact]
    public void Who_dies_while_he_aims_is_seen_to_fall_and_eyes_and_ears_go_on_to_the_next()
    {
        battle.Give(near, Arena.Rifle);
        Die(battle.Player);
        var view = Soul.playerController!.m_FpCamera!;
        // Taken before near aims, as the later checks compare with this value to see whether the
        // zoom is gone.
        var usual = view.FieldOfView;
        var ears = Scenes.FindComponent<AudioListener>()!.Transform;
        TestBattle.Command(near.ItemNetComp, "Cmd_SwitchAimState", near.NetId, WeaponType.Assault, true);
        // His own client looks from his eyes and hides his body meanwhile, and reports nothing after his death.
        TestBattle.Command(near.Actor, "Cmd_SetCameraPars", new Vector3(0, 0.1f, 0), Quaternion.Identity, Quaternion.Identity, false, 1f);
        battle.Run(seconds: 0.7);
        Assert.Equal((true, false), (view.FieldOfView < usual, near.Actor.clientAvatarRenderable));
        Assert.InRange(Vector3.Distance(ears.Position, near.Transform.Position), 0, 3);

        // Sets the state directly and does not call `Die`, which would run on past the moment in
        // which near is seen to fall.
        near.StateComp.ChangeCharState(EStateType.Died, ESubStateType.SurvivalDead);
        battle.Run(seconds: 0.6);
        Assert.Equal((near, usual, true), (Watched, view.FieldOfView, near.Actor.clientAvatarRenderable));
        Assert.InRange(Vector3.Distance(view.Transform.Position, near.Transform.Position), 3, 6);
        // The view has to look at the body from behind or above, although the last report had put
        // the camera into near's head.
        Assert.InRange(Maths.Angle(view.Transform.Forward, near.Transform.Position - view.Transform.Position), 0, 8);
        TestBattle.RunUntil(() => Watched != near && Watched != null, "the next", seconds: 10);
        battle.Run(seconds: 0.5);
        Assert.Equal(usual, view.FieldOfView);
        // The listener must have moved along with the view; near lies several metres from the next
        // one.
        Assert.InRange(Vector3.Distance(ears.Position, Watched!.Transform.Position), 0, 3);
    }

    [Fact]
    public void The_map_shows_him_no_gunfire_of_whom_he_watches()
    {
        Die(battle.Player);
        var tips = new EventTrace().Of(Events.MSG_UPDATE_MAP_AUDIO_TIPS);
        Surroundings.CheckFireAudio(near.NetId);
        Assert.Empty(tips.Lines);
        // The counterpart: a shot by somebody else does give a tip, so the empty trace above is
        // not due to a trace that hears nothing.
        Surroundings.CheckFireAudio(stranger.NetId);
        Assert.Single(tips.Lines);
    }

    [Fact]
    public void Escape_closes_the_box_about_the_watched_player_and_only_then_opens_the_menu()
    {
        Die(battle.Player);
        HudRig.Tap(EKey.Tab);
        var box = HudRig.FindView("WatchBattleView/Panel/boxInfo")!;
        Assert.True(box.Active);
        HudRig.Tap(EKey.Escape);
        // The first Escape may do only one thing. Had it reached the menu as well, a dialog would
        // already be open here.
        Assert.Equal((false, null), (box.Active, Dialog.Newest));
        HudRig.Tap(EKey.Escape);
        Assert.NotNull(Dialog.Newest);
    }

    [Fact]
    public void A_box_tells_the_rank_and_the_skills_of_whom_he_watches_and_explains_one_until_it_is_clicked_again()
    {
        const int Medic = 60121003, Runner = 60121007;
        near.CharData.showRankOnWatchBattle = near.CharData.showAvatarWatchBattle = true;
        near.CharData.lvRankId = 1103;
        near.CharData.curSex = 2;
        near.CharData.completeRoundNum = 12;
        // The stranger has no teammates, so this one blow kills him and gives near the single kill
        // that the box shows.
        Arena.Fell(stranger, by: near);
        Die(battle.Player);
        Soul.SyncCardSkillDataFirst([Medic, Runner]);
        // The marker announces skills that have not been looked at yet, and opening the box counts
        // as looking.
        var news = HudRig.FindView("WatchBattleView/Panel")!.Transform.FindBelow("fx_ui_05")!.SceneObject;
        Assert.True(news.Active);
        HudRig.Tap(EKey.Tab);
        Assert.False(news.Active);
        var box = HudRig.FindView("WatchBattleView/Panel/boxInfo")!;
        Assert.Equal("nv", box.Node<Image>("imgInfoTop/imgSex").Sprite?.Name);
        string Read(string path) => box.Node<Text>(path).Value;
        Assert.Equal(("near", "1", "12"), (Read("imgInfoTop/txtName"), Read("imgInfoBottom/rankData/txtKill"), Read("imgInfoBottom/rankData/txtCount")));
        Assert.True(box.Node("imgInfoBottom/rankData/compRankIcon").ActiveInScene);
        Assert.Contains(Scenes.FindComponents<AvatarChar>(), static figure => figure.SceneObject.Parent?.Name == "turntable");

        var cells = box.Node("imgInfoBottom/scrSkills/Viewport/content").Transform.Children.Where(static cell => cell.SceneObject.Active).ToArray();
        var explained = box.Node("imgInfoBottom/boxSkillInfo");
        // What is explained after each click on the cells 0, 1, 1, 4, 0: the second click on cell
        // 1 closes it, and cell 4 is empty because only two skills were sent.
        string[] shown = ["Medic", "Runner", "", "", "Medic"];
        foreach (var (click, cell) in ((int[])[0, 1, 1, 4, 0]).Index())
        {
            Assert.True(new KeyPointer(0).Tap(cells[cell].SceneObject));
            GameWorld.RunFrames(2);
            Assert.Equal(shown[click], explained.Active ? Read("imgInfoBottom/boxSkillInfo/txtSkillName") : "");
            // The frame round a cell has to agree with the text: one selected cell while something
            // is explained and none otherwise.
            Assert.Equal(shown[click] == "" ? [] : [cells[cell]], cells.Where(static each => each.SceneObject.Node("imgSelect").Active));
        }

        HudRig.Tap(EKey.Tab);
        Assert.False(box.Active);
        // The box is closed when the setting and the language change, so both must be picked up
        // when it opens again. The explanation left open before must be gone by then.
        near.CharData.showRankOnWatchBattle = false;
        LanguageUtil.SetCurLanguage("简体中文");
        HudRig.Tap(EKey.Tab);
        Assert.Equal("段位", Read("imgInfoBottom/txtRankTitle"));
        Assert.Equal((false, true, false), (box.Node("imgInfoBottom/rankData").Active, box.Node("imgInfoBottom/boxHideRankData").Active, explained.Active));

        // Goes on to another player with the box open. It has to close, as it would otherwise show
        // near's data over far.
        Soul.RequestChangeWatchPlayer(far.NetId);
        battle.Run(seconds: 0.2);
        Assert.False(box.Active);
    }

    [Fact]
    public void Who_still_fights_is_not_told_what_a_spectator_sees()
    {
        Die(far);
        // Read from the server, because the host's own player is alive and has no soul of his own;
        // far is the one who watches.
        var soul = SoulOnServer!;
        var news = new EventTrace().Of(Events.FireDamage).Of(Events.HUD_HIT_DAMAGE_TXT);
        // The shot is dealt by the very player whom far watches. Far may be told of it, but the
        // trace listens at the host, who still fights and must hear nothing.
        stranger.SyncNetComp.TakeDamage(stranger.Transform.Position, DamagePart.Body, soul.curWatchNetId, Arena.Rifle, 1);
        battle.Run(seconds: 0.1);
        Assert.Empty(news.Lines);
    }

    [Fact]
    public void A_watched_player_who_is_added_as_a_friend_is_remembered_once()
    {
        Die(battle.Player);
        HudRig.Tap(EKey.Tab);
        var button = HudRig.FindView("WatchBattleView/Panel/boxInfo/btnAddFriend")!.Get<Button>()!;
        button.Clicked.Invoke();
        button.Clicked.Invoke();
        // The closing bracket is part of the text looked for, so a second entry from the second
        // click would fail the check.
        Assert.Contains($"\"Friends\":[\"{near.CharData.playerUID}\"]", Cache.GetString("Profile"));
    }

    [Fact]
    public void After_a_change_only_the_new_players_buffs_and_kills_arrive()
    {
        // Given before he begins to watch, so the first icon comes from the state that he finds
        // and not from news.
        near.Buffer.ServerDoAddBuffer(SpeedBuff);
        Die(battle.Player);
        var hud = new HudRig(battle);
        Assert.Single(hud.ShownChildren("BoxBuffer"));

        Soul.RequestChangeWatchPlayer(far.NetId);
        battle.Run(seconds: 0.2);
        // Near gets a new buff and a kill after the spectator has gone. Either would show up below
        // if he were still tied to near.
        near.Buffer.ServerDoAddBuffer(HuntersBuff);
        Arena.Fell(stranger, by: near);
        battle.Run(seconds: 0.2);
        Assert.Empty(hud.ShownChildren("BoxBuffer"));
        Assert.Equal(0, Soul.killNum);

        // The same buff as near's, now on far. The icon comes this time, so it is the owner that
        // decides and not the kind.
        far.Buffer.ServerDoAddBuffer(HuntersBuff);
        battle.Run(seconds: 0.2);
        Assert.Single(hud.ShownChildren("BoxBuffer"));
    }

    [Fact]
    public void One_who_died_while_away_comes_back_as_a_spectator_and_keeps_that_one_soul()
    {
        var guest = battle.GuestOf(near);
        guest.Disconnect();
        Die(near);
        // Near's client is gone when he dies, so no soul is made for him until somebody is there
        // to own it.
        Assert.Empty(CharacterManager.GetAllPlayerSoulsServer()!);

        // The second return finds the soul of the first. It has to be taken over, as
        // `Assert.Single` allows no other beside it.
        for (var returns = 0; returns < 2; returns++)
        {
            // Built from the earlier session, so the server can know him again as the same player
            // on a new connection.
            guest = new Guest(guest.Session);
            Assert.Equal(ServerErrorCode.OK, guest.Join("near", TestBattle.PlayerId));
            var soul = Assert.Single(CharacterManager.GetAllPlayerSoulsServer()!.Values);
            Assert.Equal((guest.Connection, bot.NetId), (soul.Owner, soul.curWatchNetId));
            guest.Disconnect();
            // Bot must not go on believing that he is watched when his only spectator has left.
            Assert.False(bot.CharData.IsBeWatch);
        }
    }

    [Fact]
    public void Whose_battle_ends_during_his_kill_cam_gets_his_result()
    {
        // The first blow downs him and the second kills him. `Die` would not do here, for it waits
        // until the kill-cam is over, and the battle has to end during it.
        for (var i = 0; i < 2; i++) Arena.Fell(battle.Player, by: killer);
        EventCenter.fire(Events.SERVER_END_BATTLE);
        TestBattle.RunUntil(() => HudRig.FindView("ResultView") != null, "the result");
    }

    [Fact]
    public void Who_stops_watching_sees_that_his_result_comes_however_long_the_backend_takes()
    {
        Die(battle.Player);
        // Ten thousand frames last far longer than the 2.5 s that the test allows, so the result
        // has to come without the backend's answer. The wait view fills the time until then.
        battle.Backend.DelayFrames = 10_000;
        HudRig.FindView("WatchBattleView/btnQuit")!.Get<Button>()!.Clicked.Invoke();
        battle.Run(seconds: 0.5);
        Assert.NotNull(HudRig.FindView("WaitView"));
        TestBattle.RunUntil(() => HudRig.FindView("ResultView") != null, "the result", seconds: 2);
        Assert.Null(HudRig.FindView("WaitView"));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void When_the_watched_player_does_not_appear_he_is_asked_whether_to_quit_and_the_rig_lives_on(bool isFirst)
    {
        const int Absent = 9999;
        if (isFirst)
        {
            for (var i = 0; i < 2; i++) Arena.Fell(battle.Player, by: killer);
            TestBattle.RunUntil(() => SoulOnServer != null, "his soul, of which his client hears in the next frame");
            // Done in the moment when the server has the soul and the client does not, so the
            // absent player is the first one the client hears of. The other case loses one whom it
            // was already watching.
            SoulOnServer!.ChangeWatchPlayer(Absent);
        }
        else
        {
            Die(battle.Player);
            Soul.ChangeWatchPlayer(Absent);
        }
        battle.Run(seconds: 2);
        Assert.NotNull(HudRig.FindView("WaitView"));
        battle.Run(seconds: 7);
        // The camera rig is tied to nobody after the failed change, so it does not go under with
        // the player it was following.
        Assert.Null(Soul.watchCameraObj!.Parent);
        Assert.Equal(LanguageUtil.GetDescTextByKey(284), HudRig.FindView("MessageView/box/text")!.Get<Text>()!.Value);

        battle.Run(seconds: 1);
        // Confirms the question, and quitting leads to his result.
        HudRig.Tap(EKey.Enter);
        TestBattle.RunUntil(() => HudRig.FindView("ResultView") != null, "the result", seconds: 5);
    }

    /// <summary>Downed, finished, and the kill-cam over.</summary>
    void Die(CharacterNetCore player)
    {
        // Two blows, as a member of a squad is only downed by the first. The short run between
        // them lets that state take hold.
        Arena.Fell(player, by: killer);
        battle.Run(seconds: 0.1);
        Arena.Fell(player, by: killer);
        Assert.Equal(EStateType.Died, player.StateComp.CurStateType);
        // Longer than the kill-cam, so that the spectator has already been moved on when the
        // method returns. Someone who needs the moments right after the death has to fell the
        // player himself.
        battle.Run(seconds: 5.5);
    }
}
