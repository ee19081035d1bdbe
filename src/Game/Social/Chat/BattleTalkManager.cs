using Tavrin.Battle;

namespace Tavrin.Social;

/// <summary>Relays the teams' chat.</summary>
// Shell: lacks all its work.
public sealed partial class BattleTalkManager : ManagerShell;
