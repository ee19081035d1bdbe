using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Client to server: the maps are loaded, give me my character.</summary>
public readonly record struct RequestConnectPlayerMessage(string? playerId) : INetworkMessage;
