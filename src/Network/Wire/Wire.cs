using System.Numerics;

namespace Tavrin.Network;

/// <summary>
/// How a type travels. Generated code registers the types of its assembly; collections and messages look them up here.
/// </summary>
public static class Wire<T>
{
    static Action<NetworkWriter, T>? write;
    static Func<NetworkReader, T>? read;

    public static void Register(Action<NetworkWriter, T> writer, Func<NetworkReader, T> reader)
    {
        write = writer;
        read = reader;
    }

    public static void Write(NetworkWriter writer, T value) => (write ?? throw Unknown())(writer, value);

    public static T Read(NetworkReader reader) => (read ?? throw Unknown())(reader);

    static InvalidOperationException Unknown() => new($"{typeof(T)} has no wire form: no networked class or message of a loaded assembly uses it.");
}

/// <summary>The types that every assembly can send.</summary>
public static class Wire
{
    /// <summary>Called by generated code before it registers its own types.</summary>
    public static void RegisterBuiltIns()
    {
        Wire<byte>.Register(static (w, v) => w.WriteByte(v), static r => r.ReadByte());
        Wire<bool>.Register(static (w, v) => w.WriteBool(v), static r => r.ReadBool());
        Wire<ushort>.Register(static (w, v) => w.WriteUInt16(v), static r => r.ReadUInt16());
        Wire<int>.Register(static (w, v) => w.WriteInt32(v), static r => r.ReadInt32());
        Wire<uint>.Register(static (w, v) => w.WriteUInt32(v), static r => r.ReadUInt32());
        Wire<ulong>.Register(static (w, v) => w.WriteUInt64(v), static r => r.ReadUInt64());
        Wire<float>.Register(static (w, v) => w.WriteFloat(v), static r => r.ReadFloat());
        Wire<string?>.Register(static (w, v) => w.WriteText(v), static r => r.ReadText());
        Wire<Vector2>.Register(static (w, v) => w.WriteVector2(v), static r => r.ReadVector2());
        Wire<Vector3>.Register(static (w, v) => w.WriteVector3(v), static r => r.ReadVector3());
        Wire<Quaternion>.Register(static (w, v) => w.WriteQuaternion(v), static r => r.ReadQuaternion());
        Wire<NetworkIdentity?>.Register(static (w, v) => w.WriteIdentity(v), static r => r.ReadIdentity());
    }
}
