namespace Tavrin.Network;

/// <summary>
/// The layer's own messages, numbered like all others by their names.
/// <code>
/// ReadyMessage    the server has the client on its list
/// SpawnMessage    object, template, flags, position, rotation, scale, state
/// UnspawnMessage  object
/// StateMessage    object, state
/// OwnerMessage    object, flags, state of the owner's components
/// CommandMessage  object, component, call, arguments
/// CallMessage     object, component, call, arguments
/// MovementMessage records of (object, component, length, contents); may be lost
/// PackedMessage   length, a row of messages compressed
/// ShortenedMessage a row of messages, with differences in place of those that repeat
/// </code>
/// </summary>
static class MessageIds
{
    public static readonly ushort Ready = (ushort)NameHash.Of("ReadyMessage");
    public static readonly ushort Spawn = (ushort)NameHash.Of("SpawnMessage");
    public static readonly ushort Unspawn = (ushort)NameHash.Of("UnspawnMessage");
    public static readonly ushort State = (ushort)NameHash.Of("StateMessage");
    public static readonly ushort Owner = (ushort)NameHash.Of("OwnerMessage");
    public static readonly ushort Command = (ushort)NameHash.Of("CommandMessage");
    public static readonly ushort Call = (ushort)NameHash.Of("CallMessage");
    public static readonly ushort Packed = (ushort)NameHash.Of("PackedMessage");
    public static readonly ushort Shortened = (ushort)NameHash.Of("ShortenedMessage");
    public static readonly ushort Movement = (ushort)NameHash.Of("MovementMessage");
}
