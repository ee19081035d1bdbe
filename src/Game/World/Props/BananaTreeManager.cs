using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Places the banana trees.</summary>
// Shell: lacks all its work.
public sealed partial class BananaTreeManager : ManagerShell;
