using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Server to client: 0 "Success" or 1 "Invalid Credentials".</summary>
public readonly record struct AuthResponseMessage(byte code, string? message) : INetworkMessage;
