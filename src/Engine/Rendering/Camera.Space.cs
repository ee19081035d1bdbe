using System.Numerics;

namespace Tavrin.Engine;

/// <summary>The ways between the world and the picture.</summary>
public partial class Camera
{
    /// <summary>The field of view for which the distances of far levels are given, in degrees.</summary>
    const float UnzoomedField = 55;

    /// <summary>How much nearer things look than to the naked eye.</summary>
    public float Zoom => MathF.Tan(UnzoomedField / 2 * Maths.ToRadians) / MathF.Tan(FieldOfView / 2 * Maths.ToRadians);

    /// <summary>Width through height of the picture. Set above 0, the view has that shape whatever the picture's is.</summary>
    public float Aspect { get => field > 0 ? field : PixelSize.X / PixelSize.Y; set; }

    public Vector2 PixelSize => Target == null ? Screen.Size : new Vector2(Target.Width, Target.Height);

    /// <summary>From the world to the camera's own space, without its size.</summary>
    public Matrix4x4 WorldToCamera =>
        Matrix4x4.CreateTranslation(-Transform.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));

    /// <summary>From the camera's space to OpenGL's clip space, whose depth goes from −1 to 1.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var depth = Far - Near;
            if (IsOrthographic)
            {
                return new Matrix4x4(1 / (OrthographicSize * Aspect), 0, 0, 0, 0, 1 / OrthographicSize, 0, 0,
                    0, 0, 2 / depth, 0, 0, 0, -(Far + Near) / depth, 1);
            }
            var f = 1 / MathF.Tan(FieldOfView / 2 * Maths.ToRadians);
            return new Matrix4x4(f / Aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (Far + Near) / depth, 1, 0, 0, -2 * Far * Near / depth, 0);
        }
    }

    /// <summary>What the camera sees.</summary>
    public Frustum Frustum => new(WorldToCamera * Projection);

    /// <summary>
    /// World point to pixels from the bottom left, with the distance in front of the camera as z. Level with the
    /// camera there is no place in the picture, and its middle stands for it.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var local = Vector3.Transform(world - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        var part = Maths.SafeDivide(local, new Vector3(HalfSizeAt(local.Z), 1));
        var size = PixelSize;
        return new Vector3((part.X + 1) / 2 * size.X, (part.Y + 1) / 2 * size.Y, local.Z);
    }

    /// <summary>The world point behind a pixel, <paramref name="screen"/>.Z in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        var size = PixelSize;
        return ViewportToWorld(new Vector3(screen.X / size.X, screen.Y / size.Y, screen.Z));
    }

    /// <summary>The same for a place in the picture given from (0, 0) at the bottom left to (1, 1).</summary>
    public Vector3 ViewportToWorld(Vector3 place)
    {
        var half = HalfSizeAt(place.Z);
        var local = new Vector3((place.X * 2 - 1) * half.X, (place.Y * 2 - 1) * half.Y, place.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    /// <summary>The ray through a pixel.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 screen)
    {
        var near = ScreenToWorld(new Vector3(screen, Near));
        return (near, Maths.Normalize(ScreenToWorld(new Vector3(screen, Near + 1)) - near));
    }

    /// <summary>How much of the picture's height something fills that is <paramref name="size"/> metres high.</summary>
    public float HeightShare(Vector3 position, float size)
    {
        var distance = MathF.Max(Near, Vector3.Distance(position, Transform.Position));
        return size / (2 * HalfSizeAt(distance).Y);
    }

    Vector2 HalfSizeAt(float depth)
    {
        var height = IsOrthographic ? OrthographicSize : depth * MathF.Tan(FieldOfView / 2 * Maths.ToRadians);
        return new Vector2(height * Aspect, height);
    }
}
