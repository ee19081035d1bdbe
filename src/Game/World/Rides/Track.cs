using Tavrin.App;
using Tavrin.Character;
using Tavrin.Config;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>The cableway's vehicle. It takes its rider to an end of the cable, and puts him down there.</summary>
public sealed partial class Track : RideVehicle
{
    const int SpeedRow = 56;

    /// <summary>Between two who board at the same moment: neither sees the other leave yet, and they would hang inside one another.</summary>
    const float GapSeconds = 0.35f;

    /// <summary>On the server, for all cables: who leaves last, and when.</summary>
    static (uint Rider, double Time) lastStart;

    SplineContorllerPoxy? splineControllerPoxy;
    Routine? start;

    static Track() => Statics.OnReset(static () => lastStart = default);

    protected override string ModelPath => BATTLE_RES_NAME.RES_MAGNET;

    public static float GetSpeed() => BattleConfigUtils.GetBattleConfigFloat(SpeedRow).FirstOrDefault();

    public void ServerBoarding(Connection? connection, bool isBoarding)
    {
        StopRoutine(start);
        if (connection?.PlayerObject is not { } player) return;
        if (isBoarding) lastStart = (player.NetId, Math.Max(Time.Now, lastStart.Time + (lastStart.Rider == player.NetId ? 0 : GapSeconds)));
        if (isBoarding && lastStart.Time > Time.Now) start = After((float)(lastStart.Time - Time.Now), Board);
        else Board();

        void Board()
        {
            TargetBoarding(connection, isBoarding);
            NoteRider(player, isBoarding);
        }
    }

    protected override bool Prepare(CharacterActor rider)
    {
        if (!rider.IsOnCableway || rider.Core.GetNetComponent<SceneInteraction>() is not { } boarding) return false;
        if (SceneObject.GetOrAdd<SplineCache>().BuildCablewaySpline(boarding.CablewayName) is not { } path) return false;
        path.Transform.SetParent(boarding.CablewayTransform, keepLocal: true);
        splineControllerPoxy ??= new SplineContorllerPoxy(splineController, OnReached: static () => EventCenter.fire(Events.GO_DOWN_CABLEWAY));
        splineControllerPoxy.ResetSpline(path, rider.Transform);
        splineController.Speed = GetSpeed();
        return true;
    }

    /// <summary>He drops as he lets go, not when the server has heard of it.</summary>
    protected override void Carry(CharacterActor rider)
    {
        if (rider.IsOnCableway) base.Carry(rider);
        else StopRide();
    }

    [TargetCall] void OnTargetBoarding(bool isBoarding) => BoardOrLeave(isBoarding);
}
