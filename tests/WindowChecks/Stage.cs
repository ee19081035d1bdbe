/*
 * Renders a small scene into a texture and compares its colours with expected ones. Add places
 * boxes, Draw renders and reads the pixels back, and At and Expect look only at that stored
 * picture. Call Draw again after a change to the scene, or they judge the old picture.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.WindowChecks;

/// <summary>A camera at the origin that looks along z into a small picture, and simple things before it.</summary>
sealed class Stage
{
    public const int Size = 64;

    public static readonly Mesh Box = new MeshBuilder().Box(Vector3.One).ToMesh();

    Texture picture = Texture.White;

    public Stage(Color? background = null)
    {
        // With 90 degrees and a square target, the view at distance d is 2d wide and high: 10
        // units at distance 5.
        Camera = new SceneObject("camera").Add<Camera>();
        (Camera.FieldOfView, Camera.Clear, Camera.Background) = (90, EClear.Color, background ?? Color.Black);
        Camera.Target = new RenderTexture(Size, Size);
        Camera.Enabled = false;
    }

    public Camera Camera { get; }

    public MeshRenderer Add(Color color, Vector3 at, float size = 1, string shader = Shaders.Unlit)
    {
        var renderer = new SceneObject("box").Add<MeshRenderer>();
        renderer.Mesh = Box;
        // A material of its own for each box, so colouring one leaves the others alone.
        renderer.SharedMaterial = new Material(shader) { Color = color };
        renderer.Transform.SetLocal(at, Quaternion.Identity, new(size));
        return renderer;
    }

    public Stage Draw()
    {
        Camera.Render();
        picture = Camera.Target!.ReadPixels();
        return this;
    }

    /// <summary>The colour at a place from (0, 0) at the bottom left to (1, 1).</summary>
    public Color At(float x, float y)
    {
        // Rounds to the nearest pixel: 0.5 gives (int)(31.5 + 0.5) = 32, and 1 gives 63, the last
        // one. Values outside 0 to 1 would hit a wrong pixel or leave the array.
        var at = ((int)(y * (Size - 1) + 0.5f) * Size + (int)(x * (Size - 1) + 0.5f)) * 4;
        return new Color(picture.Pixels[at] / 255f, picture.Pixels[at + 1] / 255f, picture.Pixels[at + 2] / 255f, picture.Pixels[at + 3] / 255f);
    }

    public void Expect(float x, float y, Color expected)
    {
        var found = At(x, y);
        // Alpha is not compared. One channel may be off by 5 of 255 (0.0196), but not by 6
        // (0.0235).
        if (Vector3.Distance(Rgb(found), Rgb(expected)) > 0.02f) throw new CheckFailed($"at ({x}, {y}) there is {found}, not {expected}");
    }

    public static void Expect(bool condition, string problem)
    {
        if (!condition) throw new CheckFailed(problem);
    }

    public static float Brightness(Color color) => (color.R + color.G + color.B) / 3;

    static Vector3 Rgb(Color color) => new(color.R, color.G, color.B);
}
