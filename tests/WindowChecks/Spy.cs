/*
 * Copies the source to the target unchanged and reads the target back, so that checks can measure
 * the brightness of single pixels or find the darkest one. The measurements use the picture of the
 * latest OnImage call, or the white texture before the first.
 */
using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.WindowChecks;

/// <summary>Leaves the camera's picture as it is and remembers it.</summary>
public sealed class Spy : ImageEffect
{
    Texture picture = Texture.White;

    public Rect Area = new(0, 0, 1, 1);

    public override Rect AreaOf(Camera camera) => Area;

    protected override void OnImage(RenderTexture source, RenderTexture target)
    {
        Graphics.Blit(source, target);
        picture = target.ReadPixels();
    }

    public float Brightness(Vector3 screen)
    {
        // Four values a pixel, row after row: at width 64, (2, 1) starts at (64 + 2) * 4 = 264.
        var at = ((int)screen.Y * picture.Width + (int)screen.X) * 4;
        return (picture.Pixels[at] + picture.Pixels[at + 1] + picture.Pixels[at + 2]) / 765f;
    }

    public float LeastBrightness()
    {
        var least = 1f;
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++) least = Math.Min(least, Brightness(new(x, y, 0)));
        return least;
    }
}
