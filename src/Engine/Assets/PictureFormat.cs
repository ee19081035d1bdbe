namespace Tavrin.Engine;

/// <summary>Pictures. One can be asked for as a sprite, which knows its borders, or as the texture of it.</summary>
public sealed class PictureFormat : AssetFormat<Sprite>
{
    public override string Extension => ".png";

    public override bool Gives(Type type) => type == typeof(Texture) || base.Gives(type);

    public override object? As(Type type, object asset) => type == typeof(Texture) ? ((Sprite)asset).Texture : base.As(type, asset);

    public override Sprite Read(AssetReader reader)
    {
        var isSmooth = reader.Bool();
        var repeats = reader.Bool();
        var border = reader.Vector4();
        var (width, height, pixels) = Png.Decode(reader.Rest());
        var texture = new Texture(width, height, pixels) { IsSmooth = isSmooth, Repeats = repeats, Path = reader.Path };
        return new Sprite(texture) { Border = border };
    }

    public override void Write(AssetWriter writer, Sprite sprite)
    {
        writer.Bool(sprite.Texture.IsSmooth);
        writer.Bool(sprite.Texture.Repeats);
        writer.Vector(sprite.Border);
        writer.Rest(Png.Encode(sprite.Texture.Width, sprite.Texture.Height, sprite.Texture.Pixels));
    }
}
