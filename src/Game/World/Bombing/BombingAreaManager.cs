using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Picks the areas that the dragon bombs.</summary>
// Shell: lacks all its work.
public sealed partial class BombingAreaManager : ManagerShell;
