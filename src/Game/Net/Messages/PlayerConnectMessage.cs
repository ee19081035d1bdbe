using Tavrin.Network;

namespace Tavrin.Net;

/// <summary>Server to client: whether the player may join, and what the battle is. The debug fields are filled only off the fleet service.</summary>
public readonly record struct PlayerConnectMessage(
    ServerErrorCode code,
    int modelID,
    int mapID,
    int matchID,
    bool isDebugRound,
    string? debugRoundId,
    string? debugSelfTeamId) : INetworkMessage;
