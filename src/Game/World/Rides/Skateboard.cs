/*
 * Runs the coaster ride on its rider's client, at the server's word. ServerBoardingRoller sends
 * him a target call and notes him as rider; Prepare sets him on the track, and Carry sets the
 * speed from the slope. CLIENT_STOP_LOCAL_ROLLER ends the ride locally.
 */
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The coaster's vehicle. It is fast downhill and slow uphill, and goes round until its rider jumps off.</summary>
public sealed partial class Skateboard : RideVehicle
{
    RollerCoasterSplineManager? rollerSplineManager;

    protected override string ModelPath => BATTLE_RES_NAME.RES_SKATEBOARD;

    public void ServerBoardingRoller(Connection? connection, bool isBoarding)
    {
        if (connection?.PlayerObject is not { } player) return;
        TargetBoardingRoller(connection, isBoarding);
        NoteRider(player, isBoarding);
    }

    public override void onClientAddListener()
    {
        base.onClientAddListener();
        Listeners.Add(Events.CLIENT_STOP_LOCAL_ROLLER, StopRoller);
    }

    /// <summary>
    /// False when he is no longer flagged as on the coaster, or when no position on the track is
    /// found for him.
    /// </summary>
    protected override bool Prepare(CharacterActor rider)
    {
        rollerSplineManager ??= new RollerCoasterSplineManager(splineController);
        splineController.Speed = RideRules.normalSpeed;
        return rider.IsOnRoller && rollerSplineManager.SetPosition(rider.Transform);
    }

    protected override void Carry(CharacterActor rider)
    {
        // In a jump the speed is zero and the base does not carry him, so the jump can lift him
        // off.
        splineController.Speed = rider.IsJumping ? 0 : RideRules.BoardSpeed(Transform.Euler.X);
        if (!rider.IsJumping) base.Carry(rider);
    }

    void StopRoller(CharacterNetCore rider)
    {
        if (rider.Actor == Rider) StopRide();
    }

    [TargetCall] void OnTargetBoardingRoller(bool isBoarding) => BoardOrLeave(isBoarding);
}
