using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Places the energy swords.</summary>
// Shell: lacks all its work.
public sealed partial class EnergySwordManager : ManagerShell;
