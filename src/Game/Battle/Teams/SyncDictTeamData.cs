using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The members of a team, by their network ids, in the order of joining.</summary>
public sealed class SyncDictTeamData : SyncedDictionary<uint, TeamData>;
