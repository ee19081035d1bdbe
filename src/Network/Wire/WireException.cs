namespace Tavrin.Network;

/// <summary>Bytes that cannot be read, or a value that cannot be written. Whoever sent such bytes is disconnected.</summary>
public sealed class WireException(string message) : Exception(message);
