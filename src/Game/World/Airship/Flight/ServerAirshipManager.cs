using System.Numerics;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>Moves one jumper on the server, from the airship to the ground.</summary>
public sealed class ServerAirshipManager : Component
{
    IServerAirshipPoxy? airshipPoxy;
    ServerAirshipHighChecker? highChecker;
    ServerOpenParaChecker? openParaChecker;
    TeamParachutingData? _teamData;
    FlyLevel _flyLeve;

    public Action? OnAirshipToGround { get; set; }
    public Action? OnAirshipNearGround { get; set; }
    public Action? OnAllowOpenPara { get; set; }
    public Action? OnOpenPara { get; set; }

    /// <summary>A follower has nobody to follow any more.</summary>
    public Action? OnLeaderLost { get; set; }

    public bool IsFollowing => airshipPoxy is ServerAirshipFollow;

    public void StartFly(NetworkIdentity player, TeamParachutingData? data)
    {
        _teamData = data;
        if (airshipPoxy == null) SetFlyMode(player, data);
        highChecker = new ServerAirshipHighChecker(Transform, () => OnAirshipNearGround?.Invoke(), () => OnAirshipToGround?.Invoke());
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
    public void AirshipCancelFollow(NetworkIdentity player)
    {
        airshipPoxy?.StopFollow();
        Begin(new ServerAirshipSolo(), player);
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
        airshipPoxy?.Step();
        openParaChecker?.Step();
        highChecker?.Step();
    }

    protected override void OnDestroyed() => Stop();

    void SetFlyMode(NetworkIdentity player, TeamParachutingData? data) => Begin(data switch
    {
        { Target: >= 0 } => new ServerAirshipFollow(() => OnLeaderLost?.Invoke()),
        { Follow.Length: > 0 } => new ServerAirshipLeader(),
        _ => new ServerAirshipSolo(),
    }, player);

    void Begin(IServerAirshipPoxy mode, NetworkIdentity player)
    {
        airshipPoxy = mode;
        mode.StartControl(_teamData, player);
        // A follower's wings open with his leader's.
        if (!IsFollowing) StartOpenParaCheck();
    }

    void StartOpenParaCheck() =>
        openParaChecker = new ServerOpenParaChecker(Transform, AircraftSetup.Read(), () => OnAllowOpenPara?.Invoke(), () => OnOpenPara?.Invoke());
}
