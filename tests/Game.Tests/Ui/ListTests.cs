/*
 * Checks the scrolling lists, which create rows only for records near the view and use them again.
 * The tests build a ScrollView with ListView.New, put a CScrollView, CTalkScroll or CDropdown on
 * top and compare rows and positions with values worked out by hand. Rows are TestRow objects,
 * which note what happens to them in the static list TestRow.Calls, so a test clears it before the
 * steps it wants to see. One test makes thousands of random changes and compares the list with a
 * simple model after each.
 */
using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Game.Tests;

public class ListTests
{
    /// <summary>
    /// The list of calls is static and outlives a test, while xunit runs this constructor before
    /// each case.
    /// </summary>
    public ListTests() => TestRow.Calls.Clear();

    /// <summary>The records in view at some places of a grid of two columns, 100 × 100 with gaps of 10, seen 300 × 500.</summary>
    [Theory]
    [InlineData(7, 0, 0, 6, 430)]
    [InlineData(40, 0, 0, 9, 2190)]
    [InlineData(40, 115, 2, 11, 2190)]
    [InlineData(40, 1690, 30, 39, 2190)]
    [InlineData(40, 1700, 30, 39, 2190)]
    [InlineData(40, -50, 0, 9, 2190)]
    public void Shows_the_records_in_view(int count, float scrolled, int first, int last, float length)
    {
        var scroll = ListView.New(new(300, 500), new(100), new(10));
        var list = New(scroll, count);
        // Positions are absolute and needn't start at 0, so the distance is added to where the
        // list stands.
        list.SetPositionForce(list.GetPosition() + scrolled);
        // Seven records make 4 lines: 4 × 100 + 3 × 10 = 430. Forty make 20 lines, 2190 high.
        Assert.Equal(length, scroll.Content!.Height);
        Assert.Equal(Enumerable.Range(first, last - first + 1), Enumerable.Range(0, count).Where(i => list.GetItemByIndex(i) != null));
        if (list.GetItemGameObjectByIndex(4) is { } row) Assert.Equal(new Vector3(0, -220, 0), row.Transform.LocalPosition);
    }

    [Fact]
    public void Null_is_no_record_and_no_list()
    {
        var list = New(ListView.New(new(300, 500), new(100)), 0);
        list.dataSource = null;
        list.AddArray(null);
        list.AddArray(["a", null!]);
        list.RefreshAll();
        // Only the record "a" is shown. The null beside it keeps its index, but its row stays
        // inactive and hears nothing. Repeats are left out because RefreshAll may show a row
        // again.
        Assert.Equal(["show 0 a"], TestRow.Calls.Distinct());
        Assert.False(list.GetItemGameObjectByIndex(1)!.Active);
    }

