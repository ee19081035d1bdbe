using System.Numerics;
using Tavrin.Engine;
using Tavrin.Ui;

namespace Tavrin.Game.Tests;

public class TweenUtilTests
{
    readonly UiRect rect = new SceneObject("panel", Widgets.NewCanvas()).Rect!;

    [Fact]
    public void Numbers_run_in_loops()
    {
        var (floats, whole, calls) = (new List<float>(), new List<int>(), "");
        TweenUtil.DoMoveFloat(3, ELoop.Incremental, 0, 10, 1, 0.5f, EEase.Linear, floats.Add, () => calls += "end", () => calls += "step ");
        TweenUtil.DoMoveInt(1, ELoop.Restart, 5, 2, 1, 0, EEase.Linear, whole.Add, null);
        GameWorld.Run(0.4);
        Assert.Empty(floats);
        GameWorld.Run(4);
        Assert.Equal((30, "step step step end"), (floats[^1], calls));
        Assert.Equal(floats.Order(), floats);
        Assert.Equal([5, 4, 3, 2], whole.Distinct());
    }

    [Fact]
    public void Panels_appear_and_go()
    {
        TweenUtil.TweenAllFadeOut(rect);
        GameWorld.Run(0.3);
        TweenUtil.TweenAllFadeIn(rect);
        var group = rect.SceneObject.Get<CanvasGroup>()!;
        Assert.Equal(0.3f, group.Alpha);
        TweenUtil.TweenAllScale(rect);
        Assert.Equal(Vector3.Zero, rect.LocalScale);
        GameWorld.Run(1.1);
        Assert.Equal((1, new Vector3(1, 1, 0)), (group.Alpha, rect.LocalScale));
        TweenUtil.TweenAllScale(rect);
        GameWorld.Run(0.1);
        Tweens.Kill(rect);
        Assert.Equal(new Vector3(1, 1, 0), rect.LocalScale);
        TweenUtil.TweenBtnScale(rect);
        GameWorld.Run(0.07);
        Assert.True(rect.LocalScale.X > 1.1f);
        GameWorld.Run(0.2);
        Assert.Equal(Vector3.One, rect.LocalScale);
    }

    [Fact]
    public void Places_are_reached_exactly_and_a_destroyed_target_stops()
    {
        var calls = 0;
        TweenUtil.TweenAnchorPos(rect, new(500), new(30, 40), 0.2f, () => calls++);
        TweenUtil.TweenAnchorPos(null, default, default, 0.2f, () => calls++);
        GameWorld.Run(0.1);
        Assert.InRange(rect.AnchoredPosition.X, 1, 29);
        GameWorld.Run(0.2);
        Assert.Equal((new Vector2(30, 40), 1), (rect.AnchoredPosition, calls));

        TweenUtil.DoLocalRotateLoop(rect, 2, new(0, 0, 90), 0.2f, () => calls++);
        GameWorld.Run(0.2);
        Assert.InRange(rect.LocalEuler.Z, 80, 90.1f);
        GameWorld.Run(0.3);
        Assert.Equal(2, calls);
        TweenUtil.DoTransPos(rect, Vector3.One, 0.2f, () => calls++);
        rect.SceneObject.Destroy();
        GameWorld.Run(0.4);
        Assert.Equal(2, calls);
        TweenUtil.DoCamField(null, 1, 1);
        TweenUtil.DoTransLoacalPos(null, default, 1);
        Assert.Equal(2, GameWorld.TakeErrors().Count);
    }
}
