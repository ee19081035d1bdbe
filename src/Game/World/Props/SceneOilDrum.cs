namespace Tavrin.World;

/// <summary>A drum that explodes when it is shot.</summary>
// Shell: lacks all its work.
public sealed partial class SceneOilDrum : DamageablePropShell;
