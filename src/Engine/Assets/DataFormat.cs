/*
 * Writes a data asset as the name of its class followed by its values, and finds the class again
 * by that name among the registered ones. ValueKind does the work for the fields, so a class has
 * to be registered before its assets are read.
 */
namespace Tavrin.Engine;

/// <summary>Settings and lists that the game defines itself: any class derived from <see cref="Asset"/> that is marked as saved.</summary>
public sealed class DataFormat : AssetFormat
{
    static readonly Dictionary<string, Type> types = [];

    public override string Extension => ".asset";
    public override Type Type => typeof(Asset);
    public override bool IsPlainData => false;

    /// <summary>Called by generated code.</summary>
    public static void Register<T>() where T : Asset, new()
    {
        // The key is the bare class name without its namespace, so a second class of the same
        // name, or the same one twice, throws.
        lock (types) types.Add(typeof(T).Name, typeof(T));
    }

    public static Type? Find(string name)
    {
        lock (types) return types.GetValueOrDefault(name);
    }

    public override bool Gives(Type type) => type.IsAssignableTo(typeof(Asset)) && (type == typeof(Asset) || types.ContainsValue(type));

    public byte[] ToBytes(Type type, Dictionary<string, object?> values) => ToBytes(writer =>
    {
        writer.Text(type.Name);
        ValueKind.OfRecord(type)!.Write(writer, values, []);
    });

    internal override object ReadAny(AssetReader reader)
    {
        var name = reader.Text() ?? "";
        // The exception reaches Assets.Read, which logs it and gives null.
        var type = Find(name) ?? throw new InvalidDataException($"This program has no data named '{name}'.");
        return ValueKind.OfRecord(type)!.Read(reader, [])!;
    }
}
