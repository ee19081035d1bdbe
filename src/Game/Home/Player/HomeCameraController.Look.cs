/*
 * Turns input into two separate kinds of movement. Turn, called by a HUD event, turns the player
 * and tilts the camera about his follow point; the free view only changes two angles, which
 * ApplyFreeView puts on the camera's parent. Each late frame applies these angles first and then
 * lets RecoverFromFreeView shrink them, so a step of the swing back shows one frame later.
 */
using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Settings;
using Tavrin.View;

namespace Tavrin.Home;

// Turning the player and tilting the view; or looking around without turning him. A positive pitch looks down.
public sealed partial class HomeCameraController
{
    public const float MaxPitchAngle = 60, MinPitchAngle = -MaxPitchAngle;

    double recoverStartTime;

    public bool doFreeView { get; private set; }
    public float freeViewYaw { get; private set; }
    public float freeViewPitch { get; private set; }
    /// <summary>The sum of all tilts.</summary>
    public float m_CurPitch { get; private set; }

    Transform? freeViewNode => Transform.Parent;

    /// <summary>Looks around, and stays so until <see cref="StopFreeView"/>.</summary>
    public void DoFreeView(float deltaX, float deltaY)
    {
        doFreeView = true;
        FreeView(deltaX, deltaY);
    }

    /// <param name="deltaX">Degrees of pitch. They are dropped when they would go past the limit.</param>
    /// <param name="deltaY">Degrees of yaw.</param>
    public void FreeView(float deltaX, float deltaY)
    {
        if (MathF.Abs(freeViewPitch + deltaX) <= CameraController.FreeViewMaxAngle) freeViewPitch += deltaX;
        freeViewYaw += deltaY;
    }

    /// <summary>The view swings back.</summary>
    public void StopFreeView() => doFreeView = false;

    public void StopFreeViewDirectly()
    {
        StopFreeView();
        freeViewPitch = freeViewYaw = 0;
        // Applied at once, so that the view is straight without waiting for the next late frame.
        ApplyFreeView();
    }

    void ApplyFreeView() => freeViewNode?.LocalRotation = Maths.Euler(freeViewPitch, freeViewYaw, 0);

    void RecoverFromFreeView()
    {
        // The start moves along while he looks around, so the time of the return counts from the
        // release.
        if (doFreeView) recoverStartTime = Time.Now;
        var share = FrameBlend.Share((float)(Time.Now - recoverStartTime) / CameraController.FreeViewReturnSeconds, Time.Delta);
        freeViewPitch = share < 1 ? Maths.LerpAngle(freeViewPitch, 0, share) : 0;
        freeViewYaw = share < 1 ? Maths.LerpAngle(freeViewYaw, 0, share) : 0;
    }

    void Turn(Vector2 pixels)
    {
        if (doFreeView || !Enabled || player == null) return;
        if (MathF.Abs(pixels.X) > CharaController.SwipePixels) pixels.X *= CharaController.SwipeBoost;
        var settings = GameSettings.Instance.SensitivitySetting;
        var degrees = pixels * settings.GetSensitivity() * new Vector2(settings.DragSensitivityX, settings.DragSensitivityY);
        player.Turnaround(degrees.X);
        Tilt(player, -degrees.Y);
    }

    void Tilt(HomePlayerLocal player, float degrees)
    {
        // The angle from straight up is 90 for a level view, so 120 gives a pitch of 30, looking
        // down.
        var current = Maths.Angle(Transform.Forward, Vector3.UnitY) - 90;
        // Past the limit the clamp below would throw the view back: at 62, a tilt of 1 would
        // become -2. A tilt away from the limit still passes.
        if (degrees > 0 ? current >= MaxPitchAngle : current <= MinPitchAngle) return;
        // Cuts the tilt to what is left: at 50, a tilt of 20 becomes 10.
        var allowed = Math.Clamp(current + degrees, MinPitchAngle, MaxPitchAngle) - current;
        m_CurPitch += allowed;
        Transform.RotateAround(player.GetCameraFolloPoint(), player.Transform.Right, allowed);
    }
}
