using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Leaves a box with the belongings of each dead player.</summary>
// Shell: lacks all its work.
public sealed partial class ExpressBoxManager : ManagerShell;
