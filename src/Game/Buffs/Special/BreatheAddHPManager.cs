using Tavrin.Battle;

namespace Tavrin.Buffs;

/// <summary>Heals whoever has not been hit for a while.</summary>
// Shell: lacks all its work.
public sealed partial class BreatheAddHPManager : ManagerShell;
