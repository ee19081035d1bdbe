using System.Numerics;
using Tavrin.App;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>A box that scrolls its text when that is too long for it.</summary>
public sealed class AutoScrollText : Component
{
    /// <summary>Canvas units a second.</summary>
    public int Speed = 20;
    /// <summary>Seconds before it begins to scroll.</summary>
    public int delay = 1;
    /// <summary>Seconds that the end stands before the text begins anew.</summary>
    public int coldDownTime = 1;
    public ELoop _loopType = ELoop.Restart;

    Text? _textCom;
    Tween? tweener;
    Routine? pause;

    public string text
    {
        get => _textCom?.Value ?? "";
        set
        {
            if (!_textCom.IsAlive())
            {
                Log.logError("没有初始化滚动组件！");
                return;
            }
            _textCom.Value = value;
            TrytoScroll();
        }
    }

    public void SetLoopType(ELoop loopType) => _loopType = loopType;

    public void Init() => _textCom ??= SceneObject.GetInChildren<Text>(hidden: true);

    /// <summary>Gives the text the width that it needs.</summary>
    public void RefreshContentSize()
    {
        if (_textCom.IsAlive()) Layouts.RebuildNow(_textCom.Rect);
    }

    /// <summary>Begins anew, if the text is too long.</summary>
    public void TrytoScroll()
    {
        Stop();
        RefreshContentSize();
        Scroll();
    }

    protected override void OnCreated() => Init();

    protected override void OnEnabled() => TrytoScroll();

    // By now the boxes around it have their sizes.
    protected override void OnStart() => TrytoScroll();

    protected override void OnDisabled() => Stop();

    void Scroll()
    {
        if (!_textCom.IsAlive() || SceneObject.Rect is not { } box) return;
        var rect = _textCom.Rect;
        var overhang = rect.Width - box.Width;
        if (overhang <= 0) return;
        tweener = Tweens.To(() => rect.AnchoredPosition.X, x => rect.AnchoredPosition = rect.AnchoredPosition with { X = x }, -overhang, overhang / Speed, rect)
            .SetEase(EEase.Linear).SetDelay(delay);
        if (_loopType == ELoop.Yoyo) tweener.SetLoops(-1, ELoop.Yoyo);
        else tweener.OnComplete(() => pause = After(coldDownTime, TrytoScroll));
    }

    void Stop()
    {
        tweener?.Kill();
        tweener = null;
        StopRoutine(pause);
        if (_textCom.IsAlive()) _textCom.Rect.AnchoredPosition = Vector2.Zero;
    }
}
