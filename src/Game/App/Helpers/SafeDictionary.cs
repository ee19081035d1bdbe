/*
 * Wraps a plain dictionary and takes one private lock around each read or write of it, so calls
 * from several threads run one after another. The lock ends with the call: a check and a following
 * write are two steps, and another thread can come between them. TryGetValue tests and reads in
 * one step.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tavrin.App;

/// <summary>A dictionary that threads can share: each member runs under one lock. Enumerators and views are live, not copies.</summary>
public sealed class SafeDictionary<TKey, TValue> : IDictionary<TKey, TValue> where TKey : notnull
{
    readonly Lock syncRoot = new();
    readonly Dictionary<TKey, TValue> d = [];

    public TValue this[TKey key]
    {
        get { lock (syncRoot) return d[key]; }
        set { lock (syncRoot) d[key] = value; }
    }

    public ICollection<TKey> Keys { get { lock (syncRoot) return d.Keys; } }
    public ICollection<TValue> Values { get { lock (syncRoot) return d.Values; } }
    public int Count { get { lock (syncRoot) return d.Count; } }
    public bool IsReadOnly => false;

    /// <summary>
    /// Reaches the pair members, which Dictionary implements only explicitly. It takes no lock
    /// itself, so callers must hold syncRoot.
    /// </summary>
    ICollection<KeyValuePair<TKey, TValue>> Pairs => d;

    public void Add(TKey key, TValue value) { lock (syncRoot) d.Add(key, value); }
    public void Add(KeyValuePair<TKey, TValue> item) { lock (syncRoot) Pairs.Add(item); }
    public void Clear() { lock (syncRoot) d.Clear(); }
    public bool Contains(KeyValuePair<TKey, TValue> item) { lock (syncRoot) return Pairs.Contains(item); }
    public bool ContainsKey(TKey key) { lock (syncRoot) return d.ContainsKey(key); }
    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) { lock (syncRoot) Pairs.CopyTo(array, arrayIndex); }
    public bool Remove(TKey key) { lock (syncRoot) return d.Remove(key); }
    /// <summary>
    /// Removes only if the value matches too: with key 1 and value 5 stored, the pair (1, 6) gives
    /// false and the entry stays.
    /// </summary>
    public bool Remove(KeyValuePair<TKey, TValue> item) { lock (syncRoot) return Pairs.Remove(item); }
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) { lock (syncRoot) return d.TryGetValue(key, out value); }
    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() { lock (syncRoot) return d.GetEnumerator(); }
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
