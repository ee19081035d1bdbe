using System.Numerics;

namespace Tavrin.Engine;

/// <summary>What a camera does with the picture before it draws.</summary>
public enum EClear { Sky = 1, Color = 2, Depth = 3, Nothing = 4 }

/// <summary>Looks along its transform's z axis and draws the layers of its mask.</summary>
public sealed class Camera : Component
{
    /// <summary>Height of the view in degrees.</summary>
    public float FieldOfView = 60;
    public float Near = 0.1f;
    public float Far = 1000;
    public bool IsOrthographic;
    /// <summary>Half the height of an orthographic view, in world units.</summary>
    public float OrthographicSize = 5;
    public int CullingMask = -1;
    /// <summary>Cameras draw in ascending order.</summary>
    public float Order;
    public EClear Clear = EClear.Sky;
    public Color Background = Color.Black;
    /// <summary>Where it draws to; null for the window.</summary>
    public RenderTexture? Target;

    /// <summary>Width through height of the picture.</summary>
    public float Aspect => PixelSize.X / PixelSize.Y;

    Vector2 PixelSize => Target == null ? Screen.Size : new Vector2(Target.Width, Target.Height);

    /// <summary>World point to pixels from the bottom left, with the distance in front of the camera as z.</summary>
    public Vector3 WorldToScreen(Vector3 world)
    {
        var local = Vector3.Transform(world - Transform.Position, Quaternion.Inverse(Transform.Rotation));
        var half = HalfSizeAt(local.Z);
        var size = PixelSize;
        return new Vector3((local.X / half.X + 1) / 2 * size.X, (local.Y / half.Y + 1) / 2 * size.Y, local.Z);
    }

    /// <summary>The world point behind a pixel, <paramref name="screen"/>.Z in front of the camera.</summary>
    public Vector3 ScreenToWorld(Vector3 screen)
    {
        var half = HalfSizeAt(screen.Z);
        var size = PixelSize;
        var local = new Vector3((screen.X / size.X * 2 - 1) * half.X, (screen.Y / size.Y * 2 - 1) * half.Y, screen.Z);
        return Transform.Position + Vector3.Transform(local, Transform.Rotation);
    }

    /// <summary>The ray through a pixel.</summary>
    public (Vector3 Origin, Vector3 Direction) ScreenToRay(Vector2 screen)
    {
        var near = ScreenToWorld(new Vector3(screen, Near));
        return (near, Maths.Normalize(ScreenToWorld(new Vector3(screen, Near + 1)) - near));
    }

    Vector2 HalfSizeAt(float depth)
    {
        var height = IsOrthographic ? OrthographicSize : depth * MathF.Tan(FieldOfView / 2 * Maths.ToRadians);
        return new Vector2(height * Aspect, height);
    }
}
