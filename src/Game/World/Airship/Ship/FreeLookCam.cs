using System.Numerics;
using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Network;
using Tavrin.Settings;
using Tavrin.Ui;

namespace Tavrin.World;

/// <summary>A camera that fingers and the mouse swing round its target. The local player faces where it looks.</summary>
public sealed class FreeLookCam : Component
{
    const float PixelsPerTurn = 10;

    /// <summary>Degrees for ten pixels that a finger moves.</summary>
    public float turnSpeed = 3;
    /// <summary>How far it may look up (negative) and down, in degrees.</summary>
    public float MinAngle = -89, MaxAngle = 89;
    public bool FrozenRotation;
    public Transform? _target;

    protected override void OnLateFrame()
    {
        if (!_target.IsAlive()) return;
        if (!FrozenRotation) Orbit(_target.Position, TouchDegrees() + MouseDegrees());
        Transform.LookAt(_target.Position);
        if (NetworkClient.LocalPlayer is { Transform: var player }) player.Euler = player.Euler with { Y = Transform.Euler.Y };
    }

    void Orbit(Vector3 centre, Vector2 degrees)
    {
        if (degrees == Vector2.Zero) return;
        Transform.RotateAround(centre, Vector3.UnitY, degrees.X);
        var pitch = Maths.Angle(Transform.Forward, Vector3.UnitY) - 90;
        Transform.RotateAround(centre, Transform.Right, Math.Clamp(pitch - degrees.Y, MinAngle, MaxAngle) - pitch);
    }

    Vector2 TouchDegrees()
    {
        if (Input.IsMouseCaptured || Dialog.Newest != null) return Vector2.Zero;
        var pixels = Vector2.Zero;
        for (var i = 0; i < Input.Pointers.Count; i++)
            if (Input.Pointers[i] is { IsDown: true } touch && touch.Position.X > Screen.Width / 2 && touch.Delta != Vector2.Zero) pixels = touch.Delta;
        return pixels / PixelsPerTurn * turnSpeed;
    }

    static Vector2 MouseDegrees() => Input.IsMouseCaptured && CharacterManager.GetLocalCharacter() is { } player
        ? Input.Look * MouseLook.DegreesPerCount * GameSettings.Instance.SensitivitySetting.GetSensitivity(player.Actor)
        : Vector2.Zero;
}
