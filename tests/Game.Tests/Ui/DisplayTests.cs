/*
 * Checks single widgets by building a small scene on a canvas, letting game time pass and reading
 * the components afterwards. Covered are a button's cool-down, shortened and scrolling texts, rank
 * badges, red dots and circles, and whether long names fit into shipped screens. Where the picture
 * itself matters, the test runs one frame and reads the vertices in Canvases.DrawList. Some tests
 * replace the config with a few rows or collect the logged errors.
 */
using System.Numerics;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Lobby;
using Tavrin.Ui;

namespace Tavrin.Game.Tests;

public class DisplayTests
{
    /// <summary>
    /// A fresh one for each case, since xunit makes a new instance of the class every time, so the
    /// draw list tests have only their own widget on it.
    /// </summary>
    readonly SceneObject canvas = Widgets.NewCanvas();

    [Fact]
    public void A_button_rests()
    {
        var button = Widgets.Button(canvas, "out");
        var cover = new SceneObject("mask", button.SceneObject).Add<Image>().SceneObject;
        var seconds = new SceneObject("seconds", cover).Add<Text>();
        var mask = cover.Add<ColdDownMask>();
        mask.target = button;
        // Of the 2 seconds, 1.5 are left after the first half second. After 1 second the mask is
        // half filled, and after 2.1 the button is free and the mask empty.
        mask.StartCD(2);
        GameWorld.Run(0.5);
        Assert.StartsWith("1.5", seconds.Value);
        GameWorld.Run(0.5);
        Assert.False(button.Interactable);
        Assert.Equal(0.5f, mask.Get<Image>()!.Fill, 0.02f);
        GameWorld.Run(1.1);
        Assert.Equal((true, 0), (button.Interactable, mask.Get<Image>()!.Fill));

        // Ended early or hidden, it lets go of the button too.
        mask.StartCD(2);
        mask.Clear();
        Assert.True(button.Interactable);
        mask.StartCD(2);
        mask.SceneObject.Active = false;
        Assert.True(button.Interactable);
        // The mask is still hidden here. A rest begun now must not lock the button, or nothing
        // visible would explain why it can't be pressed.
        mask.StartCD(2);
        Assert.True(button.Interactable);
    }

    [Theory, InlineData(false, "one two three four fi..."), InlineData(true, "one two three four five six seven eight nine...")]
    public void A_long_text_is_cut_to_what_fits_and_a_short_one_stays_whole(bool wraps, string shown)
    {
        var text = Widgets.Label(canvas, "");
        (text.Wraps, text.Rect.Size) = (wraps, new(300, 90));
        // The box is 300 by 90: without wrapping only one line counts, with it as many as the
        // height holds, so more words stay before the dots.
        text.SetShortened("one two three four five six seven eight nine ten eleven twelve thirteen fourteen");
        Assert.Equal(shown, text.Value);
        // The same label is used again, so nothing of the cut text may remain.
        text.SetShortened("short");
        Assert.Equal("short", text.Value);
    }

    [Theory]
    [InlineData("Lobby/LobbyView", "content/team/mates", "{0} is waiting for a match")]
    [InlineData("Lobby/MatchView", "box/state", "Waiting for {0}, {0}, {0} to press Play...")]
    [InlineData("Lobby/ResultView", "box/story", "of 17 teams  ·  {0} got you with Kestrel  ·  you lasted 11:39")]
    [InlineData("Lobby/ResultView", "box/invitation", "{0} wants to play Survival with you. Come along?")]
    [InlineData("Battle/AgainstResultView", "invitation", "{0} wants to play Survival with you. Come along?")]
    [InlineData("Battle/Score/PlayerRow", "txtName", "{0}")]
    public void The_longest_names_stay_within_their_place(string screen, string path, string words)
    {
        ComponentType.RegisterAll(typeof(ColdDownMask).Assembly);
        var whole = Assets.Load<SceneObject>($"Assets/GameAssets/UI/{screen}.prefab")!.Instantiate(canvas);
        var text = whole.Find(path)!.Get<Text>()!;
        // The name is made of W, a very wide letter, at the full length a name may have, and
        // stands wherever the sentence has {0}.
        text.Value = string.Format(words, new string('W', PlayerLimits.LettersOfName));
        // Who lists friends makes room for each line.
        var place = Vector2.Max(text.Rect.Size, new(0, text.FontSize * Font.LineHeight));
        // The text moves to the canvas before the screen is destroyed, as it would go with its
        // parent otherwise. After that only the text is drawn, and the vertices are its own.
        text.Transform.SetParent(canvas.Transform);
        whole.DestroyNow();
        (text.Rect.AnchorMin, text.Rect.AnchorMax, text.Rect.AnchoredPosition, text.Rect.Size) = (new(0.5f), new(0.5f), default, place);
        GameWorld.RunFrames(1);
        // The vertex array can be longer than what is in use, so only the counted part is looked
        // at.
        var drawn = Canvases.DrawList.Vertices[..Canvases.DrawList.VertexCount];
        Assert.NotEmpty(drawn);
        // The text sits in the middle of the canvas, so its place reaches half its size to each
        // side. Two units more are allowed.
        Assert.True(Array.TrueForAll(drawn, corner => MathF.Abs(corner.Position.X) <= place.X / 2 + 2 && MathF.Abs(corner.Position.Y) <= place.Y / 2 + 2));
    }

