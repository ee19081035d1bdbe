namespace Tavrin.App;

/// <summary>The name under which tools show a value of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumAttribute(string label) : Attribute
{
    public readonly string label = label;
}
