/*
 * Starts tweens on widgets, transforms and cameras, or on plain values that go to a callback.
 * DoMoveInt, DoMoveFloat and DoMoveVector share DoMove, which runs a share from 0 to 1 that each
 * blends between its own two ends. Apart from To, the public methods that take a target first
 * check that it is alive; if not, they start nothing and their callback is not called. No state is
 * kept here: a running tween is reached through the target it was registered on, or through the
 * Tween that was returned.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>Animations of the UI in one call, mostly for the scripts. Times are seconds; every callback may be left out.</summary>
public static class TweenUtil
{
    /// <summary>
    /// Rounds to the nearest whole number, halves to the even one: from 0 to 5, a share of 0.5
    /// gives 2.5 and reports 2. The subtraction is done in double, so that ends far apart cannot
    /// overflow an int.
    /// </summary>
    public static Tween DoMoveInt(int loops, ELoop loopType, int current, int target, float time, float delay, EEase ease, Action<int>? progress, Action? complete) =>
        DoMove(loops, loopType, time, delay, ease, t => progress?.Invoke((int)Math.Round(current + ((double)target - current) * t)), complete);

    /// <param name="stepComplete">Called at the end of each loop.</param>
    public static Tween DoMoveFloat(
        int loops, ELoop loopType, float current, float target, float time, float delay, EEase ease, Action<float>? progress, Action? complete, Action? stepComplete = null) =>
        DoMove(loops, loopType, time, delay, ease, t => progress?.Invoke(current + (target - current) * t), complete).OnStep(stepComplete);

    /// <summary>
    /// One share drives all three axes, so the value runs along a straight line: from (0, 0, 0) to
    /// (10, 4, 0), a share of 0.25 gives (2.5, 1, 0).
    /// </summary>
    public static Tween DoMoveVector(
        int loops, ELoop loopType, Vector3 current, Vector3 target, float time, float delay, EEase ease, Action<Vector3>? progress, Action? complete) =>
        DoMove(loops, loopType, time, delay, ease, t => progress?.Invoke(current + (target - current) * t), complete);

    /// <summary>Hands every value on the way from start to end to a setter.</summary>
    public static Tween To(Action<float> setter, float startValue, float endValue, float duration) => Tweens.Value(startValue, endValue, duration, setter);

    /// <param name="target">Killing or restarting its tweens reaches this one.</param>
    public static Tween To(Transform target, Action<float> setter, float startValue, float endValue, float duration) =>
        Tweens.Value(startValue, endValue, duration, setter, target);

    public static void TweenAllFadeIn(UiRect? rect)
    {
        if (!rect.IsAlive()) return;
        var group = rect.SceneObject.GetOrAdd<CanvasGroup>();
        group.Alpha = 0.3f;
        // Stops a fade that still runs on this group, such as one from TweenAllFadeOut, which
        // would go on writing Alpha against the new one.
        Tweens.Kill(group);
        Fade(group, 1, 1);
    }

    public static void TweenAllFadeOut(UiRect? rect)
    {
        if (rect.IsAlive()) Fade(rect.SceneObject.GetOrAdd<CanvasGroup>(), 0, 0.5f);
    }

    /// <summary>Lets a panel spring up.</summary>
    public static void TweenAllScale(UiRect? rect)
    {
        if (!rect.IsAlive()) return;
        var end = new Vector3(1, 1, 0);
        // Must come before the scale is set to zero: an earlier run's OnKill writes the full
        // scale, and would undo the zero. It also reaches moves and size changes registered on
        // this rectangle.
        Tweens.Kill(rect);
        rect.LocalScale = Vector3.Zero;
        // The end scale is written on kill, so that a panel whose tween is cut short is not left
        // half grown.
        Tweens.Scale(rect, end, 0.35f).OnKill(() =>
        {
            if (rect.IsAlive()) rect.LocalScale = end;
        });
    }

    public static void TweenScale(UiRect? rect, float x, float y, float time, Action? callback = null)
    {
        if (!rect.IsAlive()) return;
        // The callback is dropped if the rectangle is gone by the time the tween ends.
        Tweens.Scale(rect, new(x, y, 0), time).OnComplete(() =>
        {
            if (rect.IsAlive()) callback?.Invoke();
        });
    }

    /// <summary>The nod of a button that is pressed.</summary>
    public static void TweenBtnScale(UiRect? rect)
    {
        if (!rect.IsAlive()) return;
        // Grows to 1.2 and, only once that is complete, shrinks to 1, in 0.14 seconds together. It
        // ends at 1 whatever the scale was before.
        Tweens.Scale(rect, new(1.2f, 1.2f, 1), 0.07f).OnComplete(() =>
        {
            if (rect.IsAlive()) Tweens.Scale(rect, Vector3.One, 0.07f);
        });
    }

    /// <param name="start">Not used: it moves from where it is.</param>
    public static void TweenAnchorPos(UiRect? rect, Vector2 start, Vector2 end, float time, Action? callback = null) => MoveAnchored(rect, end, time, callback);

    /// <inheritdoc cref="TweenAnchorPos"/>
    public static void TweenAnchorPosLoop(UiRect? rect, Vector2 start, Vector2 end, float time, int loops, Action? callback = null) =>
        MoveAnchored(rect, end, time, callback)?.SetLoops(loops).SetEase(EEase.Linear);

    /// <summary>Starts all tweens of the rectangle over, with their delays.</summary>
    public static void TweenRestart(UiRect? rect)
    {
        // Fades are registered on the CanvasGroup and DoMove's tweens on no target, so neither is
        // started over here.
        if (rect.IsAlive()) Tweens.Restart(rect);
    }

    public static void TweenAnchorPosX(UiRect? rect, float x, float time, EEase ease, Action? callback = null)
    {
        if (!rect.IsAlive()) return;
        // Y is read afresh at each step, so something else may move the rectangle vertically
        // meanwhile.
        Tweens.To(() => rect.AnchoredPosition.X, value => rect.AnchoredPosition = rect.AnchoredPosition with { X = value }, x, time, rect)
            .SetEase(ease).OnComplete(callback);
    }

    public static void DoSizeDelta(UiRect? rect, Vector2 endSize, float time, Action? callback = null, EEase ease = EEase.OutQuad)
    {
        if (rect.IsAlive()) Tweens.To(() => rect.SizeDelta, value => rect.SizeDelta = value, endSize, time, rect).SetEase(ease).OnComplete(callback);
    }

    public static void DoLocalRotate(Transform? transform, Vector3 euler, float duration, Action? callback = null)
    {
        if (transform.IsAlive()) Tweens.LocalRotate(transform, euler, duration).OnComplete(callback);
    }

    /// <summary>There and back again.</summary>
    /// <param name="callback">Called when all loops are done.</param>
    public static void DoLocalRotateLoop(UiRect? rect, int loops, Vector3 euler, float duration, Action? callback = null)
    {
        if (rect.IsAlive()) Tweens.LocalRotate(rect, euler, duration).SetLoops(loops, ELoop.Yoyo).OnComplete(callback);
    }

    public static void DoCamField(Camera? camera, float end, float time, Action? callback = null)
    {
        if (camera.IsAlive()) Tweens.To(() => camera.FieldOfView, value => camera.FieldOfView = value, end, time, camera).OnComplete(callback);
        else Log.logError("未找到相机");
    }

    /// <summary>
    /// The end is relative to the parent; DoTransPos takes one in world space.
    /// </summary>
    public static void DoTransLoacalPos(Transform? transform, Vector3 end, float time, Action? callback = null)
    {
        if (transform.IsAlive()) Tweens.LocalMove(transform, end, time).OnComplete(callback);
        else Log.logError("未找到transform位置");
    }

    public static void DoTransPos(Transform? transform, Vector3 end, float time, Action? callback = null)
    {
        if (transform.IsAlive()) Tweens.Move(transform, end, time).OnComplete(callback);
        else Log.logError("未找到transform位置");
    }

    static Tween DoMove(int loops, ELoop loopType, float time, float delay, EEase ease, Action<float> progress, Action? complete) =>
        Tweens.Value(0, 1, time, progress).OnComplete(complete).SetDelay(delay).SetEase(ease).SetLoops(loops, loopType);

    /// <summary>
    /// The group is passed as the target, too, which lets TweenAllFadeIn find and kill this tween.
    /// </summary>
    static void Fade(CanvasGroup group, float alpha, float time) => Tweens.To(() => group.Alpha, value => group.Alpha = value, alpha, time, group);

    /// <summary>
    /// Returns null when there is nothing to move, so callers that set more on the tween need a
    /// null check.
    /// </summary>
    static Tween? MoveAnchored(UiRect? rect, Vector2 end, float time, Action? callback)
    {
        if (!rect.IsAlive()) return null;
        return Tweens.To(() => rect.AnchoredPosition, value => rect.AnchoredPosition = value, end, time, rect).OnComplete(() =>
        {
            // Set before the callback, which thus finds the rectangle exactly at its end.
            rect.AnchoredPosition = end;
            callback?.Invoke();
        });
    }
}
