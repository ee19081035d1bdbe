using System.Text.Json;

namespace Tavrin.App;

/// <summary>Turns values into bytes and back: the name of the type, a line break, and JSON. Only the types listed here are read.</summary>
public static class SerializeUtil
{
    static readonly Type[] types =
    [
        typeof(bool), typeof(int), typeof(long), typeof(float), typeof(double), typeof(string),
        typeof(bool[]), typeof(int[]), typeof(long[]), typeof(float[]), typeof(double[]), typeof(string[]),
    ];

    public static byte[] Serialize(object? instance)
    {
        if (instance == null) return [];
        var type = instance.GetType();
        if (!types.Contains(type)) throw new ArgumentException($"A {type.Name} cannot be stored.");
        return [.. System.Text.Encoding.ASCII.GetBytes(type.Name), (byte)'\n', .. JsonSerializer.SerializeToUtf8Bytes(instance, type)];
    }

    public static object? Deserialize(byte[] bytes)
    {
        if (bytes.Length == 0) return null;
        var end = Array.IndexOf(bytes, (byte)'\n');
        var name = System.Text.Encoding.ASCII.GetString(bytes, 0, Math.Max(end, 0));
        var type = Array.Find(types, type => type.Name == name) ?? throw new InvalidDataException("This is no stored value.");
        return JsonSerializer.Deserialize(bytes.AsSpan(end + 1), type);
    }

    /// <summary>Reads a value of a known type; one of another type is an error.</summary>
    public static T? Deserialize<T>(byte[] bytes) => (T?)Deserialize(bytes);
}
