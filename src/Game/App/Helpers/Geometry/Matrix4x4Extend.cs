using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Transforms to matrices and back. The rows of a matrix are its turned and sized axes, then its position.</summary>
public static class Matrix4x4Extend
{
    public static Matrix4x4 GetMatrix4x4(this Transform transform) =>
        Maths.Matrix(transform.LocalPosition, transform.LocalRotation, transform.LocalScale);

    /// <summary>Place and turn in the world, but the local size.</summary>
    public static Matrix4x4 GetWorldMatrix4x4(this Transform transform) =>
        Maths.Matrix(transform.Position, transform.Rotation, transform.LocalScale);

    /// <summary>Sets the local values.</summary>
    public static void SetMatrix4x4(this Transform transform, Matrix4x4 matrix) =>
        transform.SetLocal(matrix.GetPosition(), matrix.GetRotation(), matrix.GetScale());

    /// <summary>Never negative.</summary>
    public static Vector3 GetScale(this Matrix4x4 matrix) => new(Axis(matrix.X).Length(), Axis(matrix.Y).Length(), Axis(matrix.Z).Length());

    public static Quaternion GetRotation(this Matrix4x4 matrix) => Maths.LookRotation(Axis(matrix.Z), Axis(matrix.Y));

    /// <summary>(pitch, yaw, roll) in degrees.</summary>
    public static Vector3 GetRotationAngle(this Matrix4x4 matrix) => Maths.ToEuler(matrix.GetRotation());

    public static Vector3 GetPosition(this Matrix4x4 matrix) => matrix.Translation;

    public static void SetPosition(this ref Matrix4x4 matrix, Vector3 pos) => matrix.Translation = pos;

    /// <summary>Keeps position and size.</summary>
    public static void SetRotationAngle(this ref Matrix4x4 matrix, Vector3 euler) =>
        matrix = Maths.Matrix(matrix.GetPosition(), Maths.Euler(euler), matrix.GetScale());

    static Vector3 Axis(Vector4 row) => row.AsVector3();
}
