namespace Tavrin.World;

/// <summary>The dragon that bombs an area.</summary>
// Shell: lacks all its work.
public sealed partial class BombDragon : DamageablePropShell;
