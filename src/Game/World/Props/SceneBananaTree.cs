namespace Tavrin.World;

/// <summary>A tree that drops bananas when it is hit.</summary>
// Shell: lacks all its work.
public sealed partial class SceneBananaTree : DamageablePropShell;
