namespace Tavrin.Engine;

/// <summary>While a tree is being copied: what stands for a value in the copy. Generated code calls this.</summary>
public static class Copies
{
    /// <summary>The copy of an object inside the tree; an object outside stands for itself.</summary>
    public static SceneObject? Of(SceneObject? o) => o?.Copy ?? o;

    public static T? Of<T>(T? component) where T : Component => component?.Copy as T ?? component;

    public static T[]? Of<T>(T[]? values) => values == null ? null : Array.ConvertAll(values, OfAny);

    public static List<T>? Of<T>(List<T>? values) => values?.ConvertAll(OfAny);

    /// <summary>Values that need a copy each.</summary>
    public static T[]? Of<T>(T[]? values, Converter<T, T> copy) => values == null ? null : Array.ConvertAll(values, copy);

    /// <inheritdoc cref="Of{T}(T[], Converter{T, T})"/>
    public static List<T>? Of<T>(List<T>? values, Converter<T, T> copy) => values?.ConvertAll(copy);

    static T OfAny<T>(T value) => value switch
    {
        SceneObject { Copy: T copy } => copy,
        Component { Copy: T copy } => copy,
        _ => value,
    };
}
