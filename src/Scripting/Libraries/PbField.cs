/*
 * Keeps what the encoder and decoder ask about one field, worked out once from its description and
 * its message's rule for zeros.
 */
using Google.Protobuf.Reflection;

namespace Tavrin.Scripting;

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
    public bool IsPacked { get; } =
        field.Label == FieldDescriptorProto.Types.Label.Repeated && PbWire.CanPack(field.Type) && (field.Options is { HasPacked: true } ? field.Options.Packed : hasZeros);
    /// <summary>
    /// A member of a oneof has no zero, because being sent shows which member is set, and an unsent
    /// message is missing rather than zero. Repeated fields can have true here, so callers test
    /// IsRepeated as well.
    /// </summary>
    public bool HasZero { get; } = hasZeros && !field.HasOneofIndex && field.Type != FieldDescriptorProto.Types.Type.Message;
}
