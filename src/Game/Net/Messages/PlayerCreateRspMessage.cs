using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Server to client: whether the player's character was made.</summary>
public readonly record struct PlayerCreateRspMessage(ServerErrorCode code) : INetworkMessage;
