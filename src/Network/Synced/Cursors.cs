namespace Tavrin.Network;

/// <summary>
/// Where the running enumerations of a collection stand. They move with the entries, so that none is skipped or
/// comes twice when the collection changes meanwhile.
/// </summary>
sealed class Cursors
{
    const int Closed = -1;

    /// <summary>For each cursor the index of the entry that comes next.</summary>
    readonly List<int> next = [];

    public int Open()
    {
        var cursor = next.IndexOf(Closed);
        if (cursor < 0)
        {
            cursor = next.Count;
            next.Add(0);
        }
        Rewind(cursor);
        return cursor;
    }

    public void Close(ref int cursor)
    {
        if (cursor != Closed) next[cursor] = Closed;
        cursor = Closed;
    }

    public void Rewind(int cursor) => next[cursor] = 0;

    /// <summary>False at the end of a collection of so many entries.</summary>
    public bool Advance(int cursor, int count, out int index)
    {
        index = cursor == Closed ? count : next[cursor];
        if (index >= count) return false;
        next[cursor] = index + 1;
        return true;
    }

    /// <summary>An entry came or went at an index, and those behind it have moved.</summary>
    public void Moved(int index, int by)
    {
        for (var i = 0; i < next.Count; i++)
            if (next[i] > index) next[i] += by;
    }

    public void Cleared()
    {
        for (var i = 0; i < next.Count; i++)
            if (next[i] != Closed) Rewind(i);
    }
}
