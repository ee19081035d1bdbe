namespace Tavrin.Net;

/// <summary>An item that a player takes home, for <see cref="TTL"/> seconds; 0 is for good.</summary>
public sealed class PickupItem
{
    public uint ItemId;
    public int Number;
    public int TTL;
}
