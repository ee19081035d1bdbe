using Tavrin.Engine;
using Tavrin.View;

namespace Tavrin.World;

/// <summary>Draws the local player's camera back for the flight, and brings it in again after the landing.</summary>
public sealed class ClientAirshipCameraController : Component
{
    const float FlightDistance = 10, FlightNearClip = 5;
    const float ResetDelaySeconds = 0.2f, ResetSeconds = 0.25f;
    /// <summary>Degrees below the horizon: at the jump, and at most when the wings open and on the ground.</summary>
    const float JumpPitch = 30, GlidePitch = 28, GroundPitch = 8;
    const float LiftSeconds = 0.8f;

    CameraController? cameraController;
    float originalRightOffset, originalDistFromOrigin, originalNearClipPlane;

    /// <summary>Under open wings looking turns only the free view, which could not get out of a dive's stare at the ground.</summary>
    public void LiftView() => LiftTo(GlidePitch);

    public void ResetCamera()
    {
        if (cameraController is not { } camera || !camera.IsAlive()) return;
        KeepFreeView(camera);
        LiftTo(GroundPitch);
        Tweens.Value(0, 1, ResetSeconds, share => BringIn(camera, share), camera).SetDelay(ResetDelaySeconds).SetEase(EEase.Linear);
    }

    protected override void OnCreated()
    {
        cameraController = SceneObject.GetInChildren<CameraController>(hidden: true);
        if (cameraController is not { m_FpCamera: { } lens } camera) return;
        originalRightOffset = camera.rightOffsetAmmount;
        originalDistFromOrigin = camera.distFromOrigin;
        originalNearClipPlane = lens.Near;
        camera.rightOffsetAmmount = 0;
        camera.distFromOrigin = FlightDistance;
        lens.Near = FlightNearClip;
        PitchBy(JumpPitch - camera.m_CurPitch);
        camera.ResetPos();
    }

    void BringIn(CameraController camera, float share)
    {
        camera.m_FpCamera?.Near = originalNearClipPlane;
        camera.rightOffsetAmmount = originalRightOffset * share;
        camera.distFromOrigin = float.Lerp(FlightDistance, originalDistFromOrigin, share);
    }

    /// <summary>He lands facing where he looks.</summary>
    void KeepFreeView(CameraController camera)
    {
        var (pitch, yaw) = (camera.freeViewPitch, camera.freeViewYaw);
        camera.StopFreeViewDirectly();
        camera.m_Actor?.Turnaround(yaw);
        PitchBy(pitch);
    }

    /// <summary>By steps, so that the player's own looking goes on meanwhile.</summary>
    void LiftTo(float mostPitch)
    {
        Tweens.Kill(this);
        if (cameraController == null || cameraController.m_CurPitch <= mostPitch) return;
        var lifted = 0f;
        Tweens.Value(0, mostPitch - cameraController.m_CurPitch, LiftSeconds, degrees =>
        {
            PitchBy(degrees - lifted);
            lifted = degrees;
        }, this);
    }

    void PitchBy(float degrees)
    {
        if (cameraController.IsAlive() && cameraController.m_Actor is { } actor) cameraController.PitchArround(actor.GetCameraFolloPoint(), degrees);
    }
}
