/*
 * Writes a trace line for each lifecycle hook, greeting and change of nick, so that a test can
 * read from the output which hooks ran and in what order.
 */
using System.Runtime.CompilerServices;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

/// <summary>A player's object that tells of every hook.</summary>
public partial class Hero : NetWorkBehaviourBase
{
    [Synced(nameof(OnNickChanged))] public partial string? Nick { get; set; }

    public override void onCommonInit() => Tell();
    public override void onCommonClear() => Tell();
    public override void onServerDressUp() => Tell();
    public override void onServerInit() => Tell();
    public override void onServerAddListener() => Tell();
    public override void onServerStart() => Tell();
    public override void onServerRemoveListener() => Tell();
    public override void onServerStop() => Tell();
    public override void onServerClear() => Tell();
    public override void onClientDreeUp() => Tell();
    public override void onClientInit() => Tell();
    public override void onClientAddListener() => Tell();
    public override void onClientAddListenerLocal() => Tell();
    public override void onClientStart() => Tell();
    public override void onClientRemoveListener() => Tell();
    public override void onClientRemoveListenerLocal() => Tell();
    public override void onClientStop() => Tell();
    public override void onClientClear() => Tell();

    [Command]
    void OnCmd_Greet(string? text) => Trace.Write($"{NetId} greets {text}");

    /// <summary>
    /// A null prints as nothing, so the first name of object 7 gives "7 nick &gt;Ann".
    /// </summary>
    void OnNickChanged(string? old, string? now) => Trace.Write($"{NetId} nick {old}>{now}");

    /// <summary>
    /// The compiler fills in the name of the calling method, so onClientStart on object 7 writes "7
    /// onClientStart". Renaming a hook changes the trace, and TestServer.AddPlayer waits for a line
    /// that ends in "onClientStart".
    /// </summary>
    void Tell([CallerMemberName] string hook = "") => Trace.Write($"{NetId} {hook}");
}
