namespace Tavrin.Engine;

/// <summary>One value of a component that a template may set.</summary>
public sealed record SavedField(string Name, Type Type, Func<Component, object?> Get, Action<Component, object?> Set);
