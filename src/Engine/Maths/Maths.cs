using System.Numerics;

namespace Tavrin.Engine;

/// <summary>What <c>System.Numerics</c> lacks or does otherwise. Angles are degrees, the world is left-handed.</summary>
public static class Maths
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;
    const float TinyLength = 1e-5f;

    /// <summary>Rotation from (pitch, yaw, roll): roll about z, then pitch about x, then yaw about y.</summary>
    public static Quaternion Euler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * ToRadians, degrees.X * ToRadians, degrees.Z * ToRadians);

    public static Quaternion Euler(float pitch, float yaw, float roll) => Euler(new Vector3(pitch, yaw, roll));

    /// <summary>(pitch, yaw, roll) of a rotation, each from 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        q = Normalize(q);
        var sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        float pitch, yaw, roll;
        if (MathF.Abs(sinPitch) > 0.999999f)
        {
            // Looking straight up or down, yaw and roll turn about the same axis: all of it is read as yaw.
            pitch = MathF.CopySign(MathF.PI / 2, sinPitch);
            yaw = 2 * MathF.Atan2(q.Y, q.W);
            roll = 0;
        }
        else
        {
            pitch = MathF.Asin(sinPitch);
            yaw = MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new Vector3(WrapAngle(pitch * ToDegrees), WrapAngle(yaw * ToDegrees), WrapAngle(roll * ToDegrees));
    }

    /// <summary>The angle from 0 up to, but not including, 360.</summary>
    public static float WrapAngle(float degrees) => Repeat(degrees, 360);

    public static float Repeat(float value, float length)
    {
        var result = value - MathF.Floor(value / length) * length;
        return result >= length ? 0 : result;
    }

    public static float PingPong(float value, float length) => length - MathF.Abs(Repeat(value, length * 2) - length);

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);

    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => Vector2.Lerp(a, b, Clamp01(t));

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Clamp01(t));

    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => Quaternion.Lerp(a, b, Clamp01(t));

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Clamp01(t));

    /// <summary>Where <paramref name="value"/> lies between a and b, from 0 to 1; 0 when they are equal.</summary>
    public static float InverseLerp(float a, float b, float value) => a == b ? 0 : Clamp01((value - a) / (b - a));

    /// <summary>The vector with length 1; zero stays zero.</summary>
    public static Vector3 Normalize(Vector3 v)
    {
        var length = v.Length();
        return length > TinyLength ? v / length : Vector3.Zero;
    }

    public static Vector2 Normalize(Vector2 v)
    {
        var length = v.Length();
        return length > TinyLength ? v / length : Vector2.Zero;
    }

    /// <summary>The rotation with length 1; one without a length turns nothing.</summary>
    public static Quaternion Normalize(Quaternion q)
    {
        var length = q.Length();
        return length > 1e-12f ? q * (1 / length) : Quaternion.Identity;
    }

    public static Vector3 ClampLength(Vector3 v, float max) =>
        v.LengthSquared() > max * max ? Normalize(v) * max : v;

    public static Vector2 ClampLength(Vector2 v, float max) =>
        v.LengthSquared() > max * max ? Normalize(v) * max : v;

    public static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>Equal within 0.00001 m.</summary>
    public static bool Approximately(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>The distance between two places as seen from above.</summary>
    public static float LevelDistance(Vector3 a, Vector3 b) => ((a - b) with { Y = 0 }).Length();

    /// <summary>A place as seen from above.</summary>
    public static Vector2 XZ(this Vector3 point) => new(point.X, point.Z);

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);

    public static Vector2 MoveTowards(Vector2 from, Vector2 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    /// <summary>The shortest turn from one angle to another, from −180 to 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var delta = Repeat(to - from, 360);
        return delta > 180 ? delta - 360 : delta;
    }

    public static float LerpAngle(float from, float to, float t) => from + DeltaAngle(from, to) * Clamp01(t);

    /// <summary>Turns one rotation toward another by at most <paramref name="degrees"/>.</summary>
    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees)
    {
        var angle = Angle(from, to);
        return angle == 0 ? to : Quaternion.Slerp(from, to, MathF.Min(1, degrees / angle));
    }

    /// <summary>Follows a target like a critically damped spring. The caller keeps the velocity between calls.</summary>
    public static float SmoothDamp(float from, float to, ref float velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity)
    {
        if (delta <= 0) return from;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        var omega = 2 / smoothTime;
        var x = omega * delta;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var maxChange = maxSpeed * smoothTime;
        var change = Math.Clamp(from - to, -maxChange, maxChange);
        var aim = from - change;
        var pull = (velocity + omega * change) * delta;
        velocity = (velocity - omega * pull) * decay;
        var result = aim + (change + pull) * decay;
        if (to - from > 0 == result > to)
        {
            // No overshoot past the target.
            result = to;
            velocity = 0;
        }
        return result;
    }

    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity) => new(
        SmoothDamp(from.X, to.X, ref velocity.X, smoothTime, delta, maxSpeed),
        SmoothDamp(from.Y, to.Y, ref velocity.Y, smoothTime, delta, maxSpeed),
        SmoothDamp(from.Z, to.Z, ref velocity.Z, smoothTime, delta, maxSpeed));

    public static float SmoothDampAngle(float from, float to, ref float velocity, float smoothTime, float delta, float maxSpeed = float.PositiveInfinity) =>
        SmoothDamp(from, from + DeltaAngle(from, to), ref velocity, smoothTime, delta, maxSpeed);

    /// <summary>The unsigned angle between two directions, from 0 to 180; 0 when one of them has no length.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * ToDegrees;
    }

    public static float Angle(Quaternion a, Quaternion b)
    {
        var dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1);
        return dot > 1 - 1e-6f ? 0 : MathF.Acos(dot) * 2 * ToDegrees;
    }

    /// <summary>The angle from a to b about an axis, from −180 to 180.</summary>
    public static float SignedAngle(Vector3 a, Vector3 b, Vector3 axis) =>
        Angle(a, b) * (Vector3.Dot(axis, Vector3.Cross(a, b)) < 0 ? -1 : 1);

    public static Vector3 Project(Vector3 v, Vector3 onto)
    {
        var square = onto.LengthSquared();
        return square < 1e-15f ? Vector3.Zero : onto * (Vector3.Dot(v, onto) / square);
    }

    public static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal) => v - Project(v, normal);

    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        axis = Normalize(axis);
        return axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(axis, degrees * ToRadians);
    }

    /// <summary>The shortest rotation that turns one direction into another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        from = Normalize(from);
        to = Normalize(to);
        var dot = Vector3.Dot(from, to);
        if (dot < -0.99999f)
        {
            var axis = Vector3.Cross(from, Vector3.UnitX);
            return AngleAxis(180, axis.LengthSquared() > 1e-6f ? axis : Vector3.Cross(from, Vector3.UnitY));
        }
        var cross = Vector3.Cross(from, to);
        return Normalize(new Quaternion(cross, 1 + dot));
    }

    public static Quaternion LookRotation(Vector3 forward) => LookRotation(forward, Vector3.UnitY);

    /// <summary>The rotation whose z axis points along <paramref name="forward"/>; turns nothing when that has no length.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        forward = Normalize(forward);
        if (forward == Vector3.Zero) return Quaternion.Identity;
        var right = Normalize(Vector3.Cross(up, forward));
        if (right == Vector3.Zero) return FromTo(Vector3.UnitZ, forward);
        up = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, forward.X, forward.Y, forward.Z, 0, 0, 0, 0, 1));
    }

    public static Matrix4x4 Matrix(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        matrix.M11 *= scale.X; matrix.M12 *= scale.X; matrix.M13 *= scale.X;
        matrix.M21 *= scale.Y; matrix.M22 *= scale.Y; matrix.M23 *= scale.Y;
        matrix.M31 *= scale.Z; matrix.M32 *= scale.Z; matrix.M33 *= scale.Z;
        matrix.M41 = position.X; matrix.M42 = position.Y; matrix.M43 = position.Z;
        return matrix;
    }

    /// <summary>Divides by each part of a scale; a part that is zero gives zero.</summary>
    internal static Vector3 SafeDivide(Vector3 v, Vector3 by) => new(
        by.X == 0 ? 0 : v.X / by.X, by.Y == 0 ? 0 : v.Y / by.Y, by.Z == 0 ? 0 : v.Z / by.Z);
}
