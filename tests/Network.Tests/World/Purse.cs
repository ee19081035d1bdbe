/*
 * Keeps coins and debts, and traces when a client gains or loses authority over them and when the
 * coins change.
 */
namespace Tavrin.Network.Tests;

/// <summary>State that only the owner of the object is sent.</summary>
public partial class Purse : NetworkComponent
{
    [Synced(nameof(OnCoinsChanged))] public partial int Coins { get; set; }
    public readonly SyncedList<int> Debts = new();

    /// <summary>
    /// Set in the constructor, so the mode holds for every instance from its first moment.
    /// </summary>
    public Purse() => SyncMode = ESyncMode.Owner;

    protected internal override void OnAuthorityStart() => Trace.Write($"{NetId} is mine, with {Coins} coins");

    protected internal override void OnAuthorityEnd() => Trace.Write($"{NetId} is mine no longer");

    void OnCoinsChanged(int old, int now) => Trace.Write($"{NetId} coins {old}>{now}");
}
