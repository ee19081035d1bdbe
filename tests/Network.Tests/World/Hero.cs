using System.Runtime.CompilerServices;
using Tavrin.Net;

namespace Tavrin.Network.Tests;

/// <summary>A player's object that tells of every hook.</summary>
public partial class Hero : NetWorkBehaviourBase
{
    [Synced(nameof(OnNickChanged))] public partial string? Nick { get; set; }

    protected override void onCommonInit() => Tell();
    protected override void onCommonClear() => Tell();
    protected override void onServerDressUp() => Tell();
    protected override void onServerInit() => Tell();
    protected override void onServerAddListener() => Tell();
    protected override void onServerStart() => Tell();
    protected override void onServerRemoveListener() => Tell();
    protected override void onServerStop() => Tell();
    protected override void onServerClear() => Tell();
    protected override void onClientDreeUp() => Tell();
    protected override void onClientInit() => Tell();
    protected override void onClientAddListener() => Tell();
    protected override void onClientAddListenerLocal() => Tell();
    protected override void onClientStart() => Tell();
    protected override void onClientRemoveListener() => Tell();
    protected override void onClientRemoveListenerLocal() => Tell();
    protected override void onClientStop() => Tell();
    protected override void onClientClear() => Tell();

    [Command]
    void OnCmd_Greet(string? text) => Trace.Write($"{NetId} greets {text}");

    void OnNickChanged(string? old, string? now) => Trace.Write($"{NetId} nick {old}>{now}");

    void Tell([CallerMemberName] string hook = "") => Trace.Write($"{NetId} {hook}");
}
