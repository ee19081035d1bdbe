using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tavrin.Network;

/// <summary>
/// A dictionary that the server changes and the clients follow. It keeps the order in which its keys were added, and
/// may change while it is enumerated.
/// </summary>
public class SyncedDictionary<TKey, TValue> : SyncedCollection, IReadOnlyDictionary<TKey, TValue> where TKey : notnull
{
    readonly OrderedDictionary<TKey, TValue> items = [];
    readonly List<(EDictionaryChange Change, TKey Key, TValue Value)> changes = [];

    /// <summary>
    /// Change, key and value, after each change that a client applies; a removal brings the removed value. Not for
    /// the contents that an object brings along when it appears.
    /// </summary>
    public event Action<EDictionaryChange, TKey, TValue>? Changed;

    public int Count => items.Count;

    public IEnumerable<TKey> Keys => this.Select(entry => entry.Key);

    public IEnumerable<TValue> Values => this.Select(entry => entry.Value);

    public TValue this[TKey key]
    {
        get => items[key];
        set
        {
            if (!MayChange()) return;
            var change = items.ContainsKey(key) ? EDictionaryChange.Set : EDictionaryChange.Add;
            items[key] = value;
            Note(change, key, value);
        }
    }

    public void Add(TKey key, TValue value)
    {
        if (!MayChange()) return;
        items.Add(key, value);
        Note(EDictionaryChange.Add, key, value);
    }

    public bool Remove(TKey key)
    {
        if (!items.ContainsKey(key) || !MayChange()) return false;
        var old = items[key];
        RemoveItem(key);
        Note(EDictionaryChange.Remove, key, old);
        return true;
    }

    public void Clear()
    {
        if (!MayChange()) return;
        ClearItems();
        Note(EDictionaryChange.Clear, default!, default!);
    }

    /// <summary>Sends a value again whose object was changed in place.</summary>
    public void Resend(TKey key) => this[key] = items[key];

    public bool ContainsKey(TKey key) => items.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => items.TryGetValue(key, out value);

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal override bool HasChanges => changes.Count > 0;

    internal override void ForgetChanges() => changes.Clear();

    private protected override int ChangeCount => changes.Count;

    private protected override void WriteContents(NetworkWriter writer)
    {
        writer.WriteInt32(items.Count);
        foreach (var (key, value) in items)
        {
            Wire<TKey>.Write(writer, key);
            Wire<TValue>.Write(writer, value);
        }
    }

    private protected override void WriteChangeList(NetworkWriter writer)
    {
        foreach (var (change, key, value) in changes)
        {
            writer.WriteByte((byte)change);
            if (change == EDictionaryChange.Clear) continue;
            Wire<TKey>.Write(writer, key);
            Wire<TValue>.Write(writer, value);
        }
    }

    private protected override void ReadContents(NetworkReader reader)
    {
        ClearItems();
        for (var count = reader.ReadUInt32(); count > 0; count--) items[ReadKey(reader)] = Wire<TValue>.Read(reader);
    }

    private protected override void ReadChange(NetworkReader reader, bool apply)
    {
        var change = (EDictionaryChange)reader.ReadByte();
        if (change > EDictionaryChange.Set) throw new WireException($"{change} is no change of a dictionary.");
        if (change == EDictionaryChange.Clear)
        {
            if (!apply) return;
            ClearItems();
            Report(change, default!, default!);
            return;
        }
        var key = ReadKey(reader);
        var value = Wire<TValue>.Read(reader);
        if (!apply) return;
        if (change == EDictionaryChange.Remove) RemoveItem(key);
        else items[key] = value;
        Report(change, key, value);
    }

    static TKey ReadKey(NetworkReader reader) => Wire<TKey>.Read(reader) ?? throw new WireException("A dictionary has no absent key.");

    void RemoveItem(TKey key)
    {
        var index = items.IndexOf(key);
        if (index < 0) return;
        items.RemoveAt(index);
        Cursors.Moved(index, by: -1);
    }

    void ClearItems()
    {
        items.Clear();
        Cursors.Cleared();
    }

    void Note(EDictionaryChange change, TKey key, TValue value)
    {
        if (Records) changes.Add((change, key, value));
        if (Record()) Report(change, key, value);
    }

    void Report(EDictionaryChange change, TKey key, TValue value)
    {
        try
        {
            Changed?.Invoke(change, key, value);
        }
        catch (Exception error)
        {
            ReportFailed(error);
        }
    }

    public struct Enumerator(SyncedDictionary<TKey, TValue> owner) : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        readonly Cursors cursors = owner.Cursors;
        int cursor = owner.Cursors.Open();

        public KeyValuePair<TKey, TValue> Current { get; private set; }

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (!cursors.Advance(cursor, owner.Count, out var index)) return false;
            Current = owner.items.GetAt(index);
            return true;
        }

        public readonly void Reset() => cursors.Rewind(cursor);

        public void Dispose() => cursors.Close(ref cursor);
    }
}
