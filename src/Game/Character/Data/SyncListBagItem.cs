using Tavrin.Items;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The entries of a bag.</summary>
public sealed class SyncListBagItem : SyncedList<CharItemBase>;
