using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Keeps the place and turn of its object the same on all sides, in world space. The server moves the object, or the
/// client that owns it does; each side has its own switch for that. Other clients follow smoothly.
/// </summary>
public sealed partial class NetworkTransform : NetworkComponent
{
    /// <summary>A longer way between two records is a jump, not a movement.</summary>
    const float LongestStep = 20;

    /// <summary>The time of two records, so that one that is late or lost stops nobody.</summary>
    const float UsualFollowTime = MovementClock.Interval * 2;

    /// <summary>Observers who are far away get one record of so many. It ends in this number, and they follow it for longer.</summary>
    const byte FarStride = 3;

    /// <summary>
    /// On the server: the owner's records are taken. On the owner's client: it sends its records and ignores the server's.
    /// Without an owner the server moves the object.
    /// </summary>
    public bool ClientAuthority;

    /// <summary>On a client: while the server moves the object, take only its place, and leave its turn to this side.</summary>
    public bool KeepsOwnRotation;

    /// <summary>The same the other way round: take only its turn.</summary>
    public bool KeepsOwnPlace;

    /// <summary>On the server: it moves the object only for those who look on, and the owner goes on from his own place.</summary>
    public bool HidesMovesFromOwner;

    (Vector3 Position, Quaternion Rotation) sent;
    bool isMoving;
    /// <summary>So often a record was due, but the owner's next one had not come yet. One may be lost.</summary>
    int overdue;
    int recordsSent;
    MovementFilter filter;

    (Vector3 Position, Quaternion Rotation) from, to;
    float followed = UsualFollowTime;
    float followTime = UsualFollowTime;

    /// <summary>Where the owner last put the object on the server.</summary>
    (Vector3 Position, Quaternion Rotation)? put;

    /// <summary>
    /// Counts how often the server has put the object elsewhere while its owner moves it. The owner's records count again
    /// once they carry the number.
    /// </summary>
    [Synced] partial byte Placement { get; set; }

    /// <summary>The host's own client needs no records.</summary>
    bool IsOwnerMoving => ClientAuthority && Owner is not (null or LocalConnection);

    /// <summary>This client moves the object, and hears nothing about it.</summary>
    bool IsDriving => !IsServer && HasAuthority && ClientAuthority;

    (Vector3 Position, Quaternion Rotation) Now => (Transform.Position, Transform.Rotation);

    protected internal override void OnServerStart() => sent = Now;

    protected internal override void OnClientStart() => sent = Now;

    protected override void OnLateFrame()
    {
        if (IsServer) NoticeJump();
        // Where it was once led to is past: it must not go back there when its owner lets it go, as when he dies.
        if (IsDriving) followed = followTime;
        if (IsServer || IsDriving) Tell();
        else if (followed < followTime) Follow();
    }

    internal override void ReadMovement(NetworkReader reader)
    {
        var number = reader.ReadByte();
        var position = reader.ReadPlace();
        var rotation = reader.ReadTurn();
        if (IsServer) TakeFromOwner(number, reader.ReadByte(), position, rotation);
        else BeginToFollow(number, position, rotation, stride: reader.Remaining > 0 ? reader.ReadByte() : 1);
    }

    /// <summary>Sends a record where one is due and the object has moved. Where it has come to rest, that arrives for certain.</summary>
    void Tell()
    {
        if (!IsTimeToTell()) return;
        var (now, wasMoving) = (Now, isMoving);
        isMoving = now != sent;
        if (!isMoving && !wasMoving) return;
        sent = now;
        if (!isMoving)
        {
            if (IsServer) Rpc_Rest(MovementClock.Number, now.Position, now.Rotation);
            else Cmd_Rest(MovementClock.Number, Placement, now.Position, now.Rotation);
            return;
        }
        var writer = BeginMovement();
        writer.WriteByte(MovementClock.Number);
        writer.WritePlace(now.Position);
        writer.WriteTurn(now.Rotation);
        if (IsServer)
        {
            TellObservers(writer);
            return;
        }
        writer.WriteByte(Placement);
        SendMovementToServer();
    }

    void TellObservers(NetworkWriter record)
    {
        var mover = IsOwnerMoving ? Owner : null;
        SendMovementToObservers(mover, EDistance.Near);
        if (recordsSent++ % FarStride != 0) return;
        record.WriteByte(FarStride);
        SendMovementToObservers(mover, EDistance.Far);
    }

    /// <summary>
    /// The owner's clock and the server's tick at the same pace, so his record may come just too late again and again.
    /// It is then passed on as it comes. Else the observers would see him halt, and go twice the way afterwards.
    /// </summary>
    bool IsTimeToTell()
    {
        var waitsForOwner = IsServer && IsOwnerMoving && isMoving && Now == sent;
        if (MovementClock.IsDue)
        {
            overdue = waitsForOwner && overdue < 2 ? overdue + 1 : 0;
            return overdue == 0;
        }
        if (overdue == 0 || waitsForOwner) return false;
        overdue = 0;
        return true;
    }

    [Command]
    void OnCmd_Rest(byte number, byte placement, Vector3 position, Quaternion rotation) => TakeFromOwner(number, placement, position, rotation);

    [ClientCall]
    void OnRpc_Rest(byte number, Vector3 position, Quaternion rotation) => BeginToFollow(number, position, rotation, stride: 1);

    void TakeFromOwner(byte number, byte placement, Vector3 position, Quaternion rotation)
    {
        NoticeJump();
        if (!IsRunning || !IsOwnerMoving || placement != Placement || !IsPlace(position, rotation) || !filter.Accepts(number, Owner)) return;
        Transform.SetPositionAndRotation(position, rotation);
        put = Now;
    }

    /// <summary>Somebody on the server has moved the object although its owner does: the owner is to go on from there.</summary>
    void NoticeJump()
    {
        if (!IsOwnerMoving) put = null;
        else if (put == null || HidesMovesFromOwner) put = Now;
        else if (put != Now)
        {
            put = Now;
            Placement++;
            Target_Put(Owner, Placement, Transform.Position, Transform.Rotation);
        }
    }

    [TargetCall]
    void OnTarget_Put(byte placement, Vector3 position, Quaternion rotation)
    {
        Placement = placement;
        Transform.SetPositionAndRotation(position, rotation);
        followed = followTime;
    }

    void BeginToFollow(byte number, Vector3 position, Quaternion rotation, int stride)
    {
        if (IsServer || IsDriving || !IsRunning || !filter.Accepts(number, null)) return;
        (from, to) = (Now, (position, rotation));
        followed = 0;
        followTime = UsualFollowTime + (stride - 1) * MovementClock.Interval;
        if (Vector3.DistanceSquared(from.Position, position) > LongestStep * LongestStep * stride * stride) from = to;
    }

    void Follow()
    {
        followed += Time.Delta;
        var part = followed / followTime;
        var rotation = KeepsOwnRotation ? Transform.Rotation : Maths.Slerp(from.Rotation, to.Rotation, part);
        Transform.SetPositionAndRotation(KeepsOwnPlace ? Transform.Position : Maths.Lerp(from.Position, to.Position, part), rotation);
    }

    static bool IsPlace(Vector3 position, Quaternion rotation) => float.IsFinite(position.LengthSquared()) && float.IsFinite(rotation.LengthSquared());
}
