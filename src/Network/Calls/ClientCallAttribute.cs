namespace Tavrin.Network;

/// <summary>
/// From the server to every client that observes the object. The method is named On…; callers write the name without
/// it. Subclasses override it without the attribute.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ClientCallAttribute : Attribute;
