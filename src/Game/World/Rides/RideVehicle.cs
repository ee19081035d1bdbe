using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>Runs along a path with one player on its seat. The rider's client moves both; every client shows the model while he is on.</summary>
public abstract partial class RideVehicle : NetWorkBehaviourBase
{
    const int RideSound = 87;

    /// <summary>Where the rider's feet are.</summary>
    public Transform tempChildPlayer = null!;
    public SplineFollower splineController = null!;

    PooledEffect? vehicleModel;
    int m_AudioGuid;

    [Synced] public partial uint playerId { get; set; }

    [Synced(nameof(OnBoarding))] public partial bool _isBoarding { get; set; }

    /// <summary>Only on the rider's own client, and only during a ride.</summary>
    protected CharacterActor? Rider { get; private set; }

    protected Subscriptions Listeners { get; } = new();

    protected abstract string ModelPath { get; }

    public override void onClientAddListener() => Listeners.Add(Events.CHARA_ROTATE_Y, TurnSeat);

    public override void onClientRemoveListener() => Listeners.Clear();

    public override void onClientClear()
    {
        StopRide();
        OnBoarding(_isBoarding, false);
    }

    /// <summary>Server: lets every client know who rides.</summary>
    protected void NoteRider(NetworkIdentity player, bool isBoarding)
    {
        playerId = player.NetId;
        _isBoarding = isBoarding;
    }

    /// <summary>Puts the follower on its path, by the rider. False if there is no path, or he has got off while the server was asked.</summary>
    protected abstract bool Prepare(CharacterActor rider);

    /// <summary>Each frame of a ride, after the vehicle has moved.</summary>
    protected virtual void Carry(CharacterActor rider) => rider.Transform.SetPositionAndRotation(tempChildPlayer.Position, tempChildPlayer.Rotation);

    protected override void OnFrame()
    {
        if (Rider.IsAlive()) Carry(Rider);
    }

    protected void StopRide()
    {
        splineController.Pause();
        if (Rider.IsAlive())
        {
            var slope = Maths.DeltaAngle(0, Rider.Transform.Euler.X);
            RideRules.StandUpright(Rider.Transform);
            // His view was tilted with him, and stays as it is.
            Rider.playerController?.m_CamControl?.PitchArround(Rider.Transform.Position, slope);
        }
        Rider = null;
        AudioMgr.instance?.StopAudio(m_AudioGuid);
        m_AudioGuid = 0;
    }

    /// <summary>On the rider's client: the server has answered.</summary>
    protected void BoardOrLeave(bool isBoarding)
    {
        StopRide();
        if (!isBoarding || NetworkClient.LocalPlayer?.Get<CharacterActor>() is not { } rider || !Prepare(rider)) return;
        Rider = rider;
        splineController.Play();
        tempChildPlayer.LocalEuler = new Vector3(0, rider.Transform.Euler.Y - Transform.Euler.Y, 0);
        m_AudioGuid = rider.PlaySound(RideSound);
    }

    void TurnSeat(float degrees)
    {
        if (Rider != null) tempChildPlayer.Rotate(Vector3.UnitY, degrees);
    }

    void OnBoarding(bool old, bool now)
    {
        vehicleModel?.Remove();
        vehicleModel = now ? new PooledEffect(ModelPath) : null;
        vehicleModel?.LoadAt(Transform);
    }
}
