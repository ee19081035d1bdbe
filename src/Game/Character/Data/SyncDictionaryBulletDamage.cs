using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>What buffs add to the damage of a class of weapons.</summary>
public sealed class SyncDictionaryBulletDamage : SyncedDictionary<WeaponType, float>;
