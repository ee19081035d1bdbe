using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Places the ferris wheel.</summary>
// Shell: lacks all its work.
public sealed partial class FerrisWheelManager : ManagerShell;
