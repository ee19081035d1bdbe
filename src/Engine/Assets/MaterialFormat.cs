/*
 * Stores a material as its shader name and three counted lists: vectors, textures and keywords.
 * Textures are kept as references, which is why the format is not plain data and a background load
 * leaves Read for later.
 */
namespace Tavrin.Engine;

public sealed class MaterialFormat : AssetFormat<Material>
{
    public override string Extension => ".mat";
    public override bool IsPlainData => false;

    public override Material Read(AssetReader reader)
    {
        var material = new Material(reader.Text() ?? "");
        for (var count = reader.Count(); count > 0; count--) material.SetVector(reader.Text()!, reader.Vector4());
        for (var count = reader.Count(); count > 0; count--) material.SetTexture(reader.Text()!, reader.Reference<Texture>());
        // Only names are stored, and being listed means being on.
        for (var count = reader.Count(); count > 0; count--) material.SetKeyword(reader.Text()!, true);
        return material;
    }

    public override void Write(AssetWriter writer, Material material)
    {
        writer.Text(material.Shader);
        writer.Int(material.Values.Count);
        // Sorted by ordinal name here and below, so that equal materials give equal bytes,
        // whatever order their values were set in.
        foreach (var (name, value) in material.Values.OrderBy(static v => v.Key, StringComparer.Ordinal))
        {
            writer.Text(name);
            writer.Vector(value);
        }
        writer.Int(material.Textures.Count);
        foreach (var (name, texture) in material.Textures.OrderBy(static t => t.Key, StringComparer.Ordinal))
        {
            writer.Text(name);
            writer.Reference(texture);
        }
        writer.Int(material.Keywords.Count);
        foreach (var keyword in material.Keywords.Order(StringComparer.Ordinal)) writer.Text(keyword);
    }
}
