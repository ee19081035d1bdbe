using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Client to server: may this player join the battle, or return to it?</summary>
public readonly record struct CheckPlayerConnectMessage(string? playerId, string? playerSessionId, bool isOnBattle) : INetworkMessage;
