/*
 * Reuses lists, the last returned first; ToPool empties a list, so whoever returns it must not use
 * it afterwards.
 */
namespace Tavrin.Render;

/// <summary>Empty lists that keep their room.</summary>
public sealed class ListPool<T> : IDisposable
{
    readonly Stack<List<T>> _list_pool = [];

    public List<T> FromPool() => _list_pool.TryPop(out var list) ? list : [];

    public void ToPool(List<T> list)
    {
        list.Clear();
        _list_pool.Push(list);
    }

    public void Clear() => _list_pool.Clear();

    public void Dispose() => Clear();
}
