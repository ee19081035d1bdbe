using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Server to client: the number of the ping, sent back at once.</summary>
public readonly record struct PingDelayResponseMessage(int m_Guid) : INetworkMessage;
