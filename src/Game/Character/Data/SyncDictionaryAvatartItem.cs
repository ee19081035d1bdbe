using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The clothes picked up for each appearance plan.</summary>
public sealed class SyncDictionaryAvatartItem : SyncedDictionary<int, List<ClothesItemData>>;
