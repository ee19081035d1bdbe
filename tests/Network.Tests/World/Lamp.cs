/*
 * Traces each change to its lit state and its two collections, and tells its whole state when it
 * starts on a client.
 */
namespace Tavrin.Network.Tests;

/// <summary>A networked object with state on one class level, and a collection of each kind.</summary>
public partial class Lamp : NetworkComponent
{
    [Synced(nameof(OnLitChanged))] public partial bool IsLit { get; set; }
    [Synced] public partial int Health { get; set; } = 100;
    public readonly SyncedList<Gift?> Gifts = new();
    public readonly SyncedDictionary<string, int> Votes = new();

    protected override void OnCreated()
    {
        // An entry may be null, on either side of the change; its name then prints as nothing.
        Gifts.Changed += (change, index, old, now) => Trace.Write($"{NetId} gift {change} {index} {old?.From}>{now?.From}");
        Votes.Changed += (change, key, value) => Trace.Write($"{NetId} vote {change} {key} {value}");
    }

    protected internal override void OnClientStart() =>
        Trace.Write($"{NetId} starts: lit {IsLit}, health {Health}, gifts {Gifts.Count}, votes {string.Join(' ', Votes.Keys)}");

    protected internal override void OnClientStop() => Trace.Write($"{NetId} stops");

    /// <summary>
    /// Health is printed too, which shows the value it has at the moment this hook runs.
    /// </summary>
    void OnLitChanged(bool old, bool now) => Trace.Write($"{NetId} lit {old}>{now}, health {Health}");
}
