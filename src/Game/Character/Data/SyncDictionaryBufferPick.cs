using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>For an item id, the item that picking it up yields.</summary>
public sealed class SyncDictionaryBufferPick : SyncedDictionary<int, int>;
