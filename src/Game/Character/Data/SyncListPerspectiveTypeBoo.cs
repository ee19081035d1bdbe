using Tavrin.Buffs;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>From how far a player sees a kind of object through walls. A dictionary, despite its name.</summary>
public sealed class SyncListPerspectiveTypeBoo : SyncedDictionary<SceneObjectType, int>;
