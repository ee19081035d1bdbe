using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>
/// Carries work from other threads onto the main thread, at once or after a delay. Any thread may queue, once the
/// main thread has touched <see cref="Current"/>. New code that needs no delay calls <see cref="MainThread.Post"/>.
/// </summary>
public sealed class Loom : Component
{
    public const int maxThreads = 8;

    static int numThreads;
    static Loom? _current;
    static bool initialized;

    readonly List<Action> _actions = [];
    readonly List<DelayedQueueItem> _delayed = [];
    readonly List<Action> _currentActions = [];
    readonly List<DelayedQueueItem> _currentDelayed = [];

    static Loom() => Statics.OnReset(() =>
    {
        _current = null;
        initialized = false;
    });

    /// <summary>The queue; null after it was disabled.</summary>
    public static Loom? Current
    {
        get
        {
            Initialize();
            return _current;
        }
    }

    public static void Initialize()
    {
        if (initialized) return;
        initialized = true;
        var holder = new SceneObject("Loom");
        holder.KeepAcrossScenes();
        holder.Add<Loom>();
    }

    /// <summary>Runs an action on the next frame or, with a delay, some scaled seconds later.</summary>
    public static void QueueOnMainThread(Action action, float time = 0)
    {
        if (Current is not { } loom) return;
        if (time == 0)
            lock (loom._actions) loom._actions.Add(action);
        else
            lock (loom._delayed) loom._delayed.Add(new DelayedQueueItem((float)Time.Now + time, action));
    }

    /// <summary>Runs an action on the thread pool. Blocks its caller while 8 others run.</summary>
    public static Thread? RunAsync(Action a)
    {
        Initialize();
        while (Volatile.Read(ref numThreads) >= maxThreads) Thread.Sleep(1);
        Interlocked.Increment(ref numThreads);
        ThreadPool.QueueUserWorkItem(static action => RunAction(action), a);
        return null;
    }

    static void RunAction(object? action)
    {
        try
        {
            ((Action)action!)();
        }
        catch
        {
            // The caller has no interest in how it ends.
        }
        finally
        {
            Interlocked.Decrement(ref numThreads);
        }
    }

    protected override void OnCreated()
    {
        _current = this;
        initialized = true;
    }

    protected override void OnDisabled()
    {
        if (_current == this) _current = null;
    }

    protected override void OnFrame()
    {
        lock (_actions)
        {
            _currentActions.AddRange(_actions);
            _actions.Clear();
        }
        foreach (var action in _currentActions) Guard.Run(action, this);
        _currentActions.Clear();

        // What falls due while a scene loads waits until it stands.
        if (Scenes.IsLoading) return;
        lock (_delayed)
        {
            var now = (float)Time.Now;
            for (var i = 0; i < _delayed.Count; i++)
                if (_delayed[i].time <= now) _currentDelayed.Add(_delayed[i]);
            if (_currentDelayed.Count > 0) _delayed.RemoveAll(item => item.time <= now);
        }
        foreach (var item in _currentDelayed) Guard.Run(item.action, this);
        _currentDelayed.Clear();
    }

    readonly record struct DelayedQueueItem(float time, Action action);
}
