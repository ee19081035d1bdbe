using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What buffs add to the time that a kind of item takes.</summary>
public sealed class SyncDictionaryItemUseTime : SyncedDictionary<BattleItemType, float>;
