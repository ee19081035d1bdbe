namespace Tavrin.Net;

/// <summary>Whom a player session stands for.</summary>
/// <param name="Renewal">How many sessions the lobby gave him before this one.</param>
public sealed record FleetPlayer(string PlayerId, string TeamId, int Renewal = 0);
