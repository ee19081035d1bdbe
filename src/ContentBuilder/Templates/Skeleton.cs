using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Templates;

/// <summary>A template's objects as bones that a builder can look up and pose. Places are in the space of the root.</summary>
sealed class Skeleton
{
    readonly Dictionary<TemplateNode, TemplateNode> parents = [];
    readonly Dictionary<string, TemplateNode> byName = [];
    readonly string path;

    Skeleton(TemplateNode root, string path)
    {
        Root = root;
        this.path = path;
        byName["."] = root;
        Note(root);
    }

    public TemplateNode Root { get; }

    public static Skeleton Read(BuildInput input, TextNode path) =>
        new(new TemplateText(input).ReadTemplate(input.ReadText(input.Asset(path, typeof(SceneObject)))), path.Text);

    /// <summary>The first object of a name, or of a path's last name.</summary>
    public TemplateNode Need(string name, TextNode place) =>
        byName.GetValueOrDefault(name[(name.LastIndexOf('/') + 1)..]) ?? throw place.Error($"'{path}' has no bone '{name}'.");

    public TemplateNode? ParentOf(TemplateNode node) => parents.GetValueOrDefault(node);

    public Matrix4x4 PlaceOf(TemplateNode node) =>
        ParentOf(node) is { } parent ? Maths.Matrix(node.Position, node.Rotation, node.Scale) * PlaceOf(parent) : Matrix4x4.Identity;

    public Quaternion RotationOf(TemplateNode node) => ParentOf(node) is { } parent ? RotationOf(parent) * node.Rotation : Quaternion.Identity;

    void Note(TemplateNode node)
    {
        byName.TryAdd(node.Name, node);
        foreach (var child in node.Children)
        {
            parents[child] = node;
            Note(child);
        }
    }
}
