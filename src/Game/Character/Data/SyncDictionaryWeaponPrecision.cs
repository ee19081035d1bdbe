using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What buffs add to the precision of a class of weapons.</summary>
public sealed class SyncDictionaryWeaponPrecision : SyncedDictionary<WeaponType, float>;
