using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Server to client: whether the connection was given its character.</summary>
public readonly record struct ConnectPlayerRspMessage(ServerErrorCode code) : INetworkMessage;
