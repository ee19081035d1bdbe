using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The players that a player sees through walls.</summary>
public sealed class SyncDictionaryPlayerSee : SyncedDictionary<uint, int>;
