using Tavrin.Network;

namespace Tavrin.Bench;

/// <summary>Some state, as items and the many components of a player have it.</summary>
public partial class Trait : NetworkComponent
{
    [Synced] public partial int Id { get; set; } = 10103001;
    [Synced] public partial int Count { get; set; } = 1;
    [Synced] public partial uint Carrier { get; set; }
    [Synced] public partial string? Kind { get; set; } = "OnGroundGoodsBehaviour";
    public readonly SyncedList<int> Marks = new();
}
