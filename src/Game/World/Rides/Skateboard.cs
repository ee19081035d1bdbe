using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The coaster's vehicle. It is fast downhill and slow uphill, and goes round until its rider jumps off.</summary>
public sealed class Skateboard : RideVehicle
{
    protected override string ModelPath => BATTLE_RES_NAME.RES_SKATEBOARD;

    public override void onClientAddListener()
    {
        base.onClientAddListener();
        Listeners.Add(Events.CLIENT_STOP_LOCAL_ROLLER, _ => StopRide());
    }

    protected override bool Prepare(CharacterActor rider)
    {
        if (!rider.IsOnRoller || SceneObject.GetOrAdd<SplineCache>().Load(BATTLE_RES_NAME.RES_ROLLERCOASTER_SPLINE) is not { } path) return false;
        splineController.Path = path;
        splineController.Speed = RideRules.normalSpeed;
        splineController.Share = path.Nearest(rider.Transform.Position);
        splineController.GoesBackward = RideRules.GoesBackward(rider.Transform.Forward, path.TangentAt(splineController.Share));
        return true;
    }

    protected override void Carry(CharacterActor rider)
    {
        splineController.Speed = rider.IsJumping ? 0 : RideRules.BoardSpeed(Transform.Euler.X);
        if (!rider.IsJumping) base.Carry(rider);
    }
}
