namespace Tavrin.Network;

/// <summary>
/// From the server to one client. The method is named On…; callers write the name without it and begin with the
/// connection. Without a connection there is no call.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TargetCallAttribute : Attribute;
