/*
 * Checks how rectangles on a canvas are laid out: canvas size from window size, anchors under a
 * changing parent, and conversion between pixels and local units. Tests build small trees with
 * NewRect, change one property and compare positions worked out by hand. Rectangles without a
 * parent sit at the world's origin, so their edges are half their size away while the pivot is
 * central.
 */
using System.Numerics;
using static Tavrin.Engine.Tests.UiWorld;

namespace Tavrin.Engine.Tests;

public class UiRectTests
{
    /// <summary>
    /// The expected sizes follow from a reference of 2340 × 1080 units. Without a match the smaller
    /// of the two scales wins: 1280 / 2340 = 0.547 beats 720 / 1080 = 0.667, so the width stays
    /// 2340 and the height becomes 720 / 0.547 = 1316.25. Match 1 goes by the height alone, match 0
    /// by the width alone.
    /// </summary>
    [Theory]
    [InlineData(2340, 1080, null, 2340, 1080)]
    [InlineData(1280, 720, null, 2340, 1316.25f)]
    [InlineData(2400, 1000, null, 2592, 1080)]
    [InlineData(1280, 720, 1f, 1920, 1080)]
    [InlineData(2400, 1000, 0f, 2340, 975)]
    public void The_canvas_follows_the_window(int width, int height, float? match, float unitsWide, float unitsHigh)
    {
        var canvas = NewCanvas();
        new SceneObject("uicamera").Add<UiCamera>();
        // One of another scene, for a while.
        var other = new SceneObject("other").Add<UiCamera>();
        // The newest camera is the current one. Once it is destroyed the first must take over
        // again, as the last check reads Current.
        Assert.Same(other.Get<Camera>(), UiCamera.Current);
        other.SceneObject.DestroyNow();
        Screen.Resize(width, height);
        Canvas.Match = match;
        GameWorld.RunFrames(1);
        Near(new(unitsWide, unitsHigh), canvas.Rect!.Size);
        // Half the canvas size is its upper right corner, which must land on the window's last
        // pixel corner.
        Near(new(width, height), UiCamera.Current!.WorldToScreen(new(unitsWide / 2, unitsHigh / 2, 0)).AsVector2());
    }

    [Fact]
    public void Children_keep_their_anchors_when_the_parent_is_resized()
    {
        var parent = NewRect("parent", null, new(400, 200));
        var corner = NewRect("corner", parent, new(50, 20));
        (corner.AnchorMin, corner.AnchorMax, corner.Pivot) = (Vector2.One, Vector2.One, Vector2.One);
        corner.AnchoredPosition = new(-10, -5);
        var stretched = NewRect("stretched", parent, default);
        stretched.Fill(margin: 10);
        var inner = NewRect("inner", stretched, new(30, 30));
        inner.AnchorMin = inner.AnchorMax = Vector2.Zero;
        inner.AnchoredPosition = Vector2.Zero;
        // The parent's upper right corner is at (200, 100), less the offset of (10, 5).
        Near(new(190, 95), corner.Position.AsVector2());

        parent.Size = new(600, 100);
        // The pivot moves to the lower left while the parent's position stays, so the rectangle
        // now covers 0 to 600 by 0 to 100.
        parent.Pivot = Vector2.Zero;
        Near(new(590, 95), corner.Position.AsVector2());
        Near(new(-10, -5), corner.AnchoredPosition);
        Near(new(580, 80), stretched.Size);
        Near(new(10, 10), inner.Position.AsVector2());

        Span<Vector3> corners = stackalloc Vector3[4];
        corner.GetWorldCorners(corners);
        // The order is lower left, upper left, upper right, lower right. The pivot (590, 95) is
        // the upper right corner, and 50 × 20 units lie left of and below it.
        Assert.Equal([new(540, 75, 0), new(540, 95, 0), new(590, 95, 0), new(590, 75, 0)], corners.ToArray());
    }

    [Fact]
    public void A_moved_transform_moves_the_anchored_position()
    {
        var parent = NewRect("parent", null, new(400, 200));
        var child = NewRect("child", parent, new(10, 10));
        child.AnchorMin = child.AnchorMax = Vector2.Zero;
        child.AnchoredPosition = Vector2.Zero;
        child.Position = new(0, 0, 7);
        // The anchor is the parent's lower left corner at (-200, -100), so the origin lies (200,
        // 100) from it.
        Near(new(200, 100), child.AnchoredPosition);
        parent.Size = new(500, 200);
        Near(new(200, 100), child.AnchoredPosition);
        Near(new(-50, 0), child.Position.AsVector2());
        child.AnchoredPosition = new(1, 2);
        // The wider parent's corner is at (-250, -100). Setting the anchored position leaves the
        // depth of 7 alone.
        Assert.Equal(new Vector3(-249, -98, 7), child.LocalPosition);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_in_the_world_or_the_anchored_one()
    {
        var small = NewRect("small", null, new(100, 100));
        var large = NewRect("large", null, new(300, 300));
        var child = NewRect("child", small, new(10, 10));
        child.AnchorMin = child.AnchorMax = Vector2.One;
        child.AnchoredPosition = new(-10, -10);
        child.SetParent(large);
        Near(new(40, 40), child.Position.AsVector2());
        // The place (40, 40) is kept, and the larger parent's corner is at (150, 150): 40 - 150 =
        // -110.
        Near(new(-110, -110), child.AnchoredPosition);
        child.SetParent(small, keepLocal: true);
        Near(new(-110, -110), child.AnchoredPosition);
        Near(new(-60, -60), child.Position.AsVector2());

        var copy = child.SceneObject.Instantiate(large.SceneObject).Rect!;
        Near(new(-110, -110), copy.AnchoredPosition);
        Near(new(40, 40), copy.Position.AsVector2());
    }

    [Fact]
    public void Pixels_find_their_place_on_a_turned_flat_rectangle()
    {
        var rect = NewRect("rect", NewCanvas().Rect, new(200, 100));
        rect.LocalEuler = new(0, 0, 90);
        // A depth scale of zero must not keep the point from being converted, though such a matrix
        // has no inverse.
        rect.LocalScale = new(2, 2, 0);
        rect.AnchoredPosition = new(100, 0);
        // 40 pixels up from the rectangle's centre are 80 units, or 40 of its own, along its x axis.
        Assert.True(rect.ScreenToLocal(Screen.Size / 2 + new Vector2(50, 40), out var local));
        Near(new(40, 0), local);
        rect.LocalScale = Vector3.Zero;
        Assert.False(rect.ContainsScreenPoint(Screen.Size / 2));
    }

    [Fact]
    public void Components_beside_a_resized_rectangle_hear_of_it_once_a_frame()
    {
        var parent = NewRect("parent", NewCanvas().Rect, new(100, 100));
        var child = NewRect("child", parent, default);
        child.Fill();
        var witness = child.SceneObject.Add<LayoutWitness>();
        GameWorld.RunFrames(1);
        // Building the tree causes calls of its own, so counting starts after a first frame.
        witness.Calls = 0;
        parent.Width = 200;
        parent.Width = 300;
        parent.AnchoredPosition = new(5, 5);
        // The second frame would reveal a call that is repeated or comes late.
        GameWorld.RunFrames(2);
        Assert.Equal(1, witness.Calls);
    }

    static UiRect NewRect(string name, UiRect? parent, Vector2 size)
    {
        var rect = new SceneObject(name, parent?.SceneObject).Add<UiRect>();
        rect.Size = size;
        return rect;
    }

    public class LayoutWitness : Component
    {
        public int Calls;
        protected override void OnLayoutChanged() => Calls++;
    }
}
