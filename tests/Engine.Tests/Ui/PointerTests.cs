using System.Numerics;
using static Tavrin.Engine.Tests.UiWorld;

namespace Tavrin.Engine.Tests;

public class PointerTests
{
    readonly List<string> log = [];

    SceneObject canvas => field ??= NewCanvas();

    [Fact]
    public void A_press_without_much_movement_is_a_click()
    {
        Listen(Box("slot", canvas, default, new(100, 100)));
        Point(0, 0, true);
        Point(10, 10, true);
        Point(10, 10, false);
        Assert.Equal(["slot enter", "slot down", "slot up", "slot click", "slot exit"], log);
    }

    [Fact]
    public void A_drag_begins_after_ten_pixels_and_leaves_the_click_to_whoever_took_it_itself()
    {
        Listen(Box("slot", canvas, default, new(100, 100)));
        Point(0, 0, true);
        Point(18, 0, true);
        Point(24, 0, true);
        Point(44, 0, true);
        Point(44, 0, false);
        Assert.Equal(["slot enter", "slot down", "slot begin", "slot drag 3", "slot drag 10", "slot up", "slot click", "slot end", "slot exit"], log);

        log.Clear();
        Point(0, 0, true);
        Point(200, 0, true);
        Point(200, 0, false);
        Assert.Equal(["slot enter", "slot down", "slot exit", "slot begin", "slot drag 100", "slot up", "slot end"], log);
    }

    [Fact]
    public void A_list_that_scrolls_takes_the_clicks_of_its_rows()
    {
        var scroll = Widgets.ScrollView(canvas, new(400, 400));
        scroll.Content!.Height = 1000;
        var clicks = 0;
        var row = Widgets.Button(scroll.Content.SceneObject, "row", () => clicks++);
        (row.SceneObject.Rect!.AnchorMin, row.SceneObject.Rect.AnchorMax) = (new(0.5f, 1), new(0.5f, 1));
        row.SceneObject.Rect.AnchoredPosition = new(0, -200);
        Point(0, 0, true);
        Point(0, 0, false);
        Assert.Equal(1, clicks);
        Point(0, 0, true);
        Point(0, 30, true);
        Point(0, 50, true);
        Near(new(0, 20), scroll.Content.AnchoredPosition);
        Point(0, 50, false);
        Assert.Equal(1, clicks);
    }

    [Theory, InlineData(0.2, 0), InlineData(1, 1)]
    public void The_second_half_of_a_double_click_does_not_reach_what_lay_beneath(double seconds, int expected)
    {
        var beneath = 0;
        Widgets.Button(canvas, "beneath", () => beneath++);
        var screen = Box("screen", canvas, default, new(100, 100)).SceneObject;
        Widgets.Button(screen, "close", () => screen.Active = false);
        Click();
        GameWorld.Run(seconds);
        Click();
        Assert.Equal(expected, beneath);

        static void Click()
        {
            Point(0, 0, true);
            Point(0, 0, false);
        }
    }

    [Fact]
    public void Two_pointers_act_at_once()
    {
        Listen(Box("stick", canvas, new(-300, 0), new(100, 100)));
        Listen(Box("fire", canvas, new(300, 0), new(100, 100)));
        Point(-300, 0, true, id: 0);
        Point(-260, 0, true, id: 0);
        Point(300, 0, true, id: 1);
        Point(-240, 0, true, id: 0);
        Point(300, 0, false, id: 1);
        Point(-240, 0, false, id: 0);
        Assert.Equal(["stick enter", "stick down", "stick begin", "stick drag 20", "fire enter", "fire down", "stick exit", "stick drag 10",
            "fire up", "fire click", "fire exit", "stick up", "stick end"], log);
    }

