namespace Tavrin.Engine;

/// <summary>One kind of asset: how its built form is written and read back.</summary>
public abstract class AssetFormat
{
    /// <summary>With the dot: ".mat".</summary>
    public abstract string Extension { get; }

    /// <summary>What reading gives.</summary>
    public abstract Type Type { get; }

    /// <summary>Reading touches no scene and no other asset, so any thread may do it.</summary>
    public virtual bool IsPlainData => true;

    /// <summary>The built form is the file itself, without a table of texts and references.</summary>
    public virtual bool IsRaw => false;

    /// <summary>Whether an asset of this kind can be asked for as a type.</summary>
    public virtual bool Gives(Type type) => type.IsAssignableFrom(Type);

    /// <summary>A loaded asset as the type that somebody asked for; null when it is another kind.</summary>
    public virtual object? As(Type type, object asset) => type.IsInstanceOfType(asset) ? asset : null;

    internal abstract object ReadAny(AssetReader reader);

    /// <summary>What a writing gives, complete.</summary>
    protected byte[] ToBytes(Action<AssetWriter> write)
    {
        var writer = new AssetWriter();
        write(writer);
        return IsRaw ? writer.Body() : writer.ToBytes();
    }
}

/// <inheritdoc/>
public abstract class AssetFormat<T> : AssetFormat where T : class
{
    public override Type Type => typeof(T);

    public abstract T Read(AssetReader reader);

    public abstract void Write(AssetWriter writer, T asset);

    /// <summary>The built form of an asset.</summary>
    public byte[] ToBytes(T asset) => ToBytes(writer => Write(writer, asset));

    internal override object ReadAny(AssetReader reader) => Read(reader);
}
