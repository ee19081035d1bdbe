namespace Tavrin.Battle;

/// <summary>Counts kill streaks.</summary>
// Shell: lacks all its work.
public sealed partial class ContinuousKillManager : ManagerShell;