    /// <summary>Whatever happens to a list, each record that shows even a little has its row, in its place, and no other.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Ten_thousand_changes_never_show_a_wrong_row(bool isVertical, bool isTalk)
    {
        // A fixed seed makes the same changes in every run, so a failure can be repeated.
        Randoms.Seed(5);
        var cell = isTalk ? new Vector2(260, 60) : new Vector2(80, 70);
        var view = new Vector2(270, 310);
        var scroll = ListView.New(view, cell, isTalk ? new(0, 4) : new(7, 9), 12, isVertical);
        var lines = new List<int>();
        var talk = isTalk ? new CTalkScroll<string, int, TestRow>(scroll, scroll, 0) : null;
        var list = talk ?? new CScrollView<string, int, TestRow>(scroll, scroll, 0);
        // The list is handed over once and changed in place later, so the talk list must read from
        // this very object.
        talk?.SetLineInfo(32, lines);
        var records = new List<string>();
        // The same goes for the records: Add, Remove and Sort on the list change this object, and
        // Check reads it as the truth.
        list.dataSource = records;
        var number = 0;
        for (var step = 0; step < 10000; step++)
        {
            var at = records.Count == 0 ? 0 : Randoms.Range(0, records.Count);
            switch (Randoms.Range(0, 9))
            {
                // Three of nine draws add and two remove, so the list tends to grow until the
                // limit of 200. A draw whose condition fails changes nothing, but is still
                // checked.
                case 0 or 1 or 2 when records.Count < 200:
                    // The line count goes in before the record, because Add may lay out the rows
                    // at once and needs the new height by then.
                    lines.Insert(at, Randoms.Range(0, 6));
                    list.Add($"{number++}", at);
                    break;
                case 3 or 4 when records.Count > 0:
                    lines.RemoveAt(at);
                    list.Remove(at);
                    break;
                case 5:
                    // Numbers and line counts part, which is no matter here.
                    list.Sort(static (a, b) => string.CompareOrdinal(a, b));
                    break;
                // The range reaches beyond both ends at times, so positions outside the content
                // are tried too.
                case 6: list.SetPosition(Randoms.Range(-3000f, 3000f)); break;
                case 7: list.SetPositionForce(list.GetPosition() + Randoms.Range(-90f, 90f)); break;
                case 8 when records.Count > 0:
                    // Whatever was in view before, the record asked for must have a row straight
                    // afterwards.
                    list.ShowIndex(at);
                    Assert.NotNull(list.GetItemByIndex(at));
                    break;
            }
            Check();
        }
        // Up to 200 records share fewer than 40 row objects, hidden ones included.
        Assert.True(scroll.Content!.Children.Count < 40, "Rows are used again.");

        void Check()
        {
            var content = scroll.Content!;
            // Three across would need 12 + 3 × 80 + 2 × 7 + 12 = 278 of the 270 there are, so a
            // line has two. Sideways, three fit into the height of 310: 12 + 3 × 70 + 2 × 9 + 12 =
            // 252.
            var perLine = isTalk ? 1 : isVertical ? 2 : 3;
            // How far the content has moved from the upper left corner of the view, whose origin
            // is its middle.
            var offset = content.LocalPosition.AsVector2() - new Vector2(-view.X / 2, view.Y / 2);
            var shown = 0;
            var extra = 0f;
            for (var i = 0; i < records.Count; i++)
            {
                var (line, place) = Math.DivRem(i, perLine);
                // The upper left corner where the row belongs, after a margin of 12. The steps are
                // size plus gap: 60 + 4 for messages, 80 + 7 across and 70 + 9 down for the grid.
                var corner = isTalk ? new Vector2(12, -12 - i * 64 - extra)
                    : isVertical ? new Vector2(12 + place * 87, -12 - line * 79) : new Vector2(12 + line * 87, -12 - place * 79);
                var height = cell.Y + (isTalk ? lines[i] * 32 : 0);
                // Added only after the corner is worked out, as a message is pushed down by the
                // further lines of those before it, not by its own.
                extra += height - cell.Y;
                var item = list.GetItemByIndex(i);
                if (item != null)
                {
                    shown++;
                    Assert.Equal((i, records[i], records[i]), (item.GetIndex(), item.GetData(), item.Item.Shown));
                    Assert.True(Vector2.Distance(corner, item.GetGameObject().Transform.LocalPosition.AsVector2()) < 0.01f);
                    Assert.True(item.GetGameObject().Active);
                }
                // The distance from the start of the view to the near edge of the record, along
                // the way the list scrolls.
                var from = isVertical ? -corner.Y - offset.Y : corner.X + offset.X;
                var isInView = from + (isVertical ? height : cell.X) > 0.1f && from < (isVertical ? view.Y : view.X) - 0.1f;
                // This holds in one direction only: a record in view needs a row, while a row just
                // outside is allowed. Slivers of up to 0.1 don't count, which leaves room for
                // rounding.
                Assert.True(item != null || !isInView, $"Record {i} of {records.Count} has no row.");
            }
            // Any active row that the loop didn't find through an index would be a leftover of
            // some other record.
            Assert.Equal(shown, content.Children.Count(static c => c.SceneObject.Active));
        }
    }

