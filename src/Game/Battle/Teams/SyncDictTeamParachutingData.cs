using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>Who follows whom on the jump from the airship.</summary>
public sealed class SyncDictTeamParachutingData : SyncedDictionary<uint, TeamParachutingData>;
