/*
 * Chooses how a jumper is moved and runs that mode together with the checks on his height.
 * StartFly picks following, leading or solo flight; each fixed step then drives the mode, the wing
 * checker and the ground checker, which call back into his AirshipInteraction. A follower can
 * change to solo flight on the way down, and Stop lets go of the mode and both checkers.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Moves one jumper on the server, from the airship to the ground.</summary>
public sealed class ServerAirshipManager : Component
{
    IServerAirshipPoxy? airshipPoxy;
    ServerAirshipHighChecker? highChecker;
    ServerOpenParaChecker? openParaChecker;
    AirshipInteraction jumper = null!;
    TeamParachutingData? _teamData;
    FlyLevel _flyLeve;

    public bool IsFollowing => airshipPoxy is ServerAirshipFollow;

    public void StartFly(AirshipInteraction player, TeamParachutingData? data)
    {
        (jumper, _teamData) = (player, data);
        // Target is tested first, so a jumper who follows somebody is not made a leader, even if
        // his record lists followers.
        Begin(data switch
        {
            { Target: >= 0 } => new ServerAirshipFollow(jumper.LeaveFormation),
            { Follow.Length: > 0 } => new ServerAirshipLeader(),
            _ => new ServerAirshipSolo(),
        });
        highChecker = new ServerAirshipHighChecker(Transform, () => jumper.Reach(EFlightStage.NearGround), jumper.OnAirshipToGround);
    }

    public void UpdateJoystick(float h, float v) => airshipPoxy?.UpdateJoystick(h, v);

    public void UpdateCameraEulerAngle(Vector3 angle) => airshipPoxy?.UpdateCameraAngle(angle);

    public void ChangeFlyLevel(FlyLevel level)
    {
        _flyLeve = level;
        airshipPoxy?.ChangeFlyLevel(level);
        if (level == FlyLevel.OpenPara) openParaChecker = null;
    }

    /// <summary>A follower flies on alone, with his wings as they are.</summary>
    public void AirshipCancelFollow()
    {
        // The old mode must end its subscription before it is replaced, or the leader's events
        // would go on moving him.
        airshipPoxy?.StopFollow();
        Begin(new ServerAirshipSolo());
        // Begin has made a control with folded wings and a new wing checker; if his wings are
        // already open, this sets the control to match and removes the checker.
        ChangeFlyLevel(_flyLeve);
    }

    public void Stop()
    {
        airshipPoxy?.StopControl();
        airshipPoxy?.StopFollow();
        airshipPoxy = null;
        highChecker = null;
        openParaChecker = null;
    }

    protected override void OnFixedStep()
    {
        // He moves first, so both checkers judge the height he has just reached.
        airshipPoxy?.Step();
        openParaChecker?.Step();
        highChecker?.Step();
    }

    protected override void OnDestroyed() => Stop();

    void Begin(IServerAirshipPoxy mode)
    {
        airshipPoxy = mode;
        mode.StartControl(_teamData, jumper.Identity);
        // A follower's wings open with his leader's.
        if (!IsFollowing) openParaChecker = new ServerOpenParaChecker(Transform, AircraftSetup.Read(), () => jumper.Reach(EFlightStage.MayOpenWings), jumper.OpenParachute);
    }
}