    [Fact]
    public void Only_the_topmost_widget_is_met_and_its_nearest_listening_parent_hears_of_it()
    {
        var panel = Box("panel", canvas, default, new(200, 200));
        Listen(panel);
        var behind = Box("behind", canvas, new(50, 0), new(100, 100));
        Listen(behind);
        var icon = Box("icon", panel.SceneObject, default, new(40, 40));
        var cover = Box("cover", canvas, default, new(60, 60));
        cover.TakesHits = false;
        Assert.Equal(icon.SceneObject, Pointers.Hit(Screen.Size / 2 + new Vector2(-5, 0)));
        Point(-10, 0, true);
        Assert.Equal(["panel enter", "panel down"], log);

        cover.TakesHits = true;
        Assert.Equal(cover.SceneObject, Pointers.Hit(Screen.Size / 2));
        cover.Rect.LocalScale = new(0, 1, 1);
        Assert.Equal(behind.SceneObject, Pointers.Hit(Screen.Size / 2 + new Vector2(5, 0)));
        behind.SceneObject.Add<CanvasGroup>().TakesHits = false;
        Assert.Equal(icon.SceneObject, Pointers.Hit(Screen.Size / 2 + new Vector2(5, 0)));
        var above = panel.SceneObject.Add<Canvas>();
        (above.OverridesSorting, above.SortingLayer) = (true, ESortingLayer.popup);
        cover.Rect.LocalScale = Vector3.One;
        Assert.Equal(icon.SceneObject, Pointers.Hit(Screen.Size / 2 + new Vector2(5, 0)));
    }

    [Fact]
    public void Switched_off_nobody_is_clicked()
    {
        Listen(Box("slot", canvas, default, new(100, 100)));
        Point(0, 0, true);
        Pointers.IsEnabled = false;
        Point(0, 0, false);
        Point(0, 0, true);
        Assert.Equal(["slot enter", "slot down", "slot up", "slot exit"], log);
    }

    [Fact]
    public void A_panel_in_the_world_is_met_through_its_camera()
    {
        var eye = new SceneObject("eye").Add<Camera>();
        eye.Transform.Position = new(0, 0, -10);
        var sign = new SceneObject("sign").Add<Canvas>();
        (sign.IsWorld, sign.Camera) = (true, eye);
        sign.Transform.LocalScale = new(0.01f);
        sign.Transform.Position = new(1, 0, 0);
        var box = Box("box", sign.SceneObject, default, new(100, 100));
        Listen(box);
        Input.FeedPointer(0, eye.WorldToScreen(new(1.4f, 0.4f, 0)).AsVector2(), true);
        GameWorld.RunFrames(1);
        Assert.Equal(["box enter", "box down"], log);
        Assert.Null(Pointers.Hit(eye.WorldToScreen(new(1.6f, 0.4f, 0)).AsVector2()));
        Assert.Equal([sign], Canvases.World);
        Assert.Equal(4, sign.DrawList.VertexCount);
        Assert.Equal(0, Canvases.DrawList.VertexCount);
        sign.IsOneSided = true;
        Assert.Equal([true, false], new[] { -10f, 10 }.Select(z => sign.IsSeenFrom(new(0, 0, z))));
    }

    [Theory]
    [InlineData(1, 3, 3)]
    [InlineData(0.125f, 15, 1)]
    [InlineData(0.1f, 20, 2)]
    [InlineData(-0.25f, 8, -2)]
    public void A_fine_wheel_has_gone_on_by_one_after_as_far_a_turn_as_any_other(float part, int frames, int clicks)
    {
        var count = 0;
        for (var i = 0; i < frames; i++)
        {
            Input.FeedScroll(part);
            GameWorld.RunFrames(1);
            count += Input.ScrollClicks;
        }
        Assert.Equal(clicks, count);
    }

    [Fact]
    public void A_screen_that_frees_the_mouse_and_so_moves_its_pointer_is_nobodys_hand()
    {
        Point(0, 0, false, Pointer.Mouse);
        var before = Input.LastUsed;
        Point(50, 50, false, Pointer.Mouse);
        Assert.Equal(before, Input.LastUsed);
        Input.FeedLook(new(1, 0));
        Point(51, 50, false, Pointer.Mouse);
        Assert.NotEqual(before, Input.LastUsed);
    }

    void Listen(Graphic widget) => widget.SceneObject.Add<PointerWitness>().Log = log;

    public class PointerWitness : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IBeginDrag, IDrag, IEndDrag
    {
        public List<string> Log = [];

        public void OnPointerEnter(PointerEvent e) => Log.Add($"{Name} enter");
        public void OnPointerExit(PointerEvent e) => Log.Add($"{Name} exit");
        public void OnPointerDown(PointerEvent e) => Log.Add($"{Name} down");
        public void OnPointerUp(PointerEvent e) => Log.Add($"{Name} up");
        public void OnPointerClick(PointerEvent e) => Log.Add($"{Name} click");
        public void OnBeginDrag(PointerEvent e) => Log.Add($"{Name} begin");
        public void OnDrag(PointerEvent e) => Log.Add($"{Name} drag {e.Delta.X:0}");
        public void OnEndDrag(PointerEvent e) => Log.Add($"{Name} end");
    }
}
