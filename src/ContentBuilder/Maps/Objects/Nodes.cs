using System.Numerics;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Making and reading the objects of a built scene.</summary>
static class Nodes
{
    public static TemplateNode With<T>(this TemplateNode node, params ReadOnlySpan<(string Name, object Value)> values) where T : Component
    {
        var component = new TemplateComponent(ComponentType.Find(typeof(T).Name)!);
        foreach (var (name, value) in values) component.Values[name] = value;
        node.Components.Add(component);
        return node;
    }

    public static Matrix4x4 Matrix(this TemplateNode node) => Maths.Matrix(node.Position, node.Rotation, node.Scale);

    /// <summary>A value that the text sets, or else the component's own.</summary>
    public static T Value<T>(this TemplateComponent component, string name, T usual) => component.Values.GetValueOrDefault(name) is T value ? value : usual;

    /// <summary>Every component of a class on shown objects, with its object and that object's place in the world.</summary>
    public static IEnumerable<(TemplateComponent Component, TemplateNode Node, Matrix4x4 Place)> All<T>(IEnumerable<TemplateNode> nodes, Matrix4x4? parent = null)
    {
        foreach (var node in nodes.Where(static node => node.Active))
        {
            var place = node.Matrix() * (parent ?? Matrix4x4.Identity);
            foreach (var component in node.Components.Where(static component => component.Type.Type.IsAssignableTo(typeof(T)))) yield return (component, node, place);
            foreach (var found in All<T>(node.Children, place)) yield return found;
        }
    }

    /// <summary>Copies of the trees with only some of their components, and without the branches that have none of those.</summary>
    public static List<TemplateNode> Only(IEnumerable<TemplateNode> nodes, Predicate<Type> isKept)
    {
        var copies = new List<TemplateNode>();
        foreach (var node in nodes)
        {
            var copy = new TemplateNode
            {
                Name = node.Name,
                Tag = node.Tag,
                Layer = node.Layer,
                Active = node.Active,
                Position = node.Position,
                Rotation = node.Rotation,
                Scale = node.Scale,
            };
            copy.Components.AddRange(node.Components.Where(component => isKept(component.Type.Type)));
            copy.Children.AddRange(Only(node.Children, isKept));
            if (copy.Components.Count + copy.Children.Count > 0) copies.Add(copy);
        }
        return copies;
    }
}
