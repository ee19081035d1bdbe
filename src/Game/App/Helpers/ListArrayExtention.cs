namespace Tavrin.App;

public static class ListArrayExtention
{
    /// <summary>The element of a list or an array; the default value where there is none.</summary>
    public static T? GetIndex<T>(this IReadOnlyList<T>? ts, int index) => ts != null && index >= 0 && index < ts.Count ? ts[index] : default;
}
