using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The classes of weapons that a player may not use.</summary>
public sealed class SyncListWeaponTypeUnuseBoo : SyncedList<WeaponType>;
