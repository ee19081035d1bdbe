/*
 * Lets a jumper steer himself by passing his stick, view, wing level and fixed steps to one
 * ServerAirshipControl, which exists from StartControl to StopControl; outside that span the calls
 * do nothing.
 */
using System.Numerics;
using Tavrin.Battle;
using Tavrin.Engine;
using Tavrin.Network;

namespace Tavrin.World;

public class ServerAirshipSolo : IServerAirshipPoxy
{
    ServerAirshipControl? airshipControl;

    public virtual void StartControl(TeamParachutingData? data, NetworkIdentity player) =>
        airshipControl ??= new ServerAirshipControl(player.Transform, AirshipConfigCache.Instace);

    /// <summary>
    /// Each report is worth one fixed step of movement, however long ago the last one came.
    /// </summary>
    public void UpdateJoystick(float h, float v) => airshipControl?.Move(h, v, Time.FixedDelta);

    public void UpdateCameraAngle(Vector3 angle) => airshipControl?.cameraEulerAngle = angle;

    public void ChangeFlyLevel(FlyLevel level) => airshipControl?.ChangeFlyLevel(level);

    public virtual void Step() => airshipControl?.Fall(Time.FixedDelta);

    public void StopControl() => airshipControl = null;

    public void StopFollow() { }
}
