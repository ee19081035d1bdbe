using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Reads what a connection sends and calls the handlers of one side. Whoever sends what cannot be read is
/// disconnected; a handler that fails is logged. No exception leaves it.
/// </summary>
sealed class MessageReceiver(NetworkObjects objects)
{
    public const int MostIgnoredLogged = 10;

    readonly Dictionary<ushort, Handler> handlers = [];
    readonly NetworkReader movement = new() { Objects = objects };
    NetworkReader? spare;

    /// <summary>Called with the number of each message before it is handled, and with 0 at the end of the packet.</summary>
    public Action<ushort>? Before { get; init; }

    public void Register<T>(Action<Connection, T> handle, bool needsAuthentication) where T : struct, INetworkMessage =>
        Register(Message<T>.Id, (from, reader) =>
        {
            var message = Wire<T>.Read(reader);
            handle(from, message);
        }, needsAuthentication);

    public void Register(ushort id, Action<Connection, NetworkReader> handle, bool needsAuthentication = true) =>
        handlers[id] = new Handler(handle, needsAuthentication);

    public void Unregister(ushort id) => handlers.Remove(id);

    public void Clear() => handlers.Clear();

    /// <summary>Reads what stands before each message of a row.</summary>
    public static int ReadLength(NetworkReader reader) => reader.ReadUInt16() is > 0 and var length ? length : reader.ReadInt32();

    /// <summary>Handles a packet: a row of messages, each after its length.</summary>
    public void Receive(Connection from, byte[] bytes, int start, int length)
    {
        // A message may hold others, which need a reader of their own.
        var reader = spare ?? new NetworkReader { Objects = objects };
        spare = null;
        reader.Set(bytes, start, length);
        try
        {
            while (from.IsOpen && reader.Remaining > 0)
            {
                var size = ReadLength(reader);
                var rest = reader.BeginPart(size);
                ReceiveMessage(from, reader, size);
                reader.EndPart(rest);
            }
            Before?.Invoke(0);
        }
        catch (WireException error)
        {
            EngineLog.Error($"Closing {from}, which sent what cannot be read: {error.Message}");
            from.Disconnect();
        }
        spare = reader;
    }

    /// <summary>
    /// Handles a packet that may get lost, which holds movement alone. Anybody can send one in another's name, so one that
    /// makes no sense closes nothing: it counts as lost.
    /// </summary>
    public void ReceiveMovement(Connection from, byte[] bytes, int start, int length)
    {
        if (!from.IsOpen || !from.IsAuthenticated || !handlers.TryGetValue(MessageIds.Movement, out var handler)) return;
        movement.Set(bytes, start, length);
        try
        {
            if (ReadLength(movement) != movement.Remaining || movement.ReadUInt16() != MessageIds.Movement) return;
            Before?.Invoke(MessageIds.Movement);
            handler.Handle(from, movement);
        }
        catch (WireException)
        {
            // What stood before the fault has counted.
        }
        catch (Exception error)
        {
            EngineLog.Error(error);
        }
    }

    void ReceiveMessage(Connection from, NetworkReader reader, int size)
    {
        if (size < sizeof(ushort)) throw new WireException("A message has an invalid header.");
        var id = reader.ReadUInt16();
        Before?.Invoke(id);
        if (!handlers.TryGetValue(id, out var handler))
        {
            if (from.Ignored++ < MostIgnoredLogged) EngineLog.Warning($"Nothing handles message {id:X4} from {from}.");
            return;
        }
        if (handler.NeedsAuthentication && !from.IsAuthenticated)
        {
            EngineLog.Warning($"Closing {from}, which sent message {id:X4} before it was authenticated.");
            from.Disconnect();
            return;
        }
        try
        {
            handler.Handle(from, reader);
        }
        catch (Exception error) when (error is not WireException)
        {
            EngineLog.Error(error);
        }
    }

    readonly record struct Handler(Action<Connection, NetworkReader> Handle, bool NeedsAuthentication);
}
