using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The scores of the teams, by their ids.</summary>
public sealed class SyncAgainstTeamSocre : SyncedDictionary<string, AgainstTeamDataModel>;
