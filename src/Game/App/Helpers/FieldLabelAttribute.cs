namespace Tavrin.App;

/// <summary>The name under which tools show a field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FieldLabelAttribute(string label) : Attribute
{
    public readonly string label = label;
}
