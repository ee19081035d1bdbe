using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Places the oil drums.</summary>
// Shell: lacks all its work.
public sealed partial class BombDrumManager : ManagerShell;
