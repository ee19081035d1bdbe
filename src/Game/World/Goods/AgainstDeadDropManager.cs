using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Drops what a dead player carried in a battle of two teams.</summary>
// Shell: lacks all its work.
public sealed partial class AgainstDeadDropManager : ManagerShell;
