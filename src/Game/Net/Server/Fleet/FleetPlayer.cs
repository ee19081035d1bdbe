namespace Tavrin.Net;

/// <summary>Whom a player session stands for.</summary>
public sealed record FleetPlayer(string PlayerId, string TeamId);