    [Fact]
    public void Rows_hear_what_happens_to_their_records()
    {
        // The view of 150 holds three rows of 50, so r3 has none at first.
        var list = New(ListView.New(new(100, 150), new(100, 50)), 4);
        list.Remove(1);
        // Without r1, r2 moves up from index 2 to 1 and r3 comes into view at 2.
        Assert.Equal(["recycle 1 r1", "show 2 r3", "show 1 r2"], Take());
        list.Remove(0);
        // Two are left for three places, so the last row goes too.
        Assert.Equal(["recycle 0 r0", "show 1 r3", "recycle 2 r3", "show 0 r2"], Take());
        list.RefreshWithData(1, "new");
        list.Sort(string.CompareOrdinal);
        list.CallItemOnClick(1);
        // The records are r2 and "new" before the sort. By ordinal order "new" comes first, so
        // both rows are shown again with other data.
        Assert.Equal(["show 1 new", "show 0 new", "show 1 r2", "click 1 r2"], Take());
        list.Destroy();
        Assert.Equal(["recycle 0 new", "recycle 1 r2"], Take()[..2]);

        static List<string> Take()
        {
            // Copied before the clearing, which would empty the returned list as well.
            var calls = TestRow.Calls.ToList();
            TestRow.Calls.Clear();
            return calls;
        }
    }

    [Fact]
    public void Wrong_indices_are_reported_and_mended()
    {
        var warnings = new List<string>();
        EngineLog.Written += (level, text, _) =>
        {
            if (level == ELogLevel.Warning) warnings.Add(text);
        };
        var list = New(ListView.New(new(100, 150), new(100, 50)), 2);
        list.Add("end");
        list.Add("first", -2);
        list.Add("last", 9);
        // An index below 0 adds at the start and one beyond the end at the end, each with a
        // warning.
        Assert.Equal(["first", "r0", "r1", "end", "last"], list.dataSource);
        // With five records, 5 is just past the last. The wrong removals, refresh and click change
        // nothing.
        list.Remove(5);
        list.Remove(-1);
        list.RefreshWithData(5, "none");
        list.CallItemOnClick(5);
        Assert.Equal(5, list.GetDataCount);
        // Two from adding, two from removing and one each from refresh and click. The third in the
        // list is therefore that of Remove(5).
        Assert.Equal(6, warnings.Count);
        Assert.Equal("[ScrollView] Remove 移除的索引超出范围 index = 5", warnings[2]);
    }

    /// <summary>Messages of 60, and 32 more for each further line, seen 200 high.</summary>
    [Fact]
    public void Messages_are_as_high_as_their_lines()
    {
        var scroll = ListView.New(new(300, 200), new(300, 60));
        var talk = new CTalkScroll<string, int, TestRow>(scroll, scroll, 0);
        var start = talk.GetPosition();
        talk.dataSource = ["a", "b", "c"];
        talk.SetLineInfo(32, [0, 2, 1]);
        talk.RefreshAll();
        // The heights are 60, 60 + 2 × 32 = 124 and 60 + 32 = 92, together 276. The third message
        // begins at 60 + 124 = 184.
        Assert.Equal(276, scroll.Content!.Height);
        Assert.Equal([0, -60, -184], Enumerable.Range(0, 3).Select(i => talk.GetItemGameObjectByIndex(i)!.Transform.LocalPosition.Y));
        talk.ShowIndex(2);
        Assert.Equal(44, talk.GetPosition() - start);
        talk.SetPosition(start + 70);
        // The first message ends at 60, so at 70 it has left the view and lost its row.
        Assert.Null(talk.GetItemByIndex(0));
        // The same number of messages with other texts.
        talk.SetLineInfo(32, [0, 0, 0]);
        // Three plain messages of 60. New line counts alone must change the height, without a call
        // of RefreshAll.
        Assert.Equal(180, scroll.Content.Height);
    }

