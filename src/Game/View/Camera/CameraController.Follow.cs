using System.Numerics;
using Tavrin.App;
using Tavrin.Character;
using Tavrin.Engine;

namespace Tavrin.View;

public sealed partial class CameraController
{
    /// <summary>How far the corners of the near plane are from the camera, in metres.</summary>
    const float PictureRadius = 0.15f;

    static readonly (float Behind, float Right, float Up) firstPerson = (0, 0.18f, 0.12f);

    /// <summary>Where the camera wants to be in the view from behind: so far behind the head, to its right and above it.</summary>
    public float distFromOrigin = 4.2f, rightOffsetAmmount = 0.6f, upOffsetAmmount = 0.6f;
    /// <summary>How fast the camera makes for its place, in metres a second.</summary>
    public float camPosLerp2 = 16;
    /// <summary>The camera lags behind the head's ups and downs. Rides switch that off.</summary>
    public bool cameraSmoothSwitch = true;
    /// <summary>The largest such lag, in metres, and the rate a second at which it shrinks.</summary>
    public float maxDeltaY = 1;
    public float smoothYfactor = 8;
    /// <summary>The gap that the camera keeps to a wall behind it.</summary>
    public float cameraRadius = 0.35f;
    /// <summary>Scales the distance that a wall leaves.</summary>
    public float factor = 1;
    /// <summary>Nearer to the head than the first, the avatar is hidden; from the second on it is opaque.</summary>
    public float disFadeout = 1;
    public float alphaDisMax = 3;

    float lastPosY;
    bool renderIsEnabled = true;

    public ViewType m_CurViewType { get; private set; } = ViewType.Tpp;

    public void SwitchCameraSmooth(bool isOn) => cameraSmoothSwitch = isOn;

    /// <summary>Changes between the view from behind and that from the eyes. True if it is now from the eyes.</summary>
    public bool SwitchAim()
    {
        if (m_CurViewType == ViewType.Fpp) changeToTpp();
        else changeToFpp();
        return m_CurViewType == ViewType.Fpp;
    }

    public void changeToTpp() => m_CurViewType = ViewType.Tpp;

    public void changeToFpp()
    {
        m_VibrateZ = 0;
        m_CurViewType = ViewType.Fpp;
    }

    /// <summary>Puts the camera in its place at once, whatever is in the way.</summary>
    public void ResetPos()
    {
        if (!m_Actor.IsAlive()) return;
        var head = HeadPoint(m_Actor);
        lastPosY = head.Y;
        Transform.Position = DesiredPoint(head);
    }

    /// <summary>Somebody else has shown or hidden the avatar.</summary>
    public void ResetRenderState(bool isShown) => renderIsEnabled = isShown;

    static Vector3 HeadPoint(CharacterActor actor) => actor.Transform.Position + Vector3.UnitY * actor.CurrentHeight;

    Vector3 DesiredPoint(Vector3 head)
    {
        var (behind, right, up) = m_CurViewType == ViewType.Fpp ? firstPerson : (distFromOrigin, rightOffsetAmmount, upOffsetAmmount);
        return head - Transform.Forward * behind + Transform.Right * right + Vector3.UnitY * up;
    }

    void Follow(CharacterActor actor)
    {
        var head = HeadPoint(actor);
        var target = KeepClear(head, DesiredPoint(head) - Vector3.UnitY * Lag(head.Y));
        if (float.IsNaN(target.LengthSquared())) return;
        Transform.Position = Maths.MoveTowards(Transform.Position, target, Time.Delta * camPosLerp2);
        FadeAvatar(actor, head);
    }

    /// <summary>How far the camera is still below the head's new height.</summary>
    float Lag(float headY)
    {
        if (float.IsNaN(headY)) return 0;
        var lag = cameraSmoothSwitch ? (headY - lastPosY) * (1 - FrameBlend.AtRate(smoothYfactor, Time.Delta)) : 0;
        lag = Math.Clamp(lag, -maxDeltaY, maxDeltaY);
        lastPosY = headY - lag;
        return lag;
    }

    /// <summary>The point nearest to the desired one, on the line from the head, where the camera is clear of walls.</summary>
    Vector3 KeepClear(Vector3 head, Vector3 desired)
    {
        const float Tiny = 0.01f;
        var layers = LayerHelper.GetAutoAimLayerMask();
        var length = Vector3.Distance(head, desired);
        if (!(length > Tiny)) return desired;
        var direction = (desired - head) / length;
        if (!Physics.Raycast(head, direction, out var wall, length, layers, triggers: false))
        {
            // A wall that the line only grazes would cut into the picture.
            var isGrazed = Physics.SphereCast(head, PictureRadius, direction, out var graze, length, layers, triggers: false);
            return isGrazed ? head + direction * graze.Distance : desired;
        }
        if (wall.Distance <= Tiny || !Physics.SphereCast(head, cameraRadius, direction, out var touch, wall.Distance, layers, triggers: false))
            return wall.Point - direction * MathF.Min(wall.Distance, cameraRadius);
        return head + direction * (touch.Distance * factor);
    }

    void FadeAvatar(CharacterActor actor, Vector3 head)
    {
        if (actor.IsAim || !actor.IsLocalPlayer || actor.Controller is not { Enabled: true }) return;
        var metres = Vector3.Distance(Transform.Position, head);
        actor.NearWall = metres < disFadeout;
        var alpha = Maths.InverseLerp(disFadeout, alphaDisMax, metres);
        actor.m_WeaponsManger?.SetAlpha(alpha);
        if (!actor.NearWall) actor.SetRenderAlpha(alpha);
        if (renderIsEnabled != actor.NearWall) return;
        renderIsEnabled = !actor.NearWall;
        actor.SetRenderable(renderIsEnabled);
    }
}
