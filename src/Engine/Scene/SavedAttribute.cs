namespace Tavrin.Engine;

/// <summary>
/// On a property of a component: templates set it and copies take it over; public fields are saved without it.
/// On a class or struct: it is a plain record, whose public fields and properties are set and copied one by one.
/// A record that is an <see cref="Asset"/> can be a file of its own, a ".asset".
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class SavedAttribute : Attribute;
