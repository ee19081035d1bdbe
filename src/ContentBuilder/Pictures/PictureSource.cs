using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>Pictures. A text of the same name beside one, "Panel.picture", can say how it is drawn.</summary>
static class PictureSource
{
    public const string SettingsExtension = ".picture";

    const int UsualSide = 128, LongestSide = 4096;

    static readonly string[] settingWords = ["border", "smooth", "repeats"];

    /// <summary>What every text may say that the builder paints a picture from.</summary>
    public static readonly string[] PaintedWords = [.. settingWords, "size", "background", "rim", "rimColor"];

    public static byte[] Build(BuildInput input)
    {
        var (width, height, pixels) = Png.Decode(input.ReadBytes());
        var texture = new Texture(width, height, pixels);
        var file = Path.ChangeExtension(input.Path, SettingsExtension);
        if (!File.Exists(input.Use(file))) return new PictureFormat().ToBytes(new Sprite(texture));
        var settings = input.ReadText(file);
        settings.AllowOnly(settingWords);
        return ToBytes(settings, texture);
    }

    /// <summary>An empty picture of the size that a text asks for.</summary>
    public static Raster NewRaster(TextNode text)
    {
        var size = text["size"]?.Vector2() ?? new Vector2(UsualSide);
        var fits = size.X is >= 1 and <= LongestSide && size.Y is >= 1 and <= LongestSide;
        return fits ? new Raster((int)size.X, (int)size.Y) : throw text.Need("size").Error($"A picture's sides are 1 to {LongestSide} pixels.");
    }

    /// <summary>The built form of a painted picture, with the rim and background that its text asks for.</summary>
    public static byte[] Finish(Raster raster, TextNode text, float usualRim)
    {
        var rim = text["rim"]?.Float() ?? usualRim;
        if (rim > 0) raster.AddRim(text["rimColor"]?.Color() ?? Palette.Of("ink"), rim);
        if (text["background"] is not { } background) return ToBytes(text, raster.ToTexture());
        var whole = new Raster(raster.Width, raster.Height);
        whole.Clear(background.Color());
        whole.Paste(raster, 0, 0);
        return ToBytes(text, whole.ToTexture());
    }

    /// <summary>"border" are the left, bottom, right and top edges that keep their size.</summary>
    static byte[] ToBytes(TextNode settings, Texture texture)
    {
        texture.IsSmooth = settings["smooth"]?.Bool() ?? true;
        texture.Repeats = settings["repeats"]?.Bool() ?? false;
        return new PictureFormat().ToBytes(new Sprite(texture) { Border = settings["border"]?.Vector4() ?? default });
    }
}
