/*
 * Wraps a plain list and takes one private lock around each read or write of it. An index holds
 * only as long as no other thread changes the list: once IndexOf or Count lets go of the lock,
 * items can shift before the next call. Remove finds and removes under one hold of the lock.
 */
using System.Collections;

namespace Tavrin.App;

/// <summary>A list that threads can share: each member runs under one lock. Its enumerator is live, not a copy.</summary>
public sealed class SafeList<TValue> : IList<TValue>
{
    readonly Lock syncRoot = new();
    readonly List<TValue> d = [];

    public TValue this[int index]
    {
        get { lock (syncRoot) return d[index]; }
        set { lock (syncRoot) d[index] = value; }
    }

    public int Count { get { lock (syncRoot) return d.Count; } }
    public bool IsReadOnly => false;

    public void Add(TValue item) { lock (syncRoot) d.Add(item); }
    public void Clear() { lock (syncRoot) d.Clear(); }
    public bool Contains(TValue item) { lock (syncRoot) return d.Contains(item); }
    public void CopyTo(TValue[] array, int arrayIndex) { lock (syncRoot) d.CopyTo(array, arrayIndex); }
    public int IndexOf(TValue item) { lock (syncRoot) return d.IndexOf(item); }
    public void Insert(int index, TValue item) { lock (syncRoot) d.Insert(index, item); }
    /// <summary>
    /// Takes out only the first equal item: with 4, 7, 7 stored, removing 7 leaves 4, 7.
    /// </summary>
    public bool Remove(TValue item) { lock (syncRoot) return d.Remove(item); }
    public void RemoveAt(int index) { lock (syncRoot) d.RemoveAt(index); }
    public IEnumerator<TValue> GetEnumerator() { lock (syncRoot) return d.GetEnumerator(); }
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
