using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The records of the players, by their network ids.</summary>
public sealed class SyncAgainstPlayerData : SyncedDictionary<uint, AgainstPlayerDataModel>;
