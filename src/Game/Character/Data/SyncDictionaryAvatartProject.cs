using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The items of each appearance plan.</summary>
public sealed class SyncDictionaryAvatartProject : SyncedDictionary<int, int[]>;
