/*
 * Drives the widgets as a player would, with pointer, keys, text and wheel fed to Input, and
 * checks their state and what their listeners are told. Point and Press run frames after feeding,
 * because widgets react to input only as frames pass. Most coordinates are canvas units from the
 * centre, where a new widget sits unless it is moved. Expected lists hold the calls in order, so
 * an extra or missing notification fails a test as surely as a wrong value.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.UiWorld;

namespace Tavrin.Engine.Tests;

public class WidgetTests
{
    /// <summary>
    /// Made on first use, which also sets the window size that Point's coordinates depend on. The
    /// test framework makes a new instance for each test, so no canvas is shared.
    /// </summary>
    SceneObject canvas => field ??= NewCanvas();

    [Fact]
    public void A_slider_tells_only_real_changes_and_follows_the_pointer()
    {
        var slider = Widgets.Slider(canvas, 10, 20, 12);
        var told = new List<float>();
        // The value is noted before it is corrected, so the outer call's 20 comes ahead of the
        // nested call's 18.
        slider.Changed.Add(value =>
        {
            told.Add(value);
            // A listener may correct the value.
            if (value > 18) slider.Value = 18;
        });
        // The slider runs from 10 to 20 and starts at 12, so this is no change. The 50 after it is
        // cut to 20, and the 15 set quietly makes the next assignment no change either.
        slider.Value = 12;
        slider.Value = 50;
        slider.SetQuietly(15);
        slider.Value = 15;
        Assert.Equal([20, 18], told);
        slider.WholeNumbers = true;
        // The press at the middle means 15, which the slider already has. Only the drag to 75
        // tells something, rounded to 18.
        Point(0, 0, true);
        Point(75, 0, true);
        Point(75, 0, false);
        Assert.Equal([20, 18, 18], told);
        // The bar's share is (18 - 10) / (20 - 10) = 0.8. With a maximum of 26 the same value
        // gives 8 / 16 = 0.5.
        Assert.Equal(0.8f, slider.Bar!.AnchorMax.X);
        slider.Max = 26;
        Assert.Equal(0.5f, slider.Bar.AnchorMax.X);

        slider.SceneObject.Add<CanvasGroup>().Interactable = false;
        Point(0, 0, true);
        Assert.Equal(18, slider.Value);
    }

    /// <summary>
    /// Both the button and the group around it must allow the click, and either one alone can stop
    /// it.
    /// </summary>
    [Theory, InlineData(true, true, 1), InlineData(false, true, 0), InlineData(true, false, 0)]
    public void A_button_that_is_off_itself_or_with_its_panel_cannot_be_clicked(bool isOn, bool isPanelOn, int expected)
    {
        var clicks = 0;
        var button = Widgets.Button(canvas, "go");
        button.Clicked.Add(() => clicks++);
        button.Interactable = isOn;
        canvas.Add<CanvasGroup>().Interactable = isPanelOn;
        Point(0, 0, true);
        Point(0, 0, false);
        Assert.Equal(expected, clicks);
    }

    /// <summary>
    /// The first listener removes itself while the event is being raised. The one after it must
    /// still get its call in that round, and the second click must reach only that one.
    /// </summary>
    [Fact]
    public void A_listener_that_leaves_costs_nobody_a_call()
    {
        var log = "";
        var button = Widgets.Button(canvas, "go");
        button.Clicked.Add(Once);
        button.Clicked.Add(() => log += "always ");
        button.Click();
        button.Click();
        Assert.Equal("once always always ", log);

        void Once()
        {
            log += "once ";
            button.Clicked.Remove(Once);
        }
    }

    [Fact]
    public void A_listener_that_fails_costs_no_other_its_call()
    {
        var log = "";
        var toggle = Widgets.Toggle(canvas, "sound");
        toggle.Changed.Add(static _ => throw new InvalidOperationException("on purpose"));
        toggle.Changed.Add(on => log += on);
        // A second component on the same object fails as well, so each of the two clicks leaves
        // two errors, four in all. The toggle still changes and the later listener still hears it.
        toggle.SceneObject.Add<Grumpy>();
        for (var click = 0; click < 2; click++)
        {
            Point(0, 0, true);
            Point(0, 0, false);
        }
        Assert.Equal("TrueFalse", log);
        var errors = GameWorld.TakeErrors();
        Assert.Equal(4, errors.Count());
        Assert.All(errors, static error => Assert.Contains("on purpose", error));
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var group = canvas.Add<ToggleGroup>();
        var (a, b) = (Widgets.Toggle(canvas, "a", isOn: true), Widgets.Toggle(canvas, "b"));
        // Moved away from the centre, where the first toggle lies, so that a click meets just one
        // of them.
        b.SceneObject.Rect!.AnchoredPosition = new(0, 200);
        a.Group = b.Group = group;
        var told = new List<string>();
        a.Changed.Add(on => told.Add($"a {on}"));
        b.Changed.Add(on => told.Add($"b {on}"));
        Point(0, 200, true);
        Point(0, 200, false);
        // Clicking the toggle that is on changes nothing, since the group doesn't allow none yet.
        // Hence two entries and not more, with the old one going off before the new one goes on.
        Point(0, 200, true);
        Point(0, 200, false);
        Assert.Equal(["a False", "b True"], told);
        Assert.Equal(b, group.Current);
        Assert.False(a.Mark!.Enabled);
        group.AllowsNone = true;
        b.IsOn = false;
        Assert.Null(group.Current);

        b.IsOn = true;
        var late = Widgets.Toggle(canvas, "late", isOn: true);
        // A toggle that is already on when it joins takes over, and the group switches the former
        // one off.
        late.Group = group;
        Assert.Equal((false, late), (b.IsOn, group.Current));
    }

    [Fact]
    public void A_field_with_the_focus_takes_the_keys()
    {
        var field = Widgets.InputField(canvas, "name");
        var told = new List<string>();
        field.Changed.Add(text => told.Add(text));
        field.Ended.Add(text => told.Add($"end {text}"));
        // Nothing has the focus, so this text must be gone by the time the field is clicked.
        // Otherwise it would show up in the expected list.
        Input.FeedText("lost");
        Point(0, 0, true);
        Point(0, 0, false);
        Assert.Equal(field, InputField.Focused);
        // Each character is told on its own, which gives three entries for one feed.
        Input.FeedText("玩家x");
        GameWorld.RunFrames(1);
        Press(EKey.Backspace);
        // The caret now stands between the two characters, so the next Backspace takes the first
        // of them.
        Press(EKey.Left);
        Press(EKey.Backspace);
        Assert.Equal("家", field.Text);
        Assert.False(field.Placeholder!.Enabled);
        Press(EKey.Enter);
        Assert.Null(InputField.Focused);
        Assert.Equal(["玩", "玩家", "玩家x", "玩家", "家", "end 家"], told);

        field.Kind = EInputKind.Integer;
        field.MaxLength = 4;
        field.Text = "";
        field.Focus();
        // The dot and the letter are no part of an integer, and a minus counts only at the start.
        // That leaves -1255, which is cut to four characters.
        Input.FeedText("-1.b-255");
        GameWorld.RunFrames(1);
        Assert.Equal("-125", field.Text);
        Point(0, 300, true);
        Assert.Null(InputField.Focused);

        // He closes the window while he types.
        told.Clear();
        field.Focus();
        // The loop is told to quit before it runs, and the shutdown must still end the edit with
        // the text typed so far.
        FrameLoop.Quit();
        FrameLoop.Run();
        Assert.Equal(["end -125"], told);
    }

    [Fact]
    public void Text_is_selected_copied_cut_and_pasted_by_keys_and_mouse()
    {
        var field = Widgets.InputField(canvas, "name");
        field.MaxLength = 20;
        field.Focus();
        Input.FeedText("two red tigers");
        GameWorld.RunFrames(1);

        // Shift and Control with Left select the last word, which is then cut to the clipboard.
        Press(EKey.Left, EKey.LeftShift, EKey.LeftControl);
        Press(EKey.X, EKey.LeftControl);
        Assert.Equal(("two red ", "tigers"), (field.Text, Device.Clipboard));
        Press(EKey.Home);
        Press(EKey.V, EKey.LeftControl);
        // The result is 6 + 6 + 8 = 20 characters, exactly the maximum length.
        Press(EKey.V, EKey.LeftControl);
        Assert.Equal("tigerstigerstwo red ", field.Text);

        // The label serves to measure how wide the word is. The text begins with the word twice,
        // so a drag from one width to two widths from the left edge selects the second copy.
        var word = Widgets.Label(canvas, "tigers").PreferredWidth;
        var corners = new Vector3[4];
        field.Label!.Rect.GetWorldCorners(corners);
        Point(corners[0].X + word, 0, true);
        Point(corners[0].X + 2 * word, 0, true);
        Point(corners[0].X + 2 * word, 0, false);
        Assert.Equal(word, Assert.Single(field.Label.SceneObject.Find("selection")!.GetAll<Image>()).Rect.Width, tolerance: 1);
        // Typing replaces the selection, and the highlight must go with it.
        Input.FeedText(", ");
        GameWorld.RunFrames(1);
        Assert.Equal(("tigers, two red ", false), (field.Text, field.Label.SceneObject.Find("selection")!.Active));

        Press(EKey.A, EKey.LeftControl);
        Press(EKey.C, EKey.LeftControl);
        Press(EKey.Delete);
        Assert.Equal(("", "tigers, two red "), (field.Text, Device.Clipboard));

    }

    [Fact]
    public void Words_are_taken_whole_and_a_key_that_is_held_goes_on()
    {
        var field = Widgets.InputField(canvas, "name");
        field.Text = "two red tigers";
        field.Focus();
        Press(EKey.Home);
        // Control with Right stops before "red", and Control with Delete takes that word with the
        // space after it.
        Press(EKey.Right, EKey.LeftControl);
        Press(EKey.Delete, EKey.LeftControl);
        Assert.Equal("two tigers", field.Text);
        Press(EKey.End);
        var told = new List<string>();
        field.Changed.Add(told.Add);
        // The first character takes two UTF-16 units. It must arrive as one change and go with one
        // Backspace, never as half a pair.
        Input.FeedText("😀!");
        GameWorld.RunFrames(1);
        Assert.Equal(["two tigers😀", "two tigers😀!"], told);
        Press(EKey.Left);
        Press(EKey.Backspace);
        // There is room for half of it.
        field.MaxLength = field.Text.Length + 1;
        Input.FeedText("😀");
        GameWorld.RunFrames(1);
        Assert.Equal("two tigers!", field.Text);

        // Even turns press and odd ones release, making a double click 40 units from the left
        // edge, on the first word. The word is taken with its space: "six " replaces "two " and
        // leaves one space.
        for (var click = 0; click < 4; click++) Point(-field.SceneObject.Rect!.Width / 2 + 40, 0, click % 2 == 0);
        Input.FeedText("six ");
        GameWorld.RunFrames(1);
        Assert.Equal("six tigers!", field.Text);

        Press(EKey.End);
        Input.FeedKey(EKey.Backspace, true);
        // Within 0.3 seconds only the press itself deletes. The repeat starts later, and after 0.6
        // seconds two to six more characters are gone.
        GameWorld.Run(0.3);
        Assert.Equal("six tigers", field.Text);
        GameWorld.Run(0.3);
        Assert.InRange(field.Text.Length, 4, 8);
        Input.FeedKey(EKey.Backspace, false);
        GameWorld.RunFrames(1);
        // Read after the frame that sees the release. The whole second that follows must delete
        // nothing.
        var left = field.Text;
        GameWorld.Run(1);
        Assert.Equal(left, field.Text);
    }

    /// <summary>
    /// Notes where the caret stands in a wrapped text, then clicks those places and types a mark at
    /// each. This ties the caret's drawn position to the letter that a click finds.
    /// </summary>
    [Fact]
    public void A_click_finds_its_letter_in_each_row_of_a_long_text()
    {
        var field = Widgets.InputField(canvas, "story");
        field.SceneObject.Rect!.Size = new(200, 300);
        field.Label!.Wraps = true;
        field.Focus();
        Input.FeedText("first second third fourth");
        GameWorld.RunFrames(1);
        Press(EKey.Home);
        var places = new List<Vector3>();
        // The steps add up to 2, 8, 15 and 21 letters from the start.
        foreach (var letters in (int[])[2, 6, 7, 6])
        {
            for (var i = 0; i < letters; i++) Press(EKey.Right);
            // A point 10 units above the caret's origin, so that the click falls inside the row.
            places.Add(field.Label.SceneObject.Find("caret")!.Transform.TransformPoint(new(0, 10, 0)));
        }
        Assert.InRange(places.DistinctBy(static place => place.Y).Count(), 2, 4);

        foreach (var place in places)
        {
            Point(place.X, place.Y, true);
            Point(place.X, place.Y, false);
            Input.FeedText("!");
            // Longer than between the two clicks of a double one.
            GameWorld.Run(0.5);
        }
        // A mark pushes the rest of its row to the right. The second place was measured after
        // "se", but by the time it is clicked the letters have moved and it lies after "s". The
        // fourth shifts from "fo" to "f" in the same way.
        Assert.Equal("fi!rst s!econd th!ird f!ourth", field.Text);
    }

    /// <summary>
    /// Holds the other keys before the main one, and all in the same frame, so that the widget sees
    /// the combination. The second frame lets it see the release, without which the key would count
    /// as held.
    /// </summary>
    static void Press(EKey key, params ReadOnlySpan<EKey> with)
    {
        foreach (var held in with) Input.FeedKey(held, true);
        Input.FeedKey(key, true);
        GameWorld.RunFrames(1);
        Input.FeedKey(key, false);
        foreach (var held in with) Input.FeedKey(held, false);
        GameWorld.RunFrames(1);
    }

    [Fact]
    public void A_list_runs_on_and_springs_back_from_its_end()
    {
        var scroll = Widgets.ScrollView(canvas, new(400, 400));
        var content = scroll.Content!;
        content.Height = 1000;
        var told = new List<Vector2>();
        scroll.Changed.Add(told.Add);
        GameWorld.RunFrames(1);
        // The content is 600 units taller than the view. Its top counts as 1 and its end as 0, and
        // laying it out is no change to tell.
        Near(new(0, 1), scroll.NormalizedPosition);
        Assert.Empty(told);

        // One step of 20 units a frame gives the list a speed, which carries it at least 50 units
        // further after the release but not to the end at 600.
        for (var y = 0; y <= 100; y += 20) Point(0, y, true);
        Point(0, 100, false);
        var released = content.AnchoredPosition.Y;
        GameWorld.Run(2);
        Assert.InRange(content.AnchoredPosition.Y, released + 50, 599);
        Assert.Equal(scroll.NormalizedPosition, told[^1]);

        scroll.NormalizedPosition = new(0, 0);
        Near(new(0, 600), content.AnchoredPosition);
        Point(0, 0, true);
        Point(0, 30, true);
        // A second finger does not take it over.
        foreach (var y in (int[])[-100, -50]) Point(100, y, true, id: 1);
        Point(0, 230, true);
        // The finger has gone 230 units past the end, which would make 830 if the content followed
        // it fully. It has to lag behind, and after the release it returns to 600.
        Assert.InRange(content.AnchoredPosition.Y, 620, 750);
        Point(0, 230, false);
        GameWorld.Run(2);
        Near(new(0, 600), content.AnchoredPosition);

        scroll.Overscrolls = false;
        scroll.Velocity = new(0, 5000);
        GameWorld.Run(0.5);
        Near(new(0, 600), content.AnchoredPosition);
        // A move made from outside is noticed too: 300 of 600 units is the middle, 0.5.
        content.LocalPosition -= new Vector3(0, 300, 0);
        GameWorld.RunFrames(1);
        Near(new(0, 0.5f), told[^1]);
    }

    [Fact]
    public void A_list_that_lies_across_runs_by_hand_and_by_wheel_between_its_ends()
    {
        var scroll = Widgets.ScrollView(canvas, new(400, 400));
        (scroll.Horizontal, scroll.Vertical, scroll.Overscrolls) = (true, false, false);
        var content = scroll.Content!;
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 0), new(0, 1), new(0, 0.5f));
        (content.Size, content.AnchoredPosition) = (new(1000, 0), default);
        GameWorld.RunFrames(1);
        Point(100, 0, false, id: Pointer.Mouse);
        // One turn of the wheel is 120 units. Nine turns would make 1080, so the third number in
        // each direction is cut at an end: -120 - 1080 stops at -600, and -480 + 1080 stops at 0.
        foreach (var (turns, left) in ((float, float)[])[(-1, -120), (-9, -600), (1, -480), (9, 0)])
        {
            Input.FeedScroll(turns);
            GameWorld.RunFrames(1);
            Near(new(left, 0), content.AnchoredPosition);
        }

        // The drag is diagonal, yet only the horizontal part may count.
        for (var x = 0; x >= -100; x -= 20) Point(x, x, true);
        Point(-100, -100, false);
        GameWorld.Run(2);
        Assert.InRange(content.AnchoredPosition.X, -599, -130);
        Assert.Equal(0, content.AnchoredPosition.Y);

        foreach (var (from, to, rest) in ((int, int, float)[])[(-190, 190, 0), (190, -190, -600)])
        {
            // One pull covers 380 units, less than the 600 between the ends, so it takes several
            // to be sure of reaching one.
            for (var pull = 0; pull < 3; pull++)
            {
                for (var x = 0; x <= 10; x++) Point(from + (to - from) * x / 10, 0, true);
                Point(to, 0, false);
            }
            GameWorld.Run(2);
            Near(new(rest, 0), content.AnchoredPosition);
        }
    }

    [Fact]
    public void A_drop_down_opens_above_everything_and_closes_on_a_choice_or_a_click_beside_it()
    {
        var dropdown = Widgets.Dropdown(canvas, "low", "high");
        // It is added after the drop-down and covers heights -250 to -50, where both rows are
        // clicked. A list drawn in the ordinary order would lie beneath it.
        Box("cover", canvas, new(0, -150), new(400, 200));
        var told = new List<int>();
        dropdown.Changed.Add(told.Add);
        Click(0, 0);
        Assert.True(dropdown.IsOpen);
        Assert.Equal(["low", "high"], canvas.GetAllInChildren<DropdownRow>().Select(static row => row.Label!.Value));
        // The second row begins below the face of 64 units, a gap of 4 and a row of 52.
        Click(0, -32 - 4 - 52 - 20);
        Assert.Equal([1], told);
        Assert.Equal("high", dropdown.Caption!.Value);
        Assert.False(dropdown.IsOpen);
        Click(0, 0);
        // Far from both the face and the rows. This closes the list and tells nothing, as the next
        // expected list shows.
        Click(500, 300);
        Assert.False(dropdown.IsOpen);
        Click(0, 0);
        Click(0, -32 - 4 - 20);
        Assert.Equal([1, 0], told);
        Assert.Equal(("low", false), (dropdown.Caption.Value, dropdown.IsOpen));
        dropdown.ClearOptions();
        Assert.Equal("", dropdown.Caption.Value);

        static void Click(float x, float y)
        {
            Point(x, y, true);
            Point(x, y, false);
            GameWorld.RunFrames(1);
        }
    }

    [Fact]
    public void A_template_sets_widgets_before_they_are_created_and_copies_them()
    {
        var template = SceneObject.NewTemplate("bar", isRect: true);
        var bar = new SceneObject("fill", template).Add<Image>();
        bar.Fill = 0.5f;
        var slider = template.Add<Slider>();
        (slider.Value, slider.Max, slider.Bar) = (60, 100, bar.Rect);
        template.Rect!.Size = new(200, 20);
        var copy = template.Instantiate(canvas);
        Assert.Equal(60, copy.Get<Slider>()!.Value);
        Assert.Equal(copy.Find("fill")!.Rect, copy.Get<Slider>()!.Bar);
        Assert.Equal(0.6f, copy.Find("fill")!.Rect!.AnchorMax.X);
        Assert.Equal(0.5f, copy.Find("fill")!.Get<Image>()!.Fill);
    }

    [Fact]
    public void A_debug_panel_is_clicked_and_shields_what_lies_behind_it()
    {
        var clicks = 0;
        Widgets.Button(canvas, "behind", () => clicks++);
        var panel = new SceneObject("panel").Add<DebugPanel>();
        GameWorld.RunFrames(1);
        // The debug button is in the upper left of its area, from -100 to -40 across. The click at
        // the centre misses it but is still inside the area, so the widget behind must not get it.
        Point(-80, 80, true);
        Point(-80, 80, false);
        Point(0, 0, true);
        Point(0, 0, false);
        Assert.Equal((1, 0), (panel.Clicks, clicks));
        // With the panel gone, the same click at the centre reaches the button.
        panel.SceneObject.Destroy();
        GameWorld.RunFrames(2);
        Point(0, 0, true);
        Point(0, 0, false);
        Assert.Equal((1, 1), (panel.Clicks, clicks));
    }

    public class Grumpy : Component, IPointerClick
    {
        /// <summary>
        /// The same message as the failing listener's, so one check covers both kinds of error.
        /// </summary>
        public void OnPointerClick(PointerEvent e) => throw new InvalidOperationException("on purpose");
    }

    public class DebugPanel : Component
    {
        public int Clicks;

        protected override void OnDebugGui()
        {
            using (DebugGui.Area(new(-100, -100, 200, 200)))
            using (DebugGui.Row())
                if (DebugGui.Button("press", 60, 60)) Clicks++;
        }
    }
}
