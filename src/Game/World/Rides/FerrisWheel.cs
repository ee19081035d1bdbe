using System.Numerics;
using Tavrin.App;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The server turns the wheel, and tells the clients near it each frame. The first child is the wheel's place, the others are its seats.</summary>
public sealed partial class FerrisWheel : NetWorkBehaviourBase
{
    /// <summary>From afar the wheel moves by less than a pixel in so many frames.</summary>
    const int FarStride = 5;

    /// <summary>How fast a client follows the server's word, which comes unevenly. A rider's view would shake.</summary>
    const float FollowRate = 6, JumpMetres = 10;

    /// <summary>Degrees a second.</summary>
    public float rotSpeed;

    NetworkIdentity? wheelIdentity;
    NetworkIdentity?[] carriageIdentites = [];
    Vector3[] carriageLocalPositions = [], positions = [];
    Quaternion[] rotations = [];
    Quaternion wheelRotation;

    public override void onServerInit()
    {
        var seats = Transform.Children.Skip(1).ToArray();
        carriageLocalPositions = Array.ConvertAll(seats, seat => seat.LocalPosition);
        wheelIdentity = SpawnAt(RESOURCES_RES_NAME.COMMON_WHEEL, Transform.GetChild(0));
        carriageIdentites = Array.ConvertAll(seats, seat => SpawnAt(RESOURCES_RES_NAME.COMMON_FERRIS_CARRIAGE, seat));
        positions = new Vector3[seats.Length];
        rotations = new Quaternion[seats.Length];
    }

    protected override void OnFrame()
    {
        if (IsServer) Turn();
        else Follow();
    }

    void Turn()
    {
        if (!wheelIdentity.IsAlive()) return;
        var wheel = wheelIdentity.Transform;
        wheel.Rotation = Maths.Normalize(wheel.Rotation * Maths.AngleAxis(rotSpeed * Time.Delta, Vector3.UnitZ));
        for (var i = 0; i < carriageIdentites.Length; i++)
        {
            if (carriageIdentites[i] is not { } carriage || !carriage.IsAlive()) continue;
            positions[i] = carriage.Transform.Position = wheel.TransformPoint(carriageLocalPositions[i]);
            rotations[i] = carriage.Transform.Rotation;
        }
        CallsSkipFarObservers = Time.Frame % FarStride != 0;
        RpcUpdateWheel(wheelIdentity, wheel.Rotation);
        RpcUpdateCarriagePosition(carriageIdentites, positions, rotations);
    }

    void Follow()
    {
        var share = FrameBlend.AtRate(FollowRate, Time.Delta);
        if (wheelIdentity.IsAlive()) wheelIdentity.Transform.Rotation = Maths.Slerp(wheelIdentity.Transform.Rotation, wheelRotation, share);
        for (var i = 0; i < carriageIdentites.Length; i++)
        {
            if (carriageIdentites[i] is not { } carriage || !carriage.IsAlive()) continue;
            var way = positions[i] - carriage.Transform.Position;
            carriage.Transform.SetPositionAndRotation(carriage.Transform.Position + way * (way.Length() > JumpMetres ? 1 : share), rotations[i]);
        }
    }

    static NetworkIdentity? SpawnAt(string template, Transform place) =>
        BattleHelper.LoadResourcesPrefab(template) is { } found ? NetworkServer.Spawn(found.Instantiate(place.Position, place.Rotation)) : null;

    // A host's wheel has turned on by the time that these arrive.
    [ClientCall]
    void OnRpcUpdateWheel(NetworkIdentity? wheel, Quaternion rotation)
    {
        if (!IsServer) (wheelIdentity, wheelRotation) = (wheel, rotation);
    }

    [ClientCall]
    void OnRpcUpdateCarriagePosition(NetworkIdentity?[]? carriages, Vector3[]? places, Quaternion[]? turns)
    {
        if (IsServer || carriages == null || places?.Length != carriages.Length || turns?.Length != carriages.Length) return;
        (carriageIdentites, positions, rotations) = (carriages, places, turns);
    }
}
