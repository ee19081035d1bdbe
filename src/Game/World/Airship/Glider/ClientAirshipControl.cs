/*
 * Turns the local player's camera and stick into reports sent through FlightInput. Step watches
 * the camera and derives the dive state and the dip from its pitch; doSpeedAnimation combines
 * these with the stick to choose fire and tilt. The last values are kept for comparison.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Reports the local player's view, and what his glider is to show. It reports changes only.</summary>
public sealed class ClientAirshipControl(Transform? cameraTr, FlightInput input)
{
    FlyState flyState;
    Vector3 cameraEulerAngle, cameraAngle;
    /// <summary>
    /// Null until the first report, so that one goes out whatever its state is.
    /// </summary>
    ParachutingAerocraft.FireState? lastFire;
    (Vector3 Euler, Vector3 Add) lastTilt;

    /// <summary>One fixed step.</summary>
    public void Step()
    {
        if (!cameraTr.IsAlive() || cameraTr.Euler == cameraEulerAngle) return;
        cameraEulerAngle = cameraTr.Euler;
        input.OnCameraEulerAngleChanged(cameraEulerAngle);
        CalcStateWithCameraAngle(cameraTr.LocalEuler.X);
    }

    public void doSpeedAnimation(float h, float v)
    {
        if (h == 0 && v == 0) ReportFire(ParachutingAerocraft.FireState.Normal);
        ReportFire(GliderRules.Fire(v, flyState));
        doTurnAround(h, v);
    }

    void CalcStateWithCameraAngle(float pitch)
    {
        cameraAngle = new Vector3(GliderRules.Dip(pitch), 0, 0);
        // The server's own rule decides: a pitch of 60 is a dive, while 45 is still normal.
        flyState = ServerAirshipControl.StateAt(pitch);
    }

    void ReportFire(ParachutingAerocraft.FireState state)
    {
        if (state == lastFire) return;
        lastFire = state;
        input.OnFireStateChanged(state);
    }

    void doTurnAround(float h, float v)
    {
        // The camera's dip is added only while the stick is pushed ahead.
        var tilt = (GliderRules.Tilt(h, v), v > 0 ? cameraAngle : Vector3.Zero);
        if (tilt == lastTilt) return;
        lastTilt = tilt;
        input.OnDoKill(false);
        input.OnDoLocalRotate(lastTilt.Euler, lastTilt.Add);
    }
}
