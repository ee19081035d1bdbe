namespace Tavrin.Engine.Desktop;

/// <summary>Textures and pictures to draw into, as the graphics card knows them.</summary>
sealed class Textures
{
    readonly GpuStore<Texture, GpuTexture> textures = new(static texture => texture.Free());
    readonly GpuStore<RenderTexture, GpuTarget> targets = new(static target => target.Free());

    /// <summary>OpenGL's name of a texture, up to date. Textures of the world get smaller versions for the distance.</summary>
    public uint Get(Texture texture, bool isWorld)
    {
        if (texture is RenderTexture picture) return Target(picture).Color;
        var found = textures.Find(texture);
        if (found == null) textures.Add(texture, found = new GpuTexture(isWorld));
        found.Update(texture);
        return found.Id;
    }

    public GpuTarget Target(RenderTexture texture)
    {
        var found = targets.Find(texture);
        var samples = texture.IsTemporary || texture.HoldsNumbers ? 0 : Quality.Samples;
        if (found != null && found.Samples == samples) return found;
        if (found != null) targets.Remove(texture);
        targets.Add(texture, found = new GpuTarget(texture.Width, texture.Height, samples));
        return found;
    }

    public void Free(Texture texture)
    {
        if (texture is RenderTexture picture) targets.Remove(picture);
        else textures.Remove(texture);
    }

    public void EndFrame()
    {
        textures.Sweep();
        targets.Sweep();
    }
}
