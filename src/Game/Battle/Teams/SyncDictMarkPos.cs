using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The map mark of each team member who has set one.</summary>
public sealed class SyncDictMarkPos : SyncedDictionary<uint, MarkPosData>;
