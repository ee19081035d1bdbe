using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The kinds of items that a player may not use.</summary>
public sealed class SyncListItemUseBoo : SyncedList<BattleItemType>;
