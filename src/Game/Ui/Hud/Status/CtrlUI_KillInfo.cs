/*
 * Runs kill messages through a queue and three reusable lines. _UpdateKillTween is the gate: it
 * starts the next message when no line is sliding in and enough lines are parked, and it is tried
 * again on a new message, at the end of a slide and at the end of a fade. A line slides in at the
 * lower place, is pushed to the upper one by its successor, fades, and returns to the pool through
 * Park.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.Ui;

/// <summary>The kill feed. Lines slide in from the left one after the other, at most two are seen, and each fades by itself.</summary>
public sealed class CtrlUI_KillInfo : CtrlUI_Base
{
    const int LineCount = 3;
    const float MoveSeconds = 0.5f, PushSeconds = 0.15f, StaySeconds = 3, PushedStaySeconds = 1, FadeSeconds = 0.4f;

    /// <summary>Where a line waits.</summary>
    static readonly Vector3 _DefaultV3 = new(-577, -45, 0);

    readonly Queue<KillInfoSubView> _KillInfoSubViewQuePool = [];
    readonly Queue<EventKillMsg> _KillEventQue = [];
    /// <summary>
    /// The line at the lower place, sliding or at rest; null once it has faded there without being
    /// pushed.
    /// </summary>
    KillInfoSubView? _LastView;
    /// <summary>No line is sliding in.</summary>
    bool _LastViewMoveBoo = true;

    public override void onCreate()
    {
        base.onCreate();
        var box = Find("HTKBox");
        for (var i = 0; i < LineCount; i++)
        {
            var line = new KillInfoSubView();
            line.Init(box.Child(i));
            Park(line);
        }
    }

    public override void onAddListener()
    {
        base.onAddListener();
        Listen(Events.SEND_KILL_INFO, _UpdateKillInfo);
    }

    void _UpdateKillInfo(EventKillMsg msg)
    {
        Log.log($"frontName = {msg.canFrontName}, backName = {msg.canBackName}, damegetype = {msg.canDamageType}, dieType = {msg.canDieType}, teamType = {msg.canTeamType}, weaponid = {msg.canWeaponId}");
        _KillEventQue.Enqueue(msg);
        _UpdateKillTween();
    }

    void _UpdateKillTween()
    {
        // Two of the three lines must be parked, so at most one is still out when another starts.
        // With A above and B below only one is parked, and a third message waits until A has
        // faded. The dequeue stands last, so that a message is not taken and lost when the other
        // conditions fail.
        if (!_LastViewMoveBoo || _KillInfoSubViewQuePool.Count < LineCount - 1 || !_KillEventQue.TryDequeue(out var msg)) return;
        // The new line waits until the last one has made room.
        var delay = _LastView == null ? 0 : PushSeconds;
        if (_LastView != null) PushUp(_LastView);
        var line = _LastView = _KillInfoSubViewQuePool.Dequeue();
        line.SetActive(true);
        line.RefreshInfo(msg);
        _LastViewMoveBoo = false;
        Move(line, _DefaultV3 with { X = 0 }, MoveSeconds).SetDelay(delay).OnComplete(() =>
        {
            _LastViewMoveBoo = true;
            Fade(line, StaySeconds);
            _UpdateKillTween();
        });
    }

    void PushUp(KillInfoSubView line)
    {
        // The pending fade must go, or it would park the line in the middle of its new stay. It
        // may have begun already, hence the full alpha.
        line.SaveTween?.Kill();
        line.canVasCroup.Alpha = 1;
        Move(line, Vector3.Zero, PushSeconds).OnComplete(() => Fade(line, PushedStaySeconds));
    }

    static Tween Move(KillInfoSubView line, Vector3 to, float seconds) => Tweens.LocalMove(line.root.Transform, to, seconds).SetEase(EEase.Linear);

    void Fade(KillInfoSubView line, float delay)
    {
        var group = line.canVasCroup;
        line.SaveTween = ShowAndFade(group, delay, FadeSeconds).SetEase(EEase.Linear).OnComplete(() =>
        {
            Park(line);
            _UpdateKillTween();
        });
    }

    void Park(KillInfoSubView line)
    {
        // Only a line that was not pushed up is still _LastView here. Clearing it lets the next
        // line come without a delay and keeps a parked line from being pushed.
        if (_LastView == line) _LastView = null;
        line.root.Transform.LocalPosition = _DefaultV3;
        line.canVasCroup.Alpha = 1;
        line.Reset();
        line.SetActive(false);
        _KillInfoSubViewQuePool.Enqueue(line);
    }
}
