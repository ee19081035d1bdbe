/*
 * Keeps one OpenGL texture in step with an engine texture. Update binds it on the active unit,
 * uploads when the version has changed, and applies the quality limit by moving the base level. A
 * UiAtlas whose size is unchanged sends only its changed rows.
 */
namespace Tavrin.Engine.Desktop;

/// <summary>A texture on the graphics card. Only what the world shows has smaller versions; widgets keep their pixels.</summary>
sealed unsafe class GpuTexture(bool hasMipmaps)
{
    const int BaseLevel = 0x813C;

    /// <summary>
    /// Version −1 makes a texture at version 0 upload the first time. Limit 0 equals OpenGL's own
    /// base level, so it needs no call.
    /// </summary>
    int version = -1, limit, width, height;

    public uint Id { get; } = Gl.NewTexture();

    public void Update(Texture texture)
    {
        Gl.BindTexture(Gl.Texture2D, Id);
        if (version != texture.Version)
        {
            version = texture.Version;
            Upload(texture);
        }
        if (!hasMipmaps || limit == Quality.TextureLimit) return;
        limit = Quality.TextureLimit;
        // The last level of a 1024×256 texture is log2(1024) = 10, so a higher limit is cut to 10.
        var smallest = (int)Math.Log2(Math.Max(1, Math.Max(texture.Width, texture.Height)));
        Gl.TexParameter(Gl.Texture2D, BaseLevel, Math.Min(limit, smallest));
    }

    public void Free()
    {
        var id = Id;
        Gl.DeleteTextures(1, &id);
    }

    void Upload(Texture texture)
    {
        // Must come before the new size is stored, because UploadChange compares with the size of
        // the last full upload. At first that is 0×0, which leads to a full one.
        if (texture is UiAtlas atlas && UploadChange(atlas)) return;
        (width, height) = (texture.Width, texture.Height);
        fixed (byte* pixels = texture.Pixels)
            Gl.TexImage2D(Gl.Texture2D, 0, Gl.Rgba8, texture.Width, texture.Height, 0, Gl.Rgba, Gl.UnsignedByte, pixels);
        var near = texture.IsSmooth ? Gl.Linear : Gl.Nearest;
        var edge = texture.Repeats ? Gl.Repeat : Gl.ClampToEdge;
        Gl.TexParameter(Gl.Texture2D, Gl.MagFilter, near);
        Gl.TexParameter(Gl.Texture2D, Gl.MinFilter, hasMipmaps && texture.IsSmooth ? Gl.LinearMipmapLinear : near);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapS, edge);
        Gl.TexParameter(Gl.Texture2D, Gl.WrapT, edge);
        if (hasMipmaps) Gl.GenerateMipmap(Gl.Texture2D);
        texture.ForgetPixels();
    }

    /// <summary>Sends the rows that new glyphs touched. False when all of it is needed.</summary>
    bool UploadChange(UiAtlas atlas)
    {
        // Whole rows are sent: with Y 10 and width 512 the data starts at byte 10 * 512 * 4 =
        // 20480.
        var area = atlas.TakeChangedArea();
        if (width != atlas.Width || height != atlas.Height) return false;
        fixed (byte* pixels = atlas.Pixels)
            Gl.TexSubImage2D(Gl.Texture2D, 0, 0, (int)area.Y, width, (int)area.Height, Gl.Rgba, Gl.UnsignedByte, pixels + (int)area.Y * width * 4);
        return true;
    }
}
