using Tavrin.Net;

namespace Tavrin.World;

/// <summary>An airdrop that has landed.</summary>
// Shell: all of it; it will be an ICanCheck.
public sealed class DecorateAirdrop : NetWorkBehaviourBase;
