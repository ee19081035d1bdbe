/*
 * Checks what the content builder paints for drawings and icons by comparing single pixels of the
 * finished picture. Build fills a content folder with a font, a model and the description under
 * test, builds it and loads the result, from which At reads the colours. The description has to be
 * named "a" with its own ending, because Build loads Assets/a.png.
 */
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Tests;

public class PictureTests
{
    static Texture Build(string file, string text)
    {
        var folder = new ContentFolder();
        folder.Write("Fonts/noto-sc-bold.otf", File.ReadAllBytes(Path.Combine(Folders.Content, "Fonts/noto-sc-bold.otf")));
        // An arrow along +z, with a brick tip, in front of a pale plate as seen from the right.
        folder.Write("Assets/arrow.model", """
            parts:
              - { box: [0.1, 1, 1], at: [0, 0, 1.5], color: brick }
              - { box: [0.1, 0.4, 3], at: [0, 0, -0.5], color: wood }
              - { box: [0.1, 1, 1], at: [-1, 0, 0], color: snow }
            """);
        folder.Write($"Assets/{file}", text);
        Assert.Equal("", folder.Build().Errors);
        return Assets.Load<Texture>("Assets/a.png")!;
    }

    /// <summary>
    /// Pixels holds four bytes for each pixel, row after row: (20, 1) in a picture 40 wide starts
    /// at byte (40 + 20) * 4 = 240.
    /// </summary>
    static Color At(Texture picture, int x, int y) => Color.FromRgba(BitConverter.ToUInt32(picture.Pixels, (y * picture.Width + x) * 4));

    [Fact]
    public void A_drawing_paints_its_shapes_from_the_back_with_smooth_edges()
    {
        var picture = Build("a.drawing", """
            size: [40, 40]
            units: [20, 20]
            shapes:
              - { box: [0, 0, 10.25, 10], color: amber }
              - { disc: [5, 5, 3], color: blue }
              - { disc: [5, 5, 1], erase: true }
              - { line: [[2, 0], [6, 0]], width: 2, at: [10, 12], mirror: true, color: red }
              - { text: I, at: [15, 5], size: 12 }
            """);
        Assert.Equal(Palette.Of("amber"), At(picture, 1, 1));
        // Twenty units span 40 pixels, so the box ends at 10.25 * 2 = 20.5 and covers half of
        // pixel 20.
        Assert.Equal(0.5f, At(picture, 20, 1).A, 0.01f);
        Assert.Equal(Palette.Of("blue"), At(picture, 10, 14));
        Assert.Equal(0, At(picture, 10, 10).A);
        // The line covers pixels 24 to 32 and its mirror image about x = 10 units covers 8 to 16,
        // which leaves the gap at 20 clear.
        Assert.Equal([Palette.Of("red"), Palette.Of("red")], [At(picture, 12, 24), At(picture, 28, 24)]);
        Assert.Equal(0, At(picture, 20, 24).A);
        Assert.Equal(Color.White, At(picture, 30, 10));
    }

    [Fact]
    public void An_icon_from_the_side_fills_its_picture_muzzle_right_with_the_nearest_on_top()
    {
        var picture = Build("a.icon", "{ model: Assets/arrow.model, view: side, size: [92, 40], recolor: { wood: water } }");
        // The plate is taller than the shaft, so it shows at y = 27 though the shaft hides it at y
        // = 20.
        var (tip, shaft, plate) = (At(picture, 84, 20), At(picture, 46, 20), At(picture, 46, 27));
        Assert.True(tip.R > 2 * tip.B && shaft.B > 2 * shaft.R && plate.G > 0.8f, $"{tip} {shaft} {plate}");
        Assert.Equal(Palette.Of("ink"), At(picture, 87, 20));
        Assert.Equal(0, At(picture, 90, 20).A);
    }
}
