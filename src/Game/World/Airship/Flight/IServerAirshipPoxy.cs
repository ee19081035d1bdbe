using System.Numerics;
using Tavrin.Battle;
using Tavrin.Network;

namespace Tavrin.World;

/// <summary>How the server moves a jumper: alone, at the head of a formation, or in one.</summary>
public interface IServerAirshipPoxy
{
    void StartControl(TeamParachutingData? data, NetworkIdentity player);

    void UpdateJoystick(float h, float v);

    void UpdateCameraAngle(Vector3 angle);

    void ChangeFlyLevel(FlyLevel level);

    /// <summary>One fixed step.</summary>
    void Step();

    void StopControl();

    void StopFollow();
}
