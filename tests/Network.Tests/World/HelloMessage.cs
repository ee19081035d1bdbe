namespace Tavrin.Network.Tests;

/// <summary>Client to server: my world is loaded, let me play the hero of this name.</summary>
public readonly record struct HelloMessage(string? Name) : INetworkMessage;
