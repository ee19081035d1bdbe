using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Network;

/// <summary>
/// Keeps the place and turn of its object the same on all sides, in world space. The server moves the object, or the
/// client that owns it does; each side has its own switch for that. Other clients follow smoothly.
/// </summary>
public sealed partial class NetworkTransform : NetworkComponent
{
    /// <summary>A lost packet may be the last of a movement, so the place of rest is sent a few times more.</summary>
    const int Repeats = 3;

    /// <summary>A longer way between two records is a jump, not a movement.</summary>
    const float LongestStep = 20;

    /// <summary>A bit more than the time between two records, so that a late one stops nobody.</summary>
    const float FollowTime = MovementClock.Interval * 1.5f;

    /// <summary>
    /// On the server: the owner's records are taken. On the owner's client: it sends its records and ignores the server's.
    /// Without an owner the server moves the object.
    /// </summary>
    public bool ClientAuthority;

    Vector3 sentPosition;
    Quaternion sentRotation;
    int repeats;
    MovementFilter filter;

    Vector3 fromPosition, toPosition;
    Quaternion fromRotation, toRotation;
    float followed = FollowTime;

    /// <summary>Where the owner last put the object on the server.</summary>
    (Vector3 Position, Quaternion Rotation)? put;

    /// <summary>
    /// Counts how often the server has put the object elsewhere while its owner moves it. The owner's records count again
    /// once they carry the number.
    /// </summary>
    [Synced] partial byte Placement { get; set; }

    protected override void OnLateFrame()
    {
        if (IsServer) MoveOnServer();
        else if (HasAuthority && ClientAuthority) MoveAsOwner();
        else if (followed < FollowTime) Follow();
    }

    internal override void ReadMovement(NetworkReader reader)
    {
        var next = reader.ReadByte();
        var position = reader.ReadPlace();
        var rotation = reader.ReadTurn();
        if (!IsRunning) return;
        if (IsServer)
        {
            NoticeJump();
            if (reader.ReadByte() != Placement || !IsOwnerMoving || !filter.Accepts(next, Owner)) return;
            Transform.SetPositionAndRotation(position, rotation);
            put = (Transform.Position, Transform.Rotation);
            return;
        }
        if ((HasAuthority && ClientAuthority) || !filter.Accepts(next, Owner)) return;
        (fromPosition, fromRotation) = (Transform.Position, Transform.Rotation);
        (toPosition, toRotation) = (position, rotation);
        followed = 0;
        if (Vector3.DistanceSquared(fromPosition, toPosition) > LongestStep * LongestStep) followed = FollowTime - 0.0001f;
    }

    /// <summary>The host's own client needs no records.</summary>
    bool IsOwnerMoving => ClientAuthority && Owner is not (null or LocalConnection);

    void MoveOnServer()
    {
        NoticeJump();
        if (HasNews()) SendMovementToObservers(IsOwnerMoving ? Owner : null);
    }

    /// <summary>Somebody on the server has moved the object although its owner does: the owner is to go on from there.</summary>
    void NoticeJump()
    {
        var now = (Transform.Position, Transform.Rotation);
        if (!IsOwnerMoving) put = null;
        else if (put == null) put = now;
        else if (put != now)
        {
            put = now;
            Placement++;
            Target_Put(Owner, Placement, now.Position, now.Rotation);
        }
    }

    [TargetCall]
    void OnTarget_Put(byte placement, Vector3 position, Quaternion rotation)
    {
        Placement = placement;
        Transform.SetPositionAndRotation(position, rotation);
        followed = FollowTime;
    }

    void MoveAsOwner()
    {
        if (HasNews()) SendMovementToServer();
    }

    /// <summary>Writes a record where one is due and the object has moved.</summary>
    bool HasNews()
    {
        if (!MovementClock.IsDue) return false;
        var (position, rotation) = (Transform.Position, Transform.Rotation);
        if (position != sentPosition || rotation != sentRotation) repeats = Repeats + 1;
        if (repeats == 0) return false;
        repeats--;
        (sentPosition, sentRotation) = (position, rotation);
        var writer = BeginMovement();
        writer.WriteByte(MovementClock.Number);
        writer.WritePlace(position);
        writer.WriteTurn(rotation);
        if (!IsServer) writer.WriteByte(Placement);
        return true;
    }

    void Follow()
    {
        followed += Time.Delta;
        var part = followed / FollowTime;
        Transform.SetPositionAndRotation(Maths.Lerp(fromPosition, toPosition, part), Maths.Slerp(fromRotation, toRotation, part));
    }
}
