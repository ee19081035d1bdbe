using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Game.Tests;

public class PointerTests
{
    readonly SceneObject canvas = Widgets.NewCanvas();

    /// <summary>Clicks at some frames of 60 a second, and how many of them are double ones.</summary>
    [Theory]
    [InlineData(new[] { 0, 12 }, 1)]
    [InlineData(new[] { 0, 18 }, 0)]
    [InlineData(new[] { 0, 6, 12 }, 2)]
    [InlineData(new[] { 0, 12, 24 }, 1)]
    public void Clicks_that_follow_soon_are_double(int[] frames, int doubles)
    {
        var widget = Widgets.Panel(canvas, new(200)).SceneObject;
        var listener = UIEventListener.Get(widget);
        Assert.Same(listener, UIEventListener.Get(widget));
        var calls = "";
        listener.onClick = _ => calls += "c";
        listener.onDoubleClick = _ => calls += "d";
        listener.onDown = o => calls += o == widget ? "" : "?";
        for (var frame = 0; frame < 40; frame++)
        {
            Input.FeedPointer(Pointer.Mouse, Screen.Size / 2, frames.Contains(frame));
            GameWorld.RunFrames(1);
        }
        Assert.Equal((frames.Length, doubles), (calls.Count(static c => c == 'c'), calls.Count(static c => c == 'd')));
        Assert.DoesNotContain("?", calls);
    }

    [Fact]
    public void A_scroll_view_tells_of_its_drags()
    {
        var o = Widgets.Panel(canvas, new(200)).SceneObject;
        var content = new SceneObject("content", o).Rect!;
        content.Size = new(600);
        var scroll = o.Add<DragEventScrollerRect>();
        (scroll.Content, scroll.Overscrolls) = (content, false);
        var calls = new List<string>();
        scroll.OnBeginDragEvent = _ => calls.Add("begin");
        scroll.OnDragEvent = _ => calls.Add("drag");
        scroll.OnEndDragEvent = _ => calls.Add("end");
        scroll.SetPosition = at => calls.Add(at == content.AnchoredPosition ? "moved" : "?");
        for (var i = 0; i < 4; i++)
        {
            Input.FeedPointer(0, Screen.Size / 2 + new Vector2(20 * Math.Min(i, 2)), i < 3);
            GameWorld.RunFrames(1);
        }
        Assert.Equal(["begin", "drag", "moved", "drag", "end"], calls[..5]);
    }

    [Fact]
    public void A_tap_on_a_picture_finds_what_it_shows()
    {
        var box = new SceneObject("crate");
        box.Transform.Position = new(1000, 0, 10);
        box.Add<BoxCollider>();
        var camera = new SceneObject("preview").Add<Camera>();
        camera.Transform.Position = new(1000, 0, 0);
        camera.Target = new RenderTexture(100, 100);
        new SceneObject("ui camera").Add<UiCamera>();
        var panel = new SceneObject("panel", canvas);
        var picture = new SceneObject("RawImage", panel).Add<RawImage>();
        // The lower left corner counts, so the picture's middle is half its size away.
        (picture.Rect.Pivot, picture.Rect.Size, picture.Rect.AnchoredPosition) = (Vector2.Zero, new(400), new(-200));
        var check = panel.Add<RawImageClickCheck>();
        var found = "";
        check.SetOnClickAction(name => found += name);
        Tap(Screen.Size / 2);
        Assert.Equal("", found);
        check.SetPreviewCamera(camera);
        Tap(Screen.Size / 2);
        Tap(Screen.Size / 2 + new Vector2(100));
        Assert.Equal("crate", found);

        static void Tap(Vector2 at)
        {
            Input.FeedPointer(0, at, true);
            GameWorld.RunFrames(1);
            Input.FeedPointer(0, at, false);
            GameWorld.RunFrames(2);
        }
    }

    [Fact]
    public void Toggles_show_and_hide()
    {
        var (on, off) = (new SceneObject("on"), new SceneObject("off"));
        var o = new SceneObject("toggle", canvas);
        var toggle = o.Add<Toggle>();
        o.Add<ToggleObjects>().activeObjects = [on];
        GameWorld.RunFrames(1);
        Assert.False(on.Active);
        toggle.IsOn = true;
        Assert.True(on.Active);

        var choice = new SceneObject("switch", canvas).Add<ToggleSwitch>();
        (choice.active, choice.deActive) = (on, off);
        choice.IsOn = true;
        Assert.Equal((true, false), (on.Active, off.Active));
        choice.IsOn = false;
        Assert.Equal((false, true), (on.Active, off.Active));
    }

    [Fact]
    public void Some_options_cannot_be_chosen()
    {
        var model = Widgets.Dropdown(canvas, "a", "b", "c");
        var dropdown = model.SceneObject.Add<QuenDropDown>();
        (dropdown.List, dropdown.Caption) = (model.List, model.Caption);
        dropdown.AddOptions(["a", "b", "c"]);
        dropdown.SetCheckSelectFunc(static i => i != 2);
        dropdown.Open();
        var rows = canvas.GetAllInChildren<DropdownRow>();
        Assert.Equal([true, true, false], rows.Select(static r => r.Toggle!.Interactable));
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), rows[2].Label!.Color);
    }
}
