namespace Tavrin.Network;

/// <summary>
/// The type's wire form is written by hand: the named classes hold a static method that takes a
/// <see cref="NetworkWriter"/> and a value, and one that takes a <see cref="NetworkReader"/> and gives a value.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class WireFormatAttribute(params Type[] writtenIn) : Attribute
{
    public Type[] WrittenIn => writtenIn;
}
