using System.Numerics;
using Tavrin.App;

namespace Tavrin.Ui;

public sealed partial class Joystick
{
    Vector2 steered;
    bool wantsRun;
    /// <summary>The keys have reported a direction, and not yet their release.</summary>
    bool isSteering;
    /// <summary><see cref="IsSprint"/> lasts only as long as the keys run.</summary>
    bool isRunByKeys;

    /// <summary>A finger, the keys or the lock say that he is to walk, whether he can or not.</summary>
    public bool IsSteered => isPress || IsLocked || steered != Vector2.Zero;

    public override bool IsLocked => IsSprint && !isRunByKeys;

    /// <summary>Stands for a finger until the next call. A new direction ends the lock; a real finger goes first.</summary>
    /// <param name="direction">Each component −1, 0 or 1.</param>
    public void Steer(Vector2 direction, bool run)
    {
        if (IsLocked && direction != steered && direction != Vector2.Zero)
        {
            CloseSprint();
            EventCenter.fire(Events.MSG_ACTION_SPRINT_SHUTDOWN);
        }
        steered = direction;
        wantsRun = run;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        steered = Vector2.Zero;
        if (!IsLocked) ReportKeys();
    }

    void ReportKeys()
    {
        if (steered == Vector2.Zero && !isSteering) return;
        isSteering = steered != Vector2.Zero;
        var runs = wantsRun && JoystickRules.IsForward(steered, deltaAngle);
        isRunByKeys = runs && OpenSprint;
        if (isRunByKeys && !IsSprint) _StarTime = 0;
        IsSprint = isRunByKeys;
        if (isSteering) onJoystickMove?.Invoke(steered, runs);
        else onJoystickUp?.Invoke(false);
    }
}
