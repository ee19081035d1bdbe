namespace Tavrin.Network;

/// <summary>
/// Marks a value type that travels as a message of its own, outside any networked object.
/// The type's name gives the message its number, and its fields travel in the order in which they are declared.
/// </summary>
public interface INetworkMessage;
