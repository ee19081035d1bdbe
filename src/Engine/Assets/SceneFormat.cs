namespace Tavrin.Engine;

/// <summary>Scenes: several trees of objects. Each load makes objects of its own.</summary>
public sealed class SceneFormat : AssetFormat
{
    public override string Extension => ".scene";
    public override Type Type => typeof(List<SceneObject>);
    public override bool IsPlainData => false;

    public byte[] ToBytes(IReadOnlyList<TemplateNode> roots) => ToBytes(writer => TemplateTree.Write(writer, roots));

    internal override object ReadAny(AssetReader reader) => TemplateTree.Read(reader);
}
