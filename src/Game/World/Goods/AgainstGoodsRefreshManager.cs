using Tavrin.Battle;

namespace Tavrin.World;

/// <summary>Brings back the goods of the refresh points.</summary>
// Shell: lacks all its work.
public sealed partial class AgainstGoodsRefreshManager : ManagerShell;
