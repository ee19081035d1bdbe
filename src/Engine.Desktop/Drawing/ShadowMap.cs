using System.Numerics;

namespace Tavrin.Engine.Desktop;

/// <summary>The depth of the scene as the sun sees it, around what a camera has before it.</summary>
sealed unsafe class ShadowMap
{
    /// <summary>How far toward the sun things are looked for that throw shadows into the view.</summary>
    const float Reach = 80;

    readonly uint framebuffer = Gl.NewFramebuffer();
    uint texture;
    int size;

    public uint Texture => texture;
    public float TexelSize => 1f / size;

    /// <summary>From the world to the map.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Places the map in front of a camera, in whole texels, so that edges stand still when it moves.</summary>
    public void Fit(Camera camera, Transform sun, float distance)
    {
        Resize(Quality.ShadowResolution);
        var radius = distance / 2;
        // Turned to the sun only, so that a turning camera moves the map but never its grid.
        var toLight = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(sun.Rotation));
        var center = Vector3.Transform(camera.Transform.Position + camera.Transform.Forward * radius * 0.9f, toLight);
        var texel = 2 * radius / size;
        center.X = MathF.Floor(center.X / texel) * texel;
        center.Y = MathF.Floor(center.Y / texel) * texel;
        var (near, far) = (center.Z - radius - Reach, center.Z + radius);
        toLight *= Matrix4x4.CreateTranslation(-center.X, -center.Y, 0);
        Matrix = toLight * new Matrix4x4(1 / radius, 0, 0, 0, 0, 1 / radius, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1);
    }

    public void Begin()
    {
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.Viewport(0, 0, size, size);
        Gl.DepthMask(1);
        Gl.Clear(Gl.DepthBit);
    }

    void Resize(int wanted)
    {
        if (size == wanted) return;
        size = wanted;
        if (texture == 0) texture = Gl.NewTexture();
        Gl.BindTexture(Gl.Texture2D, texture);
        Gl.TexImage2D(Gl.Texture2D, 0, Gl.DepthComponent24, size, size, 0, Gl.DepthComponent, Gl.Float, null);
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, Gl.Linear);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, Gl.ClampToEdge);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, Gl.ClampToEdge);
        Gl.TexParameter(Gl.Texture2D, Gl.CompareMode, Gl.CompareToTexture);
        Gl.TexParameter(Gl.Texture2D, Gl.CompareFunction, Gl.LessEqual);
        Gl.BindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.FramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, texture, 0);
        Gl.DrawBuffer(0);
    }
}
