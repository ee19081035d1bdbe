namespace Tavrin.Network;

/// <summary>
/// From the client that owns the object to the server. The method is named On…; callers write the name without it.
/// It may ask for the sender with a last parameter of type <see cref="Connection"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute : Attribute;
