using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The item in each equipment slot.</summary>
public sealed class SyncDictEqpItem : SyncedDictionary<CharEqpItemType, CharEqpItemBase>;