    [Fact]
    public void A_list_scrolls_and_reacts_to_the_pointer()
    {
        var scroll = ListView.New(new(300, 500), new(300, 50));
        scroll.Content!.Children[0].SceneObject.Add<Image>();
        var list = New(scroll, 100);
        // Ten rows of 50 fit into the view, so record 3 is already visible and the list has no
        // need to move: record 0 keeps its row.
        list.ShowIndex(3);
        GameWorld.RunFrames(2);
        Assert.NotNull(list.GetItemByIndex(0));
        // Rows hang from their upper left corner, so -25 is halfway down a row of 50.
        var row = Canvas.WorldToScreen(list.GetItemGameObjectByIndex(3)!.Transform.TransformPoint(new(20, -25, 0)));
        Assert.Equal("r3", list.GetItemDataByPosition(row));
        Press(row, row);
        Assert.Contains("click 3 r3", TestRow.Calls);
        // Dragging 200 upwards is worth four rows, which takes record 0 out of view.
        Press(row, row + new Vector2(0, 200));
        GameWorld.RunFrames(5);
        Assert.Null(list.GetItemByIndex(0));

        static void Press(Vector2 from, Vector2 to)
        {
            Input.FeedPointer(0, from, true);
            GameWorld.RunFrames(1);
            for (var i = 1; i <= 4; i++)
            {
                // Moves in quarters, one frame apart, and lets go at the last one, when i is 4.
                // With equal ends it is a plain click.
                Input.FeedPointer(0, Vector2.Lerp(from, to, i / 4f), i < 4);
                GameWorld.RunFrames(1);
            }
        }
    }

    [Fact]
    public void A_drop_down_opens_chooses_and_closes()
    {
        var canvas = Widgets.NewCanvas();
        var o = new SceneObject("dropdown", canvas);
        o.Add<Button>();
        var text = new SceneObject("Text", o).Add<Text>();
        new SceneObject("Image", o).Add<Image>();
        new SceneObject("ArrowsImg", o).Add<Image>();
        var scroll = ListView.New(new(300, 200), new(300, 50), parent: o);
        scroll.SceneObject.Name = "ScrollView";
        // A scale of zero means closed. The drop-down opens and closes the list by this scale, and
        // the test reads it to tell which.
        scroll.Transform.LocalScale = Vector3.Zero;
        var dropdown = new CDropdown<string, int, TestRow>(scroll, o, 0);
        dropdown.AddDataSource(["a", "b", "c"]);
        var calls = new List<string>();
        dropdown.AddChangeDelegate(i => calls.Add($"change {i} {text.Value}"));
        // Called before the scale changes, so a scale of 0 means that the list is about to open.
        dropdown.AddDropDownClick(() => calls.Add(scroll.Transform.LocalScale.Y == 0 ? "opens" : "closes"));

        o.Get<Button>()!.Click();
        // Until interactable is set, a click does nothing.
        Assert.Empty(calls);
        dropdown.selectIndex = 2;
        dropdown.interactable = true;
        o.Get<Button>()!.Click();
        Assert.Equal(1, scroll.Transform.LocalScale.Y);
        dropdown.selectIndex = 1;
        // The text already has the new choice when the change is reported, and choosing from the
        // open list closes it after that.
        Assert.Equal(["change 2 c", "opens", "change 1 b", "closes"], calls);
        Assert.Equal(0, scroll.Transform.LocalScale.Y);
        Assert.Equal(180, o.Find("ArrowsImg")!.Transform.LocalEuler.Z, 0.01f);

        var picture = new Sprite(new Texture(1, 1, new byte[4]));
        // Sets the text and picture shown on the button directly, here with a picture that no
        // record has.
        dropdown.ShowChangeDelegate(0, "a", picture);
        Assert.Equal(("a", picture), (text.Value, o.Find("Image")!.Get<Image>()!.Sprite));
    }

    static CScrollView<string, int, TestRow> New(ScrollView scroll, int count)
    {
        var list = new CScrollView<string, int, TestRow>(scroll, scroll, 0);
        list.AddArray([.. Enumerable.Range(0, count).Select(static i => $"r{i}")]);
        // Drops the calls made while filling, so that tests see only what their own steps cause.
        TestRow.Calls.Clear();
        return list;
    }
}
