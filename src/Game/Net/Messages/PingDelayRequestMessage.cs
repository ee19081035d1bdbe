using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Client to server: a numbered ping.</summary>
public readonly record struct PingDelayRequestMessage(int m_Guid) : INetworkMessage;
