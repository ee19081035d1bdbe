using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Places the bonfires.</summary>
// Shell: lacks all its work.
public sealed partial class BonfireManager : ManagerShell;
