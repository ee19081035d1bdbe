namespace Tavrin.Engine;

/// <summary>A path under which the content knows one of the <see cref="Shaders"/>.</summary>
public sealed class ShaderFormat : AssetFormat<Shader>
{
    public override string Extension => ".shader";

    public override Shader Read(AssetReader reader)
    {
        var name = reader.Text() ?? "";
        var shader = Shaders.Find(name) ?? throw new InvalidDataException($"There is no shader '{name}'.");
        return new Shader(shader.Name, shader.Blend, shader.IsLit);
    }

    public override void Write(AssetWriter writer, Shader shader) => writer.Text(shader.Name);
}
