using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Stocks the island with goods and boxes.</summary>
// Shell: lacks all its work.
public sealed partial class SurvivalGoodsManager : ManagerShell;
