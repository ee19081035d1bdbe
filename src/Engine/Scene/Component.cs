using System.Collections;
using System.Numerics;

namespace Tavrin.Engine;

/// <summary>
/// A part of a scene object. The engine calls the <c>On…</c> methods that a class overrides:
/// created, enabled, started, then once each step or frame, disabled, destroyed. A failing one is logged and
/// stops nothing else.
/// </summary>
public abstract class Component : IHasSceneObject
{
    bool enabled = true;

    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public string Name => SceneObject.Name;

    /// <summary>Off, the component gets no steps and frames. Its routines go on.</summary>
    [Saved]
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            if (SceneObject is { } o) Lifecycle.UpdateEnabled(this, o.ActiveInScene);
        }
    }

    /// <summary>Enabled, and its object is shown.</summary>
    public bool IsRunning => (State & EComponentState.Enabled) != 0;

    public bool IsDestroyed => (State & EComponentState.Destroyed) != 0;

    internal ComponentType Type { get; set; } = null!;
    internal EComponentState State { get; set; }
    /// <summary>Asked for each component in each frame: <c>HasFlag</c> would box until the compiler's second pass.</summary>
    internal bool HasStarted => (State & EComponentState.Started) != 0;
    /// <summary>The passes in which it is listed.</summary>
    internal ECallbacks Passes { get; set; }
    internal int RoutineCount { get; set; }
    /// <summary>Its double, while the tree around it is being copied.</summary>
    internal Component? Copy { get; set; }

    /// <summary>Once, when the object is first shown in a scene: inside <c>Add</c> or <c>Instantiate</c>, mostly.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }
    /// <summary>Once, before the first step or frame.</summary>
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixedStep() { }
    protected internal virtual void OnFrame() { }
    /// <summary>After all frame callbacks, routines and animation.</summary>
    protected internal virtual void OnLateFrame() { }
    protected internal virtual void OnDisabled() { }
    /// <summary>Only if it was created.</summary>
    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnTriggerEnter(Collider other) { }
    protected internal virtual void OnTriggerExit(Collider other) { }
    /// <summary>A rigid body begins to touch something.</summary>
    protected internal virtual void OnContact(Contact contact) { }
    /// <summary>After the pose of the frame, once for each layer with an IK pass.</summary>
    protected internal virtual void OnAnimatorIk(int layer) { }
    /// <summary>A particle of a system on this object met another object.</summary>
    protected internal virtual void OnParticleHit(SceneObject other, Vector3 point) { }
    /// <summary>Beside a camera: before it draws.</summary>
    protected internal virtual void OnBeforeRender() { }
    protected internal virtual void OnAfterRender() { }
    /// <summary>Beside a widget: its rectangle got another size.</summary>
    protected internal virtual void OnLayoutChanged() { }
    protected internal virtual void OnDebugGui() { }
    protected internal virtual void OnApplicationPause(bool paused) { }
    protected internal virtual void OnApplicationFocus(bool focused) { }
    protected internal virtual void OnApplicationQuit() { }

    /// <summary>
    /// At its very end, also if it was never created: drops the callbacks that others have set. A script's callback
    /// and the widget that it names would otherwise keep each other in memory for good.
    /// </summary>
    protected internal virtual void ForgetListeners() { }

    public T? Get<T>() where T : class => SceneObject.Get<T>();

    public T Add<T>() where T : Component, new() => SceneObject.Add<T>();

    /// <summary>Runs a routine up to its first wait, then goes on with it frame by frame.</summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutine(IEnumerator steps) => Routines.Stop(this, steps);

    public void StopAllRoutines() => Routines.StopAll(this);

    /// <summary>Calls <paramref name="action"/> after some scaled seconds, unless the object is gone or hidden by then.</summary>
    public Routine After(float seconds, Action action)
    {
        return StartRoutine(Steps());

        IEnumerator Steps()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }

    /// <summary>Removes the component from its object at the end of the frame.</summary>
    public void Destroy() => Lifecycle.Destroy(this);

    /// <summary>Removes the component from its object at once.</summary>
    public void DestroyNow() => Lifecycle.DestroyNow(this);

    public override string ToString() => SceneObject is { } o ? $"{GetType().Name} of {o}" : GetType().Name;
}
