using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What buffs add to the magazine of a class of weapons.</summary>
public sealed class SyncDictionaryWeaponExtraClip : SyncedDictionary<WeaponType, int>;
