namespace Tavrin.Engine;

/// <summary>Templates: a tree of objects that is kept outside every scene and copied into it.</summary>
public sealed class TemplateFormat : AssetFormat
{
    public override string Extension => ".prefab";
    public override Type Type => typeof(SceneObject);
    public override bool IsPlainData => false;

    public byte[] ToBytes(TemplateNode root) => ToBytes(writer => TemplateTree.Write(writer, [root]));

    // Known before its values are read: two templates may name each other.
    internal override object ReadAny(AssetReader reader) => TemplateTree.Read(reader, root => Assets.Announce(reader.Path, root))[0];
}
