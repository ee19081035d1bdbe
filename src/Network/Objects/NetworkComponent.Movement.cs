namespace Tavrin.Network;

/// <summary>
/// What changes all the time and may be lost: places, turns, an animator's blends. Whoever sends it numbers it, and drops
/// what comes late.
/// </summary>
public abstract partial class NetworkComponent
{
    static readonly NetworkWriter record = new();

    internal NetworkWriter BeginMovement()
    {
        record.Clear();
        record.WriteVarint(NetId);
        record.WriteByte(Place);
        record.WriteByte(0);
        return record;
    }

    /// <summary>From the client that owns the object to the server.</summary>
    internal void SendMovementToServer()
    {
        EndMovement();
        NetworkClient.Connection?.AppendMovement(record.Written);
    }

    /// <summary>From the server to all remote clients that have the object, but for one.</summary>
    internal void SendMovementToObservers(Connection? except, EDistance distance = EDistance.Any)
    {
        EndMovement();
        foreach (var observer in Identity.Receivers)
        {
            if (observer == except || observer is LocalConnection || observer.Stream?.Has(Identity) != true) continue;
            if (Identity.IsAt(distance, observer)) observer.AppendMovement(record.Written);
        }
    }

    /// <summary>Reads a record. On the server it comes from the owner, on a client from the server.</summary>
    internal virtual void ReadMovement(NetworkReader reader) { }

    static void EndMovement()
    {
        var header = 1;
        while (record.Buffer[header - 1] >= 0x80) header++;
        record.Buffer[header + 1] = (byte)(record.Length - header - 2);
    }
}
