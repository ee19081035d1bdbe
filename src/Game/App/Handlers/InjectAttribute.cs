namespace Tavrin.App;

/// <summary>A public field that is given what is bound to its type.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectAttribute : Attribute;
