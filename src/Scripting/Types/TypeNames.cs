/*
 * Turns a type into its script name by recursion: keywords come from the table, arrays add a
 * suffix to their element's name, and generic types append their arguments. Names carry no
 * namespace.
 */
namespace Tavrin.Scripting;

/// <summary>The names of types as scripts write them: arguments follow a generic name, joined by "_".</summary>
static class TypeNames
{
    static readonly Dictionary<Type, string> keywords = new()
    {
        [typeof(object)] = "object",
        [typeof(string)] = "string",
        [typeof(bool)] = "bool",
        [typeof(byte)] = "byte",
        [typeof(sbyte)] = "sbyte",
        [typeof(short)] = "short",
        [typeof(ushort)] = "ushort",
        [typeof(int)] = "int",
        [typeof(uint)] = "uint",
        [typeof(long)] = "long",
        [typeof(ulong)] = "ulong",
        [typeof(float)] = "float",
        [typeof(double)] = "double",
    };

    public static string Of(Type type)
    {
        if (keywords.TryGetValue(type, out var keyword)) return keyword;
        if (type.IsArray) return Of(type.GetElementType()!) + "_array";
        if (!type.IsGenericType) return type.Name;
        var name = type.Name;
        var end = name.IndexOf('`');
        if (end > 0) name = name[..end];
        // A dictionary from string to int[] gives Dictionary_string_int_array. The parameters of
        // an open definition join as empty text, so an open List becomes List_ and the trim leaves
        // List.
        return string.Join('_', type.GetGenericArguments().Select(argument => argument.IsGenericParameter ? "" : Of(argument)).Prepend(name)).TrimEnd('_');
    }
}
