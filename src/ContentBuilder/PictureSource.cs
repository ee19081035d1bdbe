using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Pictures. A text of the same name beside one, "Panel.picture", can say how it is drawn.</summary>
static class PictureSource
{
    public const string SettingsExtension = ".picture";

    public static byte[] Build(BuildInput input)
    {
        var (width, height, pixels) = Png.Decode(input.ReadBytes());
        var texture = new Texture(width, height, pixels);
        var settings = Path.ChangeExtension(input.Path, SettingsExtension);
        return new PictureFormat().ToBytes(File.Exists(input.Use(settings)) ? Read(input.ReadText(settings), texture) : new Sprite(texture));
    }

    /// <summary>"border" are the left, bottom, right and top edges that keep their size.</summary>
    static Sprite Read(TextNode settings, Texture texture)
    {
        settings.AllowOnly("border", "smooth", "repeats");
        texture.IsSmooth = settings["smooth"]?.Bool() ?? true;
        texture.Repeats = settings["repeats"]?.Bool() ?? false;
        return new Sprite(texture) { Border = settings["border"]?.Vector4() ?? default };
    }
}
