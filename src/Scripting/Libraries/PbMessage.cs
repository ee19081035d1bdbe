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
