using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>Client to server: give me a player.</summary>
public readonly record struct PlayMessage(int Number) : INetworkMessage;
