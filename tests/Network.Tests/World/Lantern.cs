/*
 * Adds oil and a bearer to the state of Lamp, and traces the commands and calls that reach it.
 */
namespace Tavrin.Network.Tests;

/// <summary>A second class level with state, and calls of each kind.</summary>
public partial class Lantern : Lamp
{
    [Synced(nameof(OnOilChanged))] public partial int Oil { get; set; }
    [Synced(nameof(OnBearerChanged))] public partial NetworkIdentity? Bearer { get; set; }

    public bool IsLocked;

    /// <summary>
    /// The oil is added to what is there: with 5 in it, a fill of 3 leaves 8. The caller passes
    /// only the oil, not the sender.
    /// </summary>
    [Command]
    void OnCmd_Fill(int oil, Connection sender)
    {
        Trace.Write($"{NetId} filled with {oil} by {(sender == Owner ? "its owner" : "a stranger")}");
        Oil += oil;
    }

    [ClientCall]
    protected virtual void OnRpc_Flicker(string? why) => Trace.Write($"{NetId} flickers: {why}, oil {Oil}");

    /// <summary>
    /// Either argument may be null, but a list of gifts must begin with a gift that isn't.
    /// </summary>
    [TargetCall]
    void OnTarget_Whisper(int[]? words, List<Gift>? gifts) => Trace.Write($"{NetId} whispers {words?.Length} {gifts?[0].From}");

    protected override bool AcceptsCommand(Connection sender) => !IsLocked;

    void OnOilChanged(int old, int now) => Trace.Write($"{NetId} oil {old}>{now}");

    void OnBearerChanged(NetworkIdentity? old, NetworkIdentity? now) => Trace.Write($"{NetId} bearer {old?.NetId}>{now?.NetId}");
}
