using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Stocks a map of two teams with goods.</summary>
// Shell: lacks all its work.
public sealed partial class AgainstGoodsManager : ManagerShell;
