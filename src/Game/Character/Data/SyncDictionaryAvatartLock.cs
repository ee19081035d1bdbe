using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The lock state of each appearance plan.</summary>
public sealed class SyncDictionaryAvatartLock : SyncedDictionary<int, int>;
