namespace Tavrin.Engine;

/// <summary>A property that templates set and copies take over. Public fields are saved without it.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SavedAttribute : Attribute;
