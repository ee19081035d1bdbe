using Google.Protobuf.Reflection;

namespace Tavrin.Scripting;

sealed class PbMessage
{
    readonly Dictionary<int, PbField> byNumber;

    /// <param name="hasZeros">Whether a field that isn't sent reads as zero, rather than as missing.</param>
    public PbMessage(string name, DescriptorProto type, bool hasZeros)
    {
        Name = name;
        IsMapEntry = type.Options?.MapEntry ?? false;
        Fields = [.. type.Field.OrderBy(field => field.Number).Select(field => new PbField(field, hasZeros))];
        byNumber = Fields.ToDictionary(field => field.Number);
    }

    public string Name { get; }
    /// <summary>One pair of a map field, with the fields "key" and "value".</summary>
    public bool IsMapEntry { get; }
    /// <summary>In the order of their numbers.</summary>
    public PbField[] Fields { get; }

    public PbField? Find(int number) => byNumber.GetValueOrDefault(number);
}

sealed class PbField(FieldDescriptorProto field, bool hasZeros)
{
    public string Name { get; } = field.Name;
    public int Number { get; } = field.Number;
    public FieldDescriptorProto.Types.Type Type { get; } = field.Type;
    /// <summary>Of the message or enum that it holds.</summary>
    public string TypeName { get; } = field.TypeName;
    public bool IsRepeated { get; } = field.Label == FieldDescriptorProto.Types.Label.Repeated;
    public bool IsMessage { get; } = field.Type == FieldDescriptorProto.Types.Type.Message;
    /// <summary>Its values are sent as one block.</summary>
    public bool IsPacked { get; } = field.Label == FieldDescriptorProto.Types.Label.Repeated && PbWire.CanPack(field.Type) && (field.Options is { HasPacked: true } ? field.Options.Packed : hasZeros);
    public bool HasZero { get; } = hasZeros && !field.HasOneofIndex && field.Type != FieldDescriptorProto.Types.Type.Message;
}

sealed class PbEnum(EnumDescriptorProto type)
{
    readonly Dictionary<string, int> numbers = type.Value.ToDictionary(value => value.Name, value => value.Number);
    readonly Dictionary<int, string> names = type.Value.DistinctBy(value => value.Number).ToDictionary(value => value.Number, value => value.Name);

    public int? GetNumber(string name) => numbers.TryGetValue(name, out var number) ? number : null;

    public string? GetName(int number) => names.GetValueOrDefault(number);
}
