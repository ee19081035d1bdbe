using Tavrin.Battle;

namespace Tavrin.Ai;

/// <summary>Holds the animals' spawn points.</summary>
// Shell: lacks all its work.
public sealed partial class SpawnerRoot : ManagerShell;
