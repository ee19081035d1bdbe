/*
 * Stirs up the scene tree from inside callbacks while checking that each component's callbacks
 * come in a legal order. Each callback goes through Turn, which logs an error if it came out of
 * turn and then, one time in three, calls Act for a random change. That change can set off further
 * callbacks, nested in the first. The objects are kept in one static list until Statics.Reset
 * clears it, and ActsLeft limits how many changes may follow.
 */
namespace Tavrin.Engine.Tests;

/// <summary>Changes the scene at random in each of its callbacks, and complains when one comes out of turn.</summary>
public sealed class Unruly : Component
{
    static readonly List<SceneObject> all = [];

    /// <summary>
    /// How far this component's life has come. isStarted is never taken back, so a second start
    /// after disabling and enabling counts as an error.
    /// </summary>
    bool isCreated, isOn, isStarted, isGone;

    static Unruly() => Statics.OnReset(all.Clear);

    /// <summary>Keeps callbacks from causing one another for ever.</summary>
    public static int ActsLeft { get; set; }

    protected override void OnCreated() => Turn(!isCreated, ref isCreated, true);
    protected override void OnEnabled() => Turn(isCreated && !isOn && !isGone, ref isOn, true);
    protected override void OnStart() => Turn(isOn && !isStarted, ref isStarted, true);
    protected override void OnFixedStep() => Turn(isOn && isStarted);
    protected override void OnFrame() => Turn(isOn && isStarted);
    protected override void OnLateFrame() => Turn(isOn && isStarted);
    protected override void OnDisabled() => Turn(isOn, ref isOn, false);
    protected override void OnDestroyed() => Turn(isCreated && !isOn && !isGone, ref isGone, true);

    void Turn(bool isRight, ref bool state, bool now)
    {
        // The state changes before Act can run, as a nested callback must already see it. isRight
        // was worked out by the caller from the old state.
        state = now;
        Turn(isRight);
    }

    void Turn(bool isRight)
    {
        if (!isRight) EngineLog.Error("A callback came out of turn.", this);
        if (Randoms.Range(0, 3) == 0) Act();
    }

    public static void Act()
    {
        if (ActsLeft-- <= 0) return;
        // Either may be destroyed already, as dead objects stay in the list. Most changes are
        // tried on them as well; only copying, keeping and choosing a parent for a new or copied
        // object ask IsAlive.
        var (o, other) = (Any(), Any());
        if (o == null || Randoms.Range(0, 6) == 0)
        {
            // The list is empty at first, so the first act always makes an object.
            o = new SceneObject($"{all.Count}", other.IsAlive() ? other : null);
            all.Add(o);
            o.Add<Unruly>();
            return;
        }
        switch (Randoms.Range(0, 14))
        {
            case 0: o.Add<Unruly>(); break;
            case 1: o.Add<UiRect>(); break;
            case 2: o.Active = !o.Active; break;
            case 3: if (o.Get<Unruly>() is { } found) found.Enabled = !found.Enabled; break;
            case 4: o.SetParent(other, keepLocal: Randoms.Range(0, 2) == 0); break;
            case 5: o.SetParent(null); break;
            case 6: o.Transform.LocalPosition = Randoms.OnSphere(); break;
            case 7: o.Transform.SiblingIndex = Randoms.Range(0, 4); break;
            case 8: o.Get<Unruly>()?.DestroyNow(); break;
            case 9: o.Get<Unruly>()?.Destroy(); break;
            case 10: o.Destroy(); break;
            case 11: o.DestroyNow(); break;
            case 12: if (o.IsAlive()) all.Add(o.Instantiate(other.IsAlive() ? other : null)); break;
            case 13: if (o.IsAlive()) o.KeepAcrossScenes(); break;
        }
    }

    /// <summary>One of the latest few, so that they meet often.</summary>
    static SceneObject? Any() => all.Count > 0 ? all[Randoms.Range(Math.Max(0, all.Count - 5), all.Count)] : null;
}
