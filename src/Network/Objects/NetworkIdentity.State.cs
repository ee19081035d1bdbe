using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// The state of an object on the wire: for each component that is written its place, the length of its state, and the
/// state.
/// </summary>
public sealed partial class NetworkIdentity
{
    static readonly NetworkWriter message = new();

    /// <summary>It waits in the server's list of objects with changes.</summary>
    bool isListed;

    internal void NoteChange()
    {
        if (isListed) return;
        isListed = true;
        NetworkServer.Changed.Add(this);
    }

    /// <summary>The whole state; what only the owner may know is left out for others.</summary>
    internal void WriteAll(NetworkWriter writer, bool forOwner)
    {
        foreach (var component in All)
            if (forOwner || component.SyncMode == ESyncMode.Observers) WriteEntry(writer, component, full: true);
    }

    /// <summary>The whole state of the components that only the owner may know.</summary>
    internal void WriteOwned(NetworkWriter writer)
    {
        foreach (var component in All)
            if (component.SyncMode == ESyncMode.Owner) WriteEntry(writer, component, full: true);
    }

    /// <summary>
    /// Sends the changes of all components, or of those whose interval is over, to whoever has the object already.
    /// </summary>
    /// <returns>False while some changes still wait.</returns>
    internal bool SendChanges(bool evenEarly)
    {
        bool hasPublic = false, hasNear = false, hasOwned = false, isDone = true;
        foreach (var component in All)
        {
            if (!component.HasChanges) continue;
            if (!evenEarly && !component.IsDue) isDone = false;
            else if (component.SyncMode == ESyncMode.Owner) hasOwned = component.IsBeingSent = true;
            else if (component.SkipsFar) hasNear = component.IsBeingSent = true;
            else hasPublic = component.IsBeingSent = true;
        }
        if (hasNear) SendChanges(forOwner: false, exceptOwner: hasOwned, EDistance.Near);
        if (hasPublic) SendChanges(forOwner: false, exceptOwner: hasOwned, hasNear ? EDistance.Far : EDistance.Any);
        if (hasOwned) SendChanges(forOwner: true, exceptOwner: false);
        foreach (var component in All)
        {
            if (!component.IsBeingSent) continue;
            component.EndUpdate();
            isDone &= !component.HasChanges;
        }
        if (isDone) isListed = false;
        return isDone;
    }

    internal void ReadState(NetworkReader reader, bool full)
    {
        while (reader.Remaining > 0)
        {
            var place = reader.ReadByte();
            var rest = reader.BeginPart(reader.ReadInt32());
            ComponentAt(place).ReadState(reader, full);
            reader.EndPart(rest);
        }
    }

    /// <summary>Runs the hooks of the fields that the last update changed.</summary>
    internal void RunHooks()
    {
        foreach (var component in All) component.RunPendingHooks();
    }

    void SendChanges(bool forOwner, bool exceptOwner, EDistance distance = EDistance.Any)
    {
        var ownerStream = Owner?.Stream;
        if (forOwner && ownerStream?.Has(this) != true) return;
        var isWritten = false;
        foreach (var observer in observers.Values)
        {
            if (observer == Owner ? exceptOwner : forOwner) continue;
            if (observer is LocalConnection || observer.Stream?.Has(this) != true || !IsAt(distance, observer)) continue;
            if (!isWritten) WriteChanges(forOwner, distance);
            isWritten = true;
            observer.Append(message.Written);
        }
    }

    void WriteChanges(bool forOwner, EDistance distance)
    {
        message.Clear();
        message.WriteUInt16(MessageIds.State);
        message.WriteUInt32(NetId);
        foreach (var component in All)
        {
            if (!component.IsBeingSent || (component.SyncMode == ESyncMode.Owner && !forOwner)) continue;
            if (distance != EDistance.Far || !component.SkipsFar) WriteEntry(message, component, full: false);
        }
    }

    static void WriteEntry(NetworkWriter writer, NetworkComponent component, bool full)
    {
        var start = writer.Length;
        writer.WriteByte(component.Place);
        var length = writer.Reserve();
        try
        {
            component.WriteState(writer, full);
            writer.FillWithLength(length);
        }
        catch (Exception error)
        {
            writer.Truncate(start);
            EngineLog.Error(error, component);
        }
    }
}
