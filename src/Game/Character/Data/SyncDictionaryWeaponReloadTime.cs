using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What buffs add to the reload time of a class of weapons.</summary>
public sealed class SyncDictionaryWeaponReloadTime : SyncedDictionary<WeaponType, float>;
