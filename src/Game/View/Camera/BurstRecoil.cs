using System.Numerics;
using Tavrin.App;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.View;

/// <summary>
/// The recoil of a held trigger, and the way back once it is let go. Turns are (yaw, pitch) in degrees.
/// A shot turns the view in beats of a sixtieth of a second: first by its whole recoil, then by a little less each beat.
/// </summary>
public sealed class BurstRecoil
{
    /// <summary>What is pending shrinks by this many degrees a second.</summary>
    const float RecoilResetSpeed = 20;
    const float RecoverSecondsPerShot = 0.03f;
    const int LeastShotsToRecover = 3;

    Vector2 pending;
    Vector2 applied;
    /// <summary>How much of the current beat has been applied.</summary>
    float beatDone;
    /// <summary>A shot's first beat is given whole in its own frame. This is what that frame was longer, or shorter.</summary>
    float beatsOwed;
    bool isFresh;
    Vector2 recoverSpeed;

    public bool IsReleased { get; set; }

    /// <summary>The shots whose recoil will come back.</summary>
    public int Shots { get; private set; }

    /// <summary>What is left of the way back, in seconds.</summary>
    public float RecoverSeconds { get; private set; }

    public void Add(Vector2 recoil)
    {
        pending += recoil;
        beatDone = 0;
        isFresh = true;
        RecoverSeconds = 0;
    }

    public void CountShot() => Shots++;

    /// <summary>The recoil so far stays for good.</summary>
    public void Forget()
    {
        applied = Vector2.Zero;
        Shots = 0;
    }

    /// <summary>Begins to turn back by a share of what the burst has turned. What was still pending is dropped.</summary>
    public void Recover(Vector2 share, float speed, ScopeType scope)
    {
        var slowness = scope switch
        {
            ScopeType.Scope2x => 2,
            ScopeType.Scope4x => 3.5f,
            ScopeType.Scope8x => 7,
            _ => 1,
        };
        RecoverSeconds = speed > 0 ? RecoverSecondsPerShot * MathF.Max(Shots * slowness, LeastShotsToRecover) / speed : 0;
        if (RecoverSeconds > 0) recoverSpeed = -share * applied / RecoverSeconds;
        pending = Vector2.Zero;
        Forget();
    }

    /// <summary>The turn of one frame.</summary>
    public Vector2 Step(float seconds)
    {
        if (!IsReleased) return Kick(seconds);
        // A drag has kept the release from dropping it; it must not wait for the next burst.
        pending = Vector2.Zero;
        var step = MathF.Min(seconds, RecoverSeconds);
        RecoverSeconds -= step;
        return recoverSpeed * step;
    }

    Vector2 Kick(float seconds)
    {
        const float Rounding = 1e-4f;
        const float LossPerBeat = RecoilResetSpeed / FrameBlend.TunedRate;
        var due = seconds * FrameBlend.TunedRate + (isFresh ? 0 : beatsOwed);
        var beats = isFresh ? 1 : MathF.Max(0, due);
        beatsOwed = due - beats;
        isFresh = false;

        var turn = Vector2.Zero;
        while (beats > Rounding && pending != Vector2.Zero)
        {
            var part = MathF.Min(beats, 1 - beatDone);
            turn += pending * part;
            beats -= part;
            beatDone += part;
            if (beatDone < 1 - Rounding) continue;
            beatDone = 0;
            pending = new Vector2(Maths.MoveTowards(pending.X, 0, LossPerBeat), Maths.MoveTowards(pending.Y, 0, LossPerBeat));
        }
        applied += turn;
        return turn;
    }
}
