using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What buffs add to the recoil of a class of weapons.</summary>
public sealed class SyncDictionaryWeaponRecoil : SyncedDictionary<WeaponType, float>;
