using Tavrin.Config;
using Tavrin.Network;

namespace Tavrin.Character;

/// <summary>The item on each part of a character.</summary>
public sealed class SyncDictionaryAvatartPart : SyncedDictionary<AvatarPartType, int>;
