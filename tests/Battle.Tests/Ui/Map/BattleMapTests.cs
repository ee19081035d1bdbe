/*
 * Runs whole battles with their HUD and checks the survival map: the corner picture, the big map,
 * the compass, the poison bar, the news and the team's markers. A case places players or fires an
 * event, lets some frames or seconds pass so that the widgets catch up, and then reads positions
 * and texts from the widget tree. Expected places come from one conversion of metres into units of
 * the picture. Pixels on screen are compared instead where a click or a zoomed picture is
 * concerned.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Combat;
using Tavrin.Content;
using Tavrin.Engine;
using Tavrin.Items;
using Tavrin.Ui;
using Tavrin.World;
using static Tavrin.Battle.Tests.MapRulesTests;

namespace Tavrin.Battle.Tests;

public sealed class BattleMapTests
{
    const string Corner = "BattleMap/littleMap/recLittleMap/map", Big = "BattleMap/bigMap/recBigMapMask/map";
    const string Compass = "BattleMap/bgCompass/Compass", Bar = "BattleMap/littleMap/bgPoisonHint";
    /// <summary>
    /// The picture is 1080 units wide for 1600 metres, which makes 0.675 units a metre.
    /// </summary>
    const float UnitsPerMetre = 1080f / 1600;

    /// <summary>
    /// East becomes x and north becomes y, and height is dropped: (1000, 0, 400) lies at (675,
    /// 270).
    /// </summary>
    static Vector2 OnMap(Vector3 place) => new Vector2(place.X, place.Z) * UnitsPerMetre;

    static Vector2 At(SceneObject widget) => widget.Rect!.AnchoredPosition;

    /// <summary>
    /// The three sizes differ in shape as well as in number of pixels, so a wrong step between
    /// screen and canvas shows up in at least the stretched ones.
    /// </summary>
    [Theory, InlineData(1280, 720), InlineData(2560, 1080), InlineData(1024, 768)]
    public void A_flag_stands_where_the_zoomed_picture_was_clicked_and_the_compass_points_to_it(int width, int height)
    {
        var hud = new HudRig(TestBattle.Survival());
        Screen.Resize(width, height);
        var start = hud.Player.Transform.Position;
        // The odd yaw lies on no label of the compass, so a strip that only snaps to its labels
        // would fail.
        hud.Battle.Place(hud.Player, start, yaw: 47.3f);
        HudRig.Tap(EKey.M);
        hud["BattleMap/bigMap/img/btnIncrease"].Get<Button>()!.Click();

        // Due east, with half a metre to spare so that small errors do not turn the 200 of the
        // text into 199.
        var landmark = OnMap(start + new Vector3(200.5f, 0, 0));
        var middle = Canvas.WorldToScreen(hud[Big].Transform.TransformPoint(new(540, 540, 0)));
        // A drag of 60 pixels to the left. It must carry the picture along and, although it ends
        // with a release, set no flag.
        HudRig.Touch(0, middle);
        HudRig.Touch(0, middle - new Vector2(60, 0));
        HudRig.Touch(0, middle - new Vector2(60, 0), isDown: false);
        Assert.False(hud.Shows($"{Big}/recFlag/flag"));
        AssertNear(middle - new Vector2(60, 0), Canvas.WorldToScreen(hud[Big].Transform.TransformPoint(new(540, 540, 0))), within: 1);

        // Worked out only now, as zoom and drag have both changed where the landmark is on the
        // screen.
        var pixel = Canvas.WorldToScreen(hud[Big].Transform.TransformPoint(new(landmark, 0)));
        HudRig.Touch(0, pixel);
        HudRig.Touch(0, pixel, isDown: false);
        AssertNear(landmark, At(hud[$"{Big}/recFlag/flag"]));
        HudRig.Tap(EKey.M);

        // The distance is that of the landmark, while "NE" is the player's own heading, 47.3
        // degrees being close to 45.
        Assert.Equal(("200m", "NE"), (hud.Text($"{Compass}/CompassFlag/Text"), hud.Text("BattleMap/bgCompass/PointTxt/Text")));
        // The strip may hold the label more than once, so the x of each is gathered and one of
        // them has to meet the flag.
        var east = hud[$"{Compass}/Window"].GetAllInChildren<Text>().Where(static label => label.Value == "E").Select(static label => Canvas.WorldToScreen(label.Transform.Position).X);
        var headings = hud[$"{Compass}/Window"].GetAllInChildren<Text>().ConvertAll(static label => label.Value);
        // Labels are 15 degrees apart, with E in the place of 90.
        Assert.Equal(["75", "E", "105"], headings.GetRange(headings.IndexOf("E") - 1, 3));
        Assert.Contains(east, x => MathF.Abs(x - hud.PixelOf($"{Compass}/CompassFlag").X) < 1);
        // The strip has 4 units a degree, so the flag is (90 - 47.3) * 4 = 170.8 from its middle.
        Assert.Equal((90 - 47.3f) * 4, At(hud[$"{Compass}/CompassFlag"]).X, 1f);
        AssertNear(hud.PixelOf("BattleMap/littleMap"), hud.PixelOf($"{Corner}/recAllArrow/recArrow"));
    }

    [Fact]
    public void The_name_of_a_place_can_be_read_above_the_flag_that_is_set_on_it()
    {
        var hud = new HudRig(TestBattle.Survival());
        HudRig.Tap(EKey.M);
        var place = hud.PixelOf($"{Big}/recMapLang/Sawmill");
        HudRig.Touch(0, place);
        HudRig.Touch(0, place, isDown: false);
        // Time for the flag to appear and its distance to be written.
        hud.Battle.Run(seconds: 0.1);
        Assert.Matches("^[0-9]+m$", hud.Text($"{Big}/recFlag/flag/distance"));
        Assert.True(Bottom($"{Big}/recMapLang/Sawmill/Text") >= Top($"{Big}/recFlag/flag/distance"), "the distance covers the name");

        // The lower edge of the name against the upper edge of the distance, both taken through
        // their transforms so that they can be compared whatever their parents are.
        float Bottom(string text) => hud[text].Rect!.TransformPoint(new(hud[text].Rect!.Area.Min, 0)).Y;
        float Top(string text) => hud[text].Rect!.TransformPoint(new(hud[text].Rect!.Area.Max, 0)).Y;
    }

    [Fact]
    public void The_hint_keeps_off_the_players_own_marker()
    {
        var hud = new HudRig(TestBattle.Survival());
        HudRig.Tap(EKey.M);
        // Near the southern edge, in the middle and near the northern edge of the 1600 metres, as
        // the hint has to make way wherever the marker comes close to it.
        foreach (var north in new[] { 60, 800, 1540 })
        {
            hud.Battle.Place(hud.Player, new Vector3(900, 300, north));
            GameWorld.RunFrames(3);
            Assert.True(MathF.Abs(hud.PixelOf("BattleMap/bigMap/Hint").Y - hud.PixelOf($"{Big}/recAllArrow/recArrow").Y) > 25, $"{north} m north");
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_picture_of_the_map_is_let_go_with_the_battle(bool isArena)
    {
        var battle = isArena ? TestBattle.Against() : TestBattle.Survival();
        // Shows that the picture was in use at all; otherwise its absence after leaving would
        // prove nothing.
        Assert.Contains(ResManager.UsedAssets, IsMap);
        battle.Leave();
        Assert.DoesNotContain(ResManager.UsedAssets, IsMap);

        static bool IsMap(string path) => path.Contains("/Texture/Map/");
    }

    [Fact]
    public void The_big_maps_buttons_find_mark_and_clear_the_players_own_place()
    {
        const string Arrow = Big + "/recAllArrow/recArrow", Flag = Big + "/recFlag/flag";
        var hud = new HudRig(TestBattle.Survival());
        hud.Battle.Place(hud.Player, hud.Player.Transform.Position + new Vector3(100, 0, 50), yaw: 90);
        HudRig.Tap(EKey.M);
        // Zoomed in twice first, because the whole picture fills its window and could not be moved
        // to centre on him.
        Click("btnIncrease", "btnIncrease", "btnAddress");
        var window = hud["BattleMap/bigMap/recBigMapMask"].Rect!;
        AssertNear(Canvas.WorldToScreen(window.TransformPoint(new(window.Area.Center, 0))), hud.PixelOf(Arrow), within: 1);
        // A yaw of 90 turns clockwise and the picture's z angle runs the other way, hence -90.
        Assert.Equal(0, Maths.DeltaAngle(-90, hud[Arrow + "/inArrow"].Transform.Euler.Z), tolerance: 1);
        // Marking has to work again after clearing. Each round also zooms out once, which undoes
        // the two steps from above and leaves the scale at 1.
        for (var again = 0; again < 2; again++)
        {
            Click("btnMark");
            AssertNear(hud.PixelOf(Arrow), hud.PixelOf(Flag), within: 1);
            Click("btnDecrease", "btnClear");
            Assert.False(hud.Shows(Flag));
        }
        Assert.Equal(1, hud[Big].Transform.LocalScale.X);
        Click("btnClose");
        Assert.True(hud.Shows(Corner));

        void Click(params string[] buttons)
        {
            foreach (var button in buttons) hud["BattleMap/bigMap/img/" + button].Get<Button>()!.Click();
            // The buttons are clicked without a pause between them, and only then does time pass.
            GameWorld.Run(seconds: 0.2);
        }
    }

    [Fact]
    public void An_energy_sword_is_on_the_map_until_somebody_draws_it()
    {
        var hud = new HudRig(TestBattle.Survival());
        var (bearer, _) = (hud.Battle.AddPlayer("bearer"), hud.Battle.AddPlayer("other"));
        hud.Battle.Begin();
        // Far enough from the player that the mark cannot be mistaken for his own place.
        var place = hud.Player.Transform.Position + new Vector3(300, 0, 0);
        var sword = GoodsCreator.SpawnGoods<EnergySwordGoodsBehaviour>(Const.EnergySwordId, RESOURCES_RES_NAME.COMMON_ENERGY_SWORD_GOODS, place, Vector3.Zero, count: 0)!;
        HudRig.Tap(EKey.M);
        hud.Battle.Run(1.2);
        AssertNear(OnMap(place), At(Assert.Single(Marks())));

        hud.Battle.Place(bearer, place);
        // Goes in as the bearer's own command, after he has been put where the sword lies.
        TestBattle.Command(bearer.SyncNetComp, "Cmd_DrawEnergySword", sword.Get<Item>()!.NetId, 1f);
        hud.Battle.Run(2);
        Assert.Empty(Marks());

        // Beside his box it lies as ordinary goods.
        hud.Battle.Place(bearer, place + new Vector3(100, 0, 0));
        AgainstScoreTests.Kill(bearer, by: hud.Player);
        hud.Battle.Run(2);
        // Shows that he has really lost the sword. Were it still his, the missing mark would say
        // nothing about goods on the ground.
        Assert.Equal(Item.Nobody, sword.Get<Item>()!.OwnerId);
        Assert.Empty(Marks());

        // Reads the children anew at each use, and leaves out marks that exist but are hidden.
        IEnumerable<SceneObject> Marks() => hud[$"{Big}/recSwords"].Transform.Children.Select(static mark => mark.SceneObject).Where(static mark => mark.Active);
    }

    [Fact]
    public void The_poison_bar_tells_the_way_to_the_safe_zone()
    {
        var hud = new HudRig(TestBattle.Survival());
        var start = hud.Player.Transform.Position;
        // The event counts from the middle of the map, 800 metres in, and carries north in y, so
        // the place is converted from world coordinates.
        var player = new Vector3(start.X - 800, start.Z - 800, 0);
        Assert.False(hud.Shows(Bar));
        // The safe circle's edge is 200.5 - 100 = 100.5 metres ahead. The poison's edge is 400 -
        // 100 = 300 behind him, so he stands at 300 / 400.5, about 0.75 of the bar.
        Announce(safeEast: 200.5f, poisonEast: 100, poisonRadius: 400);
        Assert.True(hud.Shows(Bar));
        Assert.Equal("100m", hud.Text($"{Bar}/Slider/person/Text"));
        Assert.Equal(0.75f, At(hud[$"{Bar}/Slider/person"]).X / hud[$"{Bar}/Slider"].Rect!.Width, 0.01f);
        Assert.Equal(100.5f * UnitsPerMetre, hud[$"{Corner}/whiteline"].Rect!.Width, 0.1f);

        // Now he is 300 from the middle of a circle of 200 and so 100 metres out in the poison,
        // which puts him at the very start of the bar in the foe's colour.
        Announce(safeEast: 300, poisonEast: 300, poisonRadius: 200);
        Assert.Equal((0, UiLook.Foe), (At(hud[$"{Bar}/Slider/person"]).X, hud[$"{Bar}/Slider/person"].Get<Image>()!.Color));

        float LeftOf(string widget) => hud[widget].Transform.TransformPoint(new(hud[widget].Rect!.Area.Min, 0)).X;
        // At the start of the bar the text must not stick out over its left end.
        Assert.True(LeftOf($"{Bar}/Slider/person/Text") > LeftOf($"{Bar}/Slider"));

        // Only 50 metres from the middle of a circle of 100, he is inside, and nothing needs to
        // show him a way.
        Announce(safeEast: 50, poisonEast: 0, poisonRadius: 400);
        Assert.Equal(Color.White, hud[$"{Bar}/Slider/person"].Get<Image>()!.Color);
        Assert.False(hud.Shows($"{Corner}/whiteline") || hud.Shows($"{Compass}/recSafe") || hud.Shows($"{Bar}/Slider/person/Text"));

        void Announce(float safeEast, float poisonEast, float poisonRadius)
        {
            EventCenter.fire(Events.MAP_UPDATE_SAFE_TIME, new MapUpdateSafeModel
            {
                innerPos = player + Vector3.UnitX * safeEast,
                innerRadius = 100,
                outerPos = player + Vector3.UnitX * poisonEast,
                outerRadius = poisonRadius,
            });
            // The widgets are read after they have had two frames to follow the event.
            GameWorld.RunFrames(2);
        }
    }

    [Fact]
    public void Circles_route_and_bombs_lie_on_their_places_and_the_poisons_news_goes_first()
    {
        var hud = new HudRig(TestBattle.Survival());
        Vector3 place = new(1000, 0, 400), end = new(400, 300, 1200);
        // This event counts from the middle of the map and takes a full width of 160, while the
        // bombing below takes world coordinates and a radius of 80. Both must end up equally large
        // and in the same place.
        EventCenter.fire(Events.MAP_UPDATE_CIRCLE, "Safe", place - new Vector3(800, 0, 800), new Vector3(160));
        EventCenter.fire(Events.UpdateBombingArea, new Vector2(place.X, place.Z), 80, 5, 5);
        // The line is drawn between the two middle points. Its origin lies on the first of them
        // and its far end, at its own width, on the second.
        EventCenter.fire(Events.UPDATE_ROUTES, [Vector3.Zero, place, end, Vector3.Zero]);
        var route = hud[$"{Corner}/airLine"].Rect!;
        foreach (var widget in new[] { "switch/safe", "bombArea", "airLine" }) AssertNear(OnMap(place), OfPicture(hud[$"{Corner}/{widget}"].Transform.Position));
        AssertNear(OnMap(end), OfPicture(route.TransformPoint(new(route.Width, 0, 0))));
        Assert.All(["switch/safe", "bombArea"], circle => Assert.Equal(160 * UnitsPerMetre, hud[$"{Corner}/{circle}"].Rect!.Width, 0.1f));

        // Bombing is announced before and after the poison's news, so neither an earlier nor a
        // later one may stand beside it.
        EventCenter.fire(Events.StartBombing);
        EventCenter.fire(Events.UPDATE_REMAIN_SAFE_TIME, 30);
        EventCenter.fire(Events.StartBombing);
        Assert.Equal(["poison"], hud.ShownChildren("BattleMap/bgAnnounce").Select(static news => news.Name));
        // By now the news has slid in and is fully visible; after 1.5 seconds more it is gone.
        GameWorld.Run(seconds: 0.6);
        Assert.Equal((0, 1), (At(hud["BattleMap/bgAnnounce/poison"]).X, hud["BattleMap/bgAnnounce/poison"].Get<CanvasGroup>()!.Alpha));
        Assert.Equal("The circle shrinks in 30 seconds", PoisonsNews());
        GameWorld.Run(seconds: 1.5);
        Assert.Empty(hud.ShownChildren("BattleMap/bgAnnounce"));
        EventCenter.fire(Events.UPDATE_REMAIN_SAFE_TIME, 0);
        Assert.Equal("The circle is shrinking!", PoisonsNews());
        // The last countdown is shorter.
        foreach (var left in (int[])[25, 24]) EventCenter.fire(Events.UPDATE_REMAIN_SAFE_TIME, left);
        // The 24 that follows must not replace the text, or the news would start again with every
        // second.
        Assert.Equal("The circle shrinks in 25 seconds", PoisonsNews());

        string PoisonsNews() => hud["BattleMap/bgAnnounce/poison"].GetInChildren<Text>()!.Value;
        // Undoes the scrolling of the corner picture, so that places on it can be compared with
        // those of the map.
        Vector2 OfPicture(Vector3 world) => hud[Corner].Transform.InverseTransformPoint(world).AsVector2();
    }

    [Fact]
    public void A_revealed_enemys_marker_is_used_again_once_it_has_faded()
    {
        var hud = new HudRig(TestBattle.Survival());
        // The second comes while the first is still visible, so it needs a marker of its own.
        Reveal();
        Reveal();
        Assert.Equal(2, hud.ShownChildren($"{Corner}/recShowPos").Count);
        var made = hud[$"{Corner}/recShowPos"].Transform.ChildCount;
        // Longer than the one second for which the event asks.
        GameWorld.Run(seconds: 1.2);
        Reveal();
        // One is visible and the number of children has not grown, so an old marker was taken.
        Assert.Equal((1, made), (hud.ShownChildren($"{Corner}/recShowPos").Count, hud[$"{Corner}/recShowPos"].Transform.ChildCount));

        void Reveal() => EventCenter.fire(Events.MAP_SHOW_PLAYER_POSITION, 1f, hud.Player.NetId);
    }

    [Fact]
    public void A_shot_shows_beside_the_players_arrow_on_the_side_from_which_it_is_heard()
    {
        var battle = TestBattle.Survival();
        var enemy = battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        var start = hud.Player.Transform.Position;
        foreach (var side in new[] { 1, -1 })
        {
            battle.Place(enemy, start + new Vector3(side * 15, 0, 1));
            Surroundings.CheckFireAudio(enemy.NetId);
            GameWorld.RunFrames(2);
            // The widget turns about the middle of the ring, so it is the centre of its child, and
            // not its own position, that tells the side.
            var hint = Assert.Single(hud.ShownChildren($"{Corner}/AudioParent")).Child(0).Rect!;
            Assert.Equal(side, MathF.Sign(hint.TransformPoint(new(hint.Area.Center, 0)).X - hint.Parent!.Position.X));
            // Outlasts the hint, or the next round would find two of them.
            GameWorld.Run(seconds: 1.1);
        }
    }

    [Fact]
    public void A_team_mate_has_an_arrow_a_flag_a_card_and_a_mark_and_an_enemy_none()
    {
        const string Cards = "BattleTeam/Panel/recTeamParent/recTeam";
        var battle = TestBattle.Survival(teamSize: 2);
        var mate = battle.AddPlayer("mate", team: TestBattle.PlayerId);
        var enemy = battle.AddPlayer("enemy");
        var hud = new HudRig(battle.Begin());
        var start = hud.Player.Transform.Position;
        battle.Place(hud.Player, start);
        // The half metre keeps the distance text at 30 in spite of small errors.
        battle.Place(mate, start + new Vector3(0, 0, 30.5f));
        // The enemy marks the same place with the same command, so the single flag found below
        // also shows that his is kept from the player.
        foreach (var player in new[] { mate, enemy }) TestBattle.Command(player.Get<TeamInteraction>()!, "CmdOnTeamMateMark", false, player.NetId, new Vector2(100, 200));
        mate.CharDataOwner.HPModify(-70, 0, BattleDamageType.None, DamagePart.Body);
        battle.Run(seconds: 0.5);

        // The first arrow and the first card are the player's own.
        var arrow = hud.ShownChildren($"{Corner}/recAllArrow")[1];
        var card = hud.ShownChildren(Cards)[1];
        var mark = Assert.Single(hud.ShownChildren("BattleTeam/Panel/kuang"));
        AssertNear(OnMap(mate.Transform.Position), At(arrow));
        Assert.Equal(new(100, 200), At(Assert.Single(hud.ShownChildren($"{Corner}/recFlag"))));
        Assert.Equal((2, true, "30m"), (hud.ShownChildren(Cards).Count, card.Find("imgFlag")!.Active, mark.Find("txtDis")!.Get<Text>()!.Value));
        // 70 of 100 points are taken, which leaves 0.3 of the slider.
        Assert.Equal(0.3f, card.Find("slider")!.Get<Slider>()!.Value, 0.01f);
        foreach (var side in new[] { -1, 1 })
        {
            // Ten metres to either side while the player looks north, so the mark has to cross the
            // middle of the screen.
            battle.Place(mate, start + new Vector3(side * 10, 0, 30.5f));
            GameWorld.RunFrames(2);
            Assert.Equal(side, MathF.Sign(At(mark).X - Canvas.Size.X / 2));
        }
        // The same command takes the mark back when its first argument is true.
        TestBattle.Command(mate.Get<TeamInteraction>()!, "CmdOnTeamMateMark", true, mate.NetId, new Vector2(100, 200));
        GameWorld.RunFrames(2);
        Assert.Equal((0, false), (hud.ShownChildren($"{Corner}/recFlag").Count, card.Find("imgFlag")!.Active));

        // Straight behind him, and at 270 units well beyond the corner map's border. The arrow is
        // held at that border, and the mark goes to the bottom of the screen near its middle.
        battle.Place(mate, start - new Vector3(0, 0, 400));
        battle.Run(seconds: 0.5);
        Assert.True(arrow.Find("outArrow")!.Active);
        Assert.True(hud["BattleMap/littleMap"].Rect!.ContainsScreenPoint(Canvas.WorldToScreen(arrow.Transform.Position)));
        Assert.InRange(At(mark).X / Canvas.Size.X, 0.375f, 0.625f);
        Assert.InRange(At(mark).Y, 0, Canvas.Size.Y / 6);

        // The first hit only downs him.
        for (var hit = 0; hit < 2; hit++)
        {
            mate.CharDataOwner.TakeDamage(1000, BattleDamageType.PoisonDamage, 0, DamagePart.Body);
            battle.Run(seconds: 1);
        }
        Assert.Same(ResHelper.LoadSprite(MemberStates.IconOf((int)EStateType.Died)), arrow.Find("inArrow")!.Get<Image>()!.Sprite);
        // A dead mate shows his icon and no direction, although he still lies outside the corner
        // map.
        Assert.Equal((true, false), (arrow.Find("inArrow")!.Active, arrow.Find("outArrow")!.Active));

        battle.GuestOf(mate).Disconnect();
        battle.Run(seconds: 0.5);
        Assert.Same(ResHelper.LoadSprite(MemberStates.IconOf(MemberStates.Offline)), card.Find("recStatus/imgStatus")!.Get<Image>()!.Sprite);

        // A new team list without the mate. His arrow and mark must be destroyed and not just
        // hidden, and his card gives way to the new member's.
        EventCenter.fire(Events.UPDATE_TEAM_INFO, [new TeamData { NetId = enemy.NetId, Name = "Crow", TeamID = "other" }]);
        GameWorld.RunFrames(2);
        Assert.Equal("Crow", Assert.Single(hud.ShownChildren(Cards)).Find("txtName")!.Get<Text>()!.Value);
        Assert.Equal((true, true), (arrow.IsDestroyed, mark.IsDestroyed));
    }
}
