using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Drops crates from the sky.</summary>
// Shell: lacks all its work.
public sealed partial class ParadropManager : ManagerShell;
