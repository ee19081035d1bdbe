using System.Runtime.CompilerServices;

namespace Tavrin.Network;

/// <summary>
/// Calls to the other side. Generated code writes the arguments between a Begin and a Send, and overrides the receivers
/// of each class that has calls.
/// </summary>
public abstract partial class NetworkComponent
{
    /// <summary>How many calls a class has, those of its bases included.</summary>
    protected const int CallCount = 0;

    static readonly NetworkWriter call = new();

    /// <summary>While it is set, calls to all observers leave out those who are far away. For a call that the next one replaces.</summary>
    protected internal bool CallsSkipFarObservers { get; set; }

    /// <summary>Null unless this client may command the object.</summary>
    protected NetworkWriter? BeginCommand(int number) =>
        identity is { HasAuthority: true } && NetworkClient.Connection is { IsOpen: true } ? Begin(MessageIds.Command, number) : null;

    protected void SendCommand() => NetworkClient.Connection?.Append(call.Written);

    /// <summary>Null where no server is active, with a warning, and before the spawn.</summary>
    protected NetworkWriter? BeginCall(int number, [CallerMemberName] string caller = "")
    {
        if (ServerOff(caller) || identity is not { IsServer: true }) return null;
        NetworkServer.SendNewObjectsFor(identity);
        return Begin(MessageIds.Call, number);
    }

    protected void SendCall()
    {
        foreach (var observer in identity!.Receivers)
            if (identity.IsAt(CallsSkipFarObservers ? EDistance.Near : EDistance.Any, observer)) observer.Append(call.Written);
    }

    /// <summary>Null for a missing or closed connection too, and for one that lacks the object: there is nobody to call.</summary>
    protected NetworkWriter? BeginTargetCall(int number, Connection? target, [CallerMemberName] string caller = "")
    {
        if (target is not { IsOpen: true, Stream: { } stream } || ServerOff(caller) || identity is not { IsServer: true }) return null;
        stream.Flush();
        return stream.Has(identity) ? Begin(MessageIds.Call, number) : null;
    }

    protected void SendTargetCall(Connection target) => target.Append(call.Written);

    /// <summary>Asked before each command of the owner. False drops it.</summary>
    protected virtual bool AcceptsCommand(Connection sender) => true;

    protected virtual void RunCommand(int number, NetworkReader reader, Connection sender) => throw NoCall(number);

    protected virtual void RunCall(int number, NetworkReader reader) => throw NoCall(number);

    /// <summary>The kind and name of a call, for the log: "Command Cmd_Knock".</summary>
    protected virtual string NameCall(int number) => throw NoCall(number);

    internal void ReceiveCommand(NetworkReader reader, Connection sender)
    {
        if (AcceptsCommand(sender)) RunCommand(reader.ReadByte(), reader, sender);
    }

    internal void ReceiveCall(NetworkReader reader) => RunCall(reader.ReadByte(), reader);

    internal string DescribeCall(NetworkReader reader) => NameCall(reader.ReadByte());

    NetworkWriter Begin(ushort message, int number)
    {
        call.Clear();
        call.WriteUInt16(message);
        call.WriteUInt32(NetId);
        call.WriteByte(Place);
        call.WriteByte((byte)number);
        return call;
    }

    WireException NoCall(int number) => new($"{GetType().Name} has no call {number} of this kind.");
}
