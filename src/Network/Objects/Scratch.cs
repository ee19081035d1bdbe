namespace Tavrin.Network;

/// <summary>Collections for passing use on the main thread. They come empty and go back empty.</summary>
static class Scratch<T> where T : class, new()
{
    static readonly Stack<T> spare = [];

    public static T Take() => spare.TryPop(out var collection) ? collection : new T();

    public static void Return(T collection) => spare.Push(collection);
}
