using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The cableway's vehicle. It runs to the end of the cable that its rider faces, and puts him down there.</summary>
public sealed class Track : RideVehicle
{
    const int SpeedRow = 56;
    /// <summary>A ride never begins at the very end.</summary>
    const float EndShare = 0.01f;

    protected override string ModelPath => BATTLE_RES_NAME.RES_MAGNET;

    public static float GetSpeed() => BattleConfigUtils.GetBattleConfigFloat(SpeedRow).FirstOrDefault();

    protected override void OnCreated()
    {
        base.OnCreated();
        splineController.EndReached += static () => EventCenter.fire(Events.GO_DOWN_CABLEWAY);
    }

    protected override bool Prepare(CharacterActor rider)
    {
        if (!rider.IsOnCableway || rider.Core.GetNetComponent<SceneInteraction>() is not { } boarding) return false;
        if (SceneObject.GetOrAdd<SplineCache>().BuildCablewaySpline(boarding.CablewayName) is not { } path) return false;
        path.Transform.SetParent(boarding.CablewayTransform, keepLocal: true);
        splineController.Path = path;
        splineController.Speed = GetSpeed();
        splineController.GoesBackward = RideRules.GoesBackward(rider.Transform.Forward, path.TangentAt(0));
        splineController.Share = Math.Clamp(path.Nearest(rider.Transform.Position), EndShare, 1 - EndShare);
        return true;
    }

    /// <summary>He drops as he lets go, not when the server has heard of it.</summary>
    protected override void Carry(CharacterActor rider)
    {
        if (rider.IsOnCableway) base.Carry(rider);
        else StopRide();
    }
}
