using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Client to server: the player session that the lobby gave the player.</summary>
public readonly record struct AuthRequestMessage(string? playerSessionID) : INetworkMessage;
