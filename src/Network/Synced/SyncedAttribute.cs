namespace Tavrin.Network;

/// <summary>
/// A partial property of a networked component that the server writes and the clients follow. It may name a method
/// (old, now) that clients run when the value has changed. Equal values send nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class SyncedAttribute(string? hook = null) : Attribute
{
    public string? Hook => hook;
}
