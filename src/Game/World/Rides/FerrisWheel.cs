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

    /// <summary>Degrees a second.</summary>
    public float rotSpeed;

    NetworkIdentity? wheelIdentity;
    NetworkIdentity?[] carriageIdentites = [];
    Vector3[] carriageLocalPositions = [], positions = [];
    Quaternion[] rotations = [];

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
        if (!IsServer || !wheelIdentity.IsAlive()) return;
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

    static NetworkIdentity? SpawnAt(string template, Transform place) =>
        BattleHelper.LoadResourcesPrefab(template) is { } found ? NetworkServer.Spawn(found.Instantiate(place.Position, place.Rotation)) : null;

    // A host's wheel has turned on by the time that these arrive.
    [ClientCall]
    void OnRpcUpdateWheel(NetworkIdentity? wheel, Quaternion rotation)
    {
        if (!IsServer && wheel.IsAlive()) wheel.Transform.Rotation = rotation;
    }

    [ClientCall]
    void OnRpcUpdateCarriagePosition(NetworkIdentity?[]? carriages, Vector3[]? places, Quaternion[]? turns)
    {
        if (IsServer || carriages == null || places?.Length != carriages.Length || turns?.Length != carriages.Length) return;
        for (var i = 0; i < carriages.Length; i++)
            if (carriages[i] is { } carriage && carriage.IsAlive()) carriage.Transform.SetPositionAndRotation(places[i], turns[i]);
    }
}
