using System.Collections;

namespace Tavrin.Network;

/// <summary>A list that the server changes and the clients follow. It may change while it is enumerated.</summary>
public class SyncedList<T> : SyncedCollection, IReadOnlyList<T>
{
    readonly List<T> items = [];
    readonly List<(EListChange Change, int Index, T Item)> changes = [];

    /// <summary>
    /// Change, index, old and new element, after each change that a client applies. Not for the contents that an
    /// object brings along when it appears.
    /// </summary>
    public event Action<EListChange, int, T?, T?>? Changed;

    public int Count => items.Count;

    public T this[int index]
    {
        get => items[index];
        set
        {
            if (!MayChange()) return;
            var old = items[index];
            items[index] = value;
            Note(EListChange.Set, index, old, value);
        }
    }

    public void Add(T item)
    {
        if (!MayChange()) return;
        items.Add(item);
        Note(EListChange.Add, items.Count - 1, default, item);
    }

    public void Insert(int index, T item)
    {
        if (!MayChange()) return;
        InsertItem(index, item);
        Note(EListChange.Insert, index, default, item);
    }

    public bool Remove(T item)
    {
        var index = items.IndexOf(item);
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index)
    {
        if (!MayChange()) return;
        Note(EListChange.RemoveAt, index, RemoveItem(index), default);
    }

    public void Clear()
    {
        if (!MayChange()) return;
        ClearItems();
        Note(EListChange.Clear, 0, default, default);
    }

    /// <summary>Sends an element again whose object was changed in place.</summary>
    public void Resend(int index) => this[index] = items[index];

    public int IndexOf(T item) => items.IndexOf(item);

    public bool Contains(T item) => items.Contains(item);

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal override bool HasChanges => changes.Count > 0;

    internal override void ForgetChanges() => changes.Clear();

    private protected override int ChangeCount => changes.Count;

    private protected override void WriteContents(NetworkWriter writer)
    {
        writer.WriteInt32(items.Count);
        foreach (var item in items) Wire<T>.Write(writer, item);
    }

    private protected override void WriteChangeList(NetworkWriter writer)
    {
        foreach (var (change, index, item) in changes)
        {
            writer.WriteByte((byte)change);
            if (change is EListChange.Insert or EListChange.RemoveAt or EListChange.Set) writer.WriteInt32(index);
            if (change is EListChange.Add or EListChange.Insert or EListChange.Set) Wire<T>.Write(writer, item);
        }
    }

    private protected override void ReadContents(NetworkReader reader)
    {
        ClearItems();
        for (var count = reader.ReadUInt32(); count > 0; count--) items.Add(Wire<T>.Read(reader));
    }

    private protected override void ReadChange(NetworkReader reader, bool apply)
    {
        var change = (EListChange)reader.ReadByte();
        if (change > EListChange.Set) throw new WireException($"{change} is no change of a list.");
        var hasIndex = change is EListChange.Insert or EListChange.RemoveAt or EListChange.Set;
        var index = hasIndex ? reader.ReadInt32() : 0;
        var item = change is EListChange.Add or EListChange.Insert or EListChange.Set ? Wire<T>.Read(reader) : default;
        if (!apply) return;
        var places = change == EListChange.Insert ? items.Count + 1 : items.Count;
        if (hasIndex && (uint)index >= places) throw new WireException($"A list of {items.Count} elements has no place {index}.");
        T? old = default;
        switch (change)
        {
            case EListChange.Add:
                index = items.Count;
                items.Add(item!);
                break;
            case EListChange.Clear:
                ClearItems();
                break;
            case EListChange.Insert:
                InsertItem(index, item!);
                break;
            case EListChange.RemoveAt:
                old = RemoveItem(index);
                break;
            case EListChange.Set:
                old = items[index];
                items[index] = item!;
                break;
        }
        Report(change, index, old, item);
    }

    void InsertItem(int index, T item)
    {
        items.Insert(index, item);
        Cursors.Moved(index, by: 1);
    }

    T RemoveItem(int index)
    {
        var old = items[index];
        items.RemoveAt(index);
        Cursors.Moved(index, by: -1);
        return old;
    }

    void ClearItems()
    {
        items.Clear();
        Cursors.Cleared();
    }

    void Note(EListChange change, int index, T? old, T? now)
    {
        if (Records) changes.Add((change, index, now!));
        if (Record()) Report(change, index, old, now);
    }

    void Report(EListChange change, int index, T? old, T? now)
    {
        try
        {
            Changed?.Invoke(change, index, old, now);
        }
        catch (Exception error)
        {
            ReportFailed(error);
        }
    }

    public struct Enumerator(SyncedList<T> owner) : IEnumerator<T>
    {
        readonly Cursors cursors = owner.Cursors;
        int cursor = owner.Cursors.Open();

        public T Current { get; private set; } = default!;

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (!cursors.Advance(cursor, owner.Count, out var index)) return false;
            Current = owner.items[index];
            return true;
        }

        public readonly void Reset() => cursors.Rewind(cursor);

        public void Dispose() => cursors.Close(ref cursor);
    }
}