    [Fact]
    public void Ranks_have_badges()
    {
        // Two ranks are enough: 1305, which shows a number, and 1702, which shows a star instead.
        // Their icon names lead to no picture.
        Configs.cache = """
            *Rank^1305^Silver^0^0^0^0^0^0^min^small^icon^big^max^0^^0^0^0
            *Rank^1702^Star^0^0^0^0^0^0^min^small^icon^big^max^0^^0^0^0
            """;
        var o = new SceneObject("rank", canvas);
        var icon = new SceneObject("rankIcon", o).Add<Image>().SceneObject;
        var number = new SceneObject("rankNum", icon).Add<Image>().SceneObject;
        var star = new SceneObject("starImg", new SceneObject("nameBox", o)).Add<Image>().SceneObject;
        var badge = o.Add<CompRankIcon>();
        badge.RefreshIcon(1305, 2, true);
        // The icon "small" can't be loaded, which is the one error expected. The number's picture
        // must be set all the same.
        Assert.Contains("small", Assert.Single(GameWorld.TakeErrors()));
        Assert.Same(Assets.Load<Sprite>("Assets/GameAssets/UI/Texture/GUI/rank/BaiYing_05.png"), number.Get<Image>()!.Sprite);
        Assert.Equal((new Vector3(0, -31, 0), new Vector3(0.6f, 0.6f, 1), true), (number.Transform.LocalPosition, number.Transform.LocalScale, number.Active));
        Assert.False(star.Active);

        badge.RefreshIcon(1702, 3, false);
        Assert.Equal((false, true), (number.Active, star.Active));
        // Throws away the error about the second icon, so that Assert.Single sees only the one
        // about the unknown rank 9.
        GameWorld.TakeErrors();
        badge.RefreshIcon(9, 3, false);
        Assert.Contains("段位id错误：9", Assert.Single(GameWorld.TakeErrors()));
    }

    [Fact]
    public void Long_texts_scroll()
    {
        var box = new SceneObject("box", canvas);
        box.Rect!.Size = new(100, 40);
        var label = Widgets.Label(box, "");
        label.Wraps = false;
        // Keeps the label as wide as its text. The overhang is measured from that width, so a
        // fixed one would never scroll.
        label.SceneObject.Add<ContentSizeFitter>().Horizontal = EFit.Preferred;
        var scroll = box.Add<AutoScrollText>();
        scroll.Speed = 100;
        scroll.text = "ok";
        // Text that fits stays where it is, even after the time in which a long one would have
        // begun to move.
        GameWorld.Run(3);
        Assert.Equal(0, label.Rect.AnchoredPosition.X);
        scroll.text = "A text that is much too long for its box";
        var overhang = label.Rect.Width - 100;
        Assert.True(overhang > 100);
        // The label rests for 1 second and then moves 100 units a second. An overhang of 150 would
        // take 1 + 1.5 seconds, and 0.1 is added for the frames.
        GameWorld.Run(1 + overhang / 100 + 0.1);
        Assert.Equal(-overhang, label.Rect.AnchoredPosition.X, 0.01f);
        GameWorld.Run(1);
        // A second after reaching the end the label is back at its start.
        Assert.Equal(0, label.Rect.AnchoredPosition.X);
        // Nothing moves a box that was hidden meanwhile.
        GameWorld.Run(1 + overhang / 100);
        // The box is hidden in the midst of a round. The label must be found at its start, and 3
        // more seconds must not move it.
        box.Active = false;
        GameWorld.Run(3);
        Assert.Equal(0, label.Rect.AnchoredPosition.X);
    }

    [Fact]
    public void Red_dots_count_or_mark()
    {
        var o = new SceneObject("dot", canvas);
        var background = new SceneObject("imgBg", o).Add<Image>().SceneObject;
        var mark = new SceneObject("imgMark", background).Add<Image>().SceneObject;
        var number = new SceneObject("labNum", background).Add<Text>();
        var dot = o.Add<RedPointNode>();
        // The dot is hidden from the moment the component is added, before any state is set.
        Assert.False(background.Active);
        // Without a type set, a count of 3 shows only the mark. With withNum the same call shows
        // the number and hides the mark.
        dot.RefreshState(true, 3);
        Assert.Equal((true, true), (background.Active, mark.Active));
        dot.rpType = RedPointType.withNum;
        dot.RefreshState(true, 3);
        Assert.Equal(("3", false), (number.Value, mark.Active));
        dot.RefreshState(false, 0);
        Assert.False(background.Active);
    }

    /// <summary>A step has one triangle, and two in a ring.</summary>
    [Theory]
    [InlineData(0.5f, true, 179)]
    [InlineData(1, false, 720)]
    [InlineData(0, true, 0)]
    public void Circles_are_drawn_in_steps(float amount, bool isFilled, int triangles)
    {
        var shape = new SceneObject("circle", canvas).Add<DrawSquald>();
        (shape.FillAmount, shape.fill) = (amount, isFilled);
        GameWorld.RunFrames(1);
        // Three indices make a triangle. The full ring has 720 of them, two to a step, which is
        // 360 steps for the whole circle.
        Assert.Equal(triangles * 3, Canvases.DrawList.IndexCount);
        // A filled shape may have corners anywhere from the centre to the radius of 50. In a ring
        // they must lie between 45 and 50, with 0.1 to spare.
        foreach (var vertex in Canvases.DrawList.Vertices.AsSpan(0, Canvases.DrawList.VertexCount))
            Assert.InRange(vertex.Position.Length(), isFilled ? 0 : 44.9f, 50.1f);
    }
}
