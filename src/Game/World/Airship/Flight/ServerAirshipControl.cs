using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>The flight of somebody who steers himself. He sinks with every step, and moves ahead with every report of his stick.</summary>
public sealed class ServerAirshipControl
{
    const float SideShare = 0.7f;
    /// <summary>What a stick that is pulled right back leaves of the falling speed, each step.</summary>
    const float BrakeShare = 0.7f;
    const float DivePitch = 45, StraightDown = 90;
    /// <summary>So many reports may come at once after a stall of the line. More are dropped, or a client could fly as fast as it can send.</summary>
    const int MostSavedMoves = 15;

    readonly Transform target;
    readonly AirshipConfigCache config;
    float currentSpeed, subductionAngle, downAcc;
    float forwardSpeed, _v;
    int savedMoves = 1;

    public ServerAirshipControl(Transform target, AirshipConfigCache config)
    {
        this.target = target;
        this.config = config;
        ChangeFlyLevel(FlyLevel.JumpPara);
    }

    /// <summary>As his client last sent it.</summary>
    public Vector3 cameraEulerAngle { get; set; }

    public FlyState flyState { get; private set; }

    /// <summary>Metres a second, downward.</summary>
    public float upDownSpeed { get; private set; }

    public static FlyState StateAt(float cameraPitch) => cameraPitch is > DivePitch and <= StraightDown ? FlyState.Subduction : FlyState.Normal;

    public void ChangeFlyLevel(FlyLevel level)
    {
        var isOpen = level == FlyLevel.OpenPara;
        currentSpeed = isOpen ? config.decelerationSpeed : config.flightSpeed;
        subductionAngle = isOpen ? config.decelerationSubductionAngle : config.flightSubductionAngle;
        downAcc = isOpen ? config.decelerationDownAcc : config.flightDownAcc;
        // A stick that is held back keeps the speed that there was, but never that of the free fall under open wings.
        forwardSpeed = MathF.Min(forwardSpeed, currentSpeed);
    }

    /// <summary>One report of the stick: to the right and ahead, each from −1 to 1.</summary>
    public void Move(float h, float v, float stepSeconds)
    {
        if (!float.IsFinite(h) || !float.IsFinite(v)) return;
        _v = Math.Clamp(v, -1, 1);
        if (savedMoves == 0) return;
        savedMoves--;

        var leftRightSpeed = currentSpeed * Math.Clamp(h, -1, 1) * SideShare;
        if (_v >= 0) forwardSpeed = currentSpeed * _v;
        if (flyState == FlyState.Subduction)
        {
            var kept = 1 - Maths.InverseLerp(subductionAngle, StraightDown, cameraEulerAngle.X);
            forwardSpeed *= kept;
            leftRightSpeed *= kept;
        }
        var ahead = Maths.Normalize(target.Forward with { Y = 0 });
        target.Position = IslandSize.Keep(target.Position + (ahead * forwardSpeed + target.Right * leftRightSpeed) * stepSeconds);
    }

    /// <summary>One fixed step.</summary>
    public void Fall(float stepSeconds)
    {
        savedMoves = Math.Min(savedMoves + 1, MostSavedMoves);
        flyState = StateAt(cameraEulerAngle.X);
        upDownSpeed += downAcc * stepSeconds;
        if (_v < 0) upDownSpeed *= -BrakeShare * _v;
        var isDiving = flyState == FlyState.Subduction;
        upDownSpeed = MathF.Min(upDownSpeed, isDiving ? config.subductionDownAccMax : config.downAccMax);
        upDownSpeed = MathF.Max(upDownSpeed, isDiving ? config.subductionDownAccMin : config.downAccMin);
        target.Position -= Vector3.UnitY * upDownSpeed * stepSeconds;
    }
}
