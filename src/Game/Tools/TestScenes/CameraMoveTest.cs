using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.Tools;

/// <summary>A free camera. With the right mouse button held, the mouse turns it and W A S D Q E move it; the wheel always does.</summary>
public sealed class CameraMoveTest : Component
{
    const float AxisPerPixel = 0.1f, AxisPerWheelTurn = 0.1f;
    const float MostPitchDegrees = 70;

    public float MoveSpeed = 10;
    public float RotateSpeed = 5;
    public float ScaleSpeed = 10;
    /// <summary>Yaw and pitch. A scene that turns the camera sets them too.</summary>
    public float m_deltX, m_deltY;

    Transform _trans = null!;

    public static float ClampAngle(float angle, float min, float max)
    {
        if (angle <= -360) angle += 360;
        if (angle >= 360) angle -= 360;
        return Math.Clamp(angle, min, max);
    }

    public void Move(Vector3 direction) => _trans.LocalPosition += direction * MoveSpeed * Time.Delta;

    protected override void OnCreated() => _trans = Transform;

    protected override void OnFrame()
    {
        if (Input.IsDown(EKey.MouseRight)) Fly();
        if (Input.Scroll != 0) _trans.LocalPosition += _trans.Forward * Input.Scroll * AxisPerWheelTurn * ScaleSpeed;
    }

    void Fly()
    {
        var turn = Input.Look * AxisPerPixel * RotateSpeed;
        m_deltX = ClampAngle(m_deltX + turn.X, -360, 360);
        m_deltY = ClampAngle(m_deltY - turn.Y, -MostPitchDegrees, MostPitchDegrees);
        _trans.Rotation = Maths.Euler(m_deltY, m_deltX, 0);

        if (Input.IsDown(EKey.Q)) Move(-_trans.Up);
        else if (Input.IsDown(EKey.E)) Move(_trans.Up);
        Move(_trans.Right * (Held(EKey.D, EKey.Right) - Held(EKey.A, EKey.Left)));
        Move(_trans.Forward * (Held(EKey.W, EKey.Up) - Held(EKey.S, EKey.Down)));
    }

    static int Held(EKey letter, EKey arrow) => Input.IsDown(letter) || Input.IsDown(arrow) ? 1 : 0;
}
