using System.Runtime.CompilerServices;

namespace Tavrin.Engine.Desktop;

/// <summary>
/// What the graphics card keeps for objects of the engine. It goes some frames after its object is gone; it is
/// never freed by a finaliser, since OpenGL answers only to the main thread.
/// </summary>
sealed class GpuStore<TKey, TValue>(Action<TValue> free) where TKey : class where TValue : class
{
    const int SweepEvery = 600;

    readonly ConditionalWeakTable<TKey, TValue> table = [];
    readonly List<(WeakReference<TKey> Key, TValue Value)> all = [];
    int frame;
    int fullCollections;

    public TValue? Find(TKey key) => table.TryGetValue(key, out var value) ? value : null;

    public void Add(TKey key, TValue value)
    {
        table.Add(key, value);
        all.Add((new WeakReference<TKey>(key), value));
    }

    public void Remove(TKey key)
    {
        if (!table.TryGetValue(key, out var value)) return;
        table.Remove(key);
        all.RemoveAll(entry => entry.Value == value);
        free(value);
    }

    /// <summary>Once a frame. It looks now and then, and after each full collection, which is when a battle's objects go.</summary>
    public void Sweep()
    {
        var collections = GC.CollectionCount(GC.MaxGeneration);
        if (++frame % SweepEvery != 0 && collections == fullCollections) return;
        fullCollections = collections;
        for (var i = all.Count - 1; i >= 0; i--)
        {
            if (all[i].Key.TryGetTarget(out _)) continue;
            free(all[i].Value);
            all[i] = all[^1];
            all.RemoveAt(all.Count - 1);
        }
    }
}
