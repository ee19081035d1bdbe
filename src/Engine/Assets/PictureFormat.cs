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
        var texture = ReadTexture(reader.Rest());
        (texture.IsSmooth, texture.Repeats, texture.Path) = (isSmooth, repeats, reader.Path);
        return new Sprite(texture) { Border = border };
    }

    static Texture ReadTexture(ReadOnlySpan<byte> file)
    {
        var (width, height) = Png.SizeOf(file);
        if (Graphics.Device != null || Math.Max(width, height) <= UiAtlas.LargestPicture) return new Texture(width, height, Png.Decode(file).Pixels);
        // Without a window hardly anybody looks at a large one, and unpacking it takes long.
        var packed = file.ToArray();
        return new Texture(width, height, () => Png.Decode(packed).Pixels);
    }

    public override void Write(AssetWriter writer, Sprite sprite)
    {
        writer.Bool(sprite.Texture.IsSmooth);
        writer.Bool(sprite.Texture.Repeats);
        writer.Vector(sprite.Border);
        writer.Rest(Png.Encode(sprite.Texture.Width, sprite.Texture.Height, sprite.Texture.Pixels));
    }
}
