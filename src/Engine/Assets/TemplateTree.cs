/*
 * Stores a tree of objects and builds it again in two passes, which both sides must make in the
 * same order. WriteNode goes depth first, parents before children, and puts down each object with
 * the names of its component types; ReadNode makes objects and components along the same path.
 * Then comes one block of values for each component. An object's place in that walk is the number
 * by which values point at it, and it is not stored with the object.
 */
namespace Tavrin.Engine;

/// <summary>
/// The common part of templates and scenes: first all objects with their components, then the values, so that a
/// value can point at any object.
/// </summary>
static class TemplateTree
{
    public static void Write(AssetWriter writer, IReadOnlyList<TemplateNode> roots)
    {
        var nodes = new Dictionary<TemplateNode, int>();
        writer.Int(roots.Count);
        foreach (var root in roots) WriteNode(writer, root, nodes);
        // Blocks carry no label, so Read pairs them with components by order alone. This counts on
        // the dictionary giving its keys as WriteNode added them.
        foreach (var node in nodes.Keys)
            foreach (var component in node.Components) writer.Block(() => WriteValues(writer, component, nodes));
    }

    /// <param name="made">Gets each root as soon as its objects stand, before their values are read.</param>
    public static List<SceneObject> Read(AssetReader reader, Action<SceneObject>? made = null)
    {
        var roots = new List<SceneObject>();
        var nodes = new List<SceneObject>();
        var components = new List<Component?>();
        for (var count = reader.Count(); count > 0; count--)
        {
            var root = ReadNode(reader, null, nodes, components);
            roots.Add(root);
            made?.Invoke(root);
        }
        // An unknown component stands here as null so that its block is still passed over; without
        // that entry, later components would get the values of others.
        foreach (var component in components)
        {
            var end = reader.BlockEnd();
            if (component != null) ReadValues(reader, component, nodes);
            // Needed after ReadValues as well, which may give up in the middle of a block.
            reader.Skip(end);
        }
        return roots;
    }

    static void WriteNode(AssetWriter writer, TemplateNode node, Dictionary<TemplateNode, int> nodes)
    {
        // Count is taken before the node goes in: the first root gets 0, its first child 1, that
        // child's only child 2, and the root's second child 3. A node met twice makes Add throw.
        nodes.Add(node, nodes.Count);
        writer.Text(node.Name);
        writer.Text(node.Tag);
        writer.Int((int)node.Layer);
        writer.Bool(node.Active);
        writer.Vector(node.Position);
        writer.Rotation(node.Rotation);
        writer.Vector(node.Scale);
        writer.Bool(node.Rect != null);
        if (node.Rect is { } rect)
        {
            writer.Vector(rect.AnchorMin);
            writer.Vector(rect.AnchorMax);
            writer.Vector(rect.Pivot);
            writer.Vector(rect.AnchoredPosition);
            writer.Vector(rect.SizeDelta);
        }
        writer.Int(node.Components.Count);
        foreach (var component in node.Components) writer.Text(component.Type.Name);
        writer.Int(node.Children.Count);
        foreach (var child in node.Children) WriteNode(writer, child, nodes);
    }

    static SceneObject ReadNode(AssetReader reader, SceneObject? parent, List<SceneObject> nodes, List<Component?> components)
    {
        var name = reader.Text() ?? "";
        var o = parent == null ? SceneObject.NewTemplate(name) : new SceneObject(name, parent);
        // Before the children are read, so that the index here equals the number that WriteNode
        // gave.
        nodes.Add(o);
        o.Tag = reader.Text() ?? ETag.Untagged;
        o.Layer = (ELayer)reader.Int();
        o.Active = reader.Bool();
        var (position, rotation, scale) = (reader.Vector3(), reader.Rotation(), reader.Vector3());
        // Before the layout, which says where a rectangle lies.
        o.Transform.SetLocal(position, rotation, scale);
        if (reader.Bool())
        {
            // The layout's values follow right here, so this component stays out of the list of
            // those that await a block.
            var rect = o.Add<UiRect>();
            rect.AnchorMin = reader.Vector2();
            rect.AnchorMax = reader.Vector2();
            rect.Pivot = reader.Vector2();
            rect.AnchoredPosition = reader.Vector2();
            rect.SizeDelta = reader.Vector2();
        }
        for (var count = reader.Count(); count > 0; count--) components.Add(ReadComponent(reader, o));
        for (var count = reader.Count(); count > 0; count--) ReadNode(reader, o, nodes, components);
        return o;
    }

    static Component? ReadComponent(AssetReader reader, SceneObject o)
    {
        var name = reader.Text() ?? "";
        if (ComponentType.Find(name) is { } type) return o.Add(type);
        EngineLog.Error($"'{reader.Path}' names a component '{name}' that this program does not have.", o);
        return null;
    }

    static void WriteValues(AssetWriter writer, TemplateComponent component, Dictionary<TemplateNode, int> nodes)
    {
        writer.Int(component.Values.Count);
        foreach (var (name, value) in component.Values)
        {
            var kind = component.Type.FindField(name) is { } field ? ValueKind.Of(field.Type) : null;
            if (kind == null) throw new ArgumentException($"{component.Type.Name} has no value '{name}' that a template can set.");
            writer.Text(name);
            writer.Bool(value != null);
            if (value != null) kind.Write(writer, value, nodes);
        }
    }

    /// <summary>
    /// An unknown name ends the reading of this component, since without a kind nothing tells how
    /// long its value is. Fields set before it stay set, and Read skips the rest of the block.
    /// </summary>
    static void ReadValues(AssetReader reader, Component component, List<SceneObject> nodes)
    {
        for (var count = reader.Count(); count > 0; count--)
        {
            var name = reader.Text() ?? "";
            if (component.Type.FindField(name) is not { } field || ValueKind.Of(field.Type) is not { } kind)
            {
                EngineLog.Error($"'{reader.Path}' sets '{name}', which this program's {component.Type.Name} does not have.", component);
                return;
            }
            field.Set(component, reader.Bool() ? kind.Read(reader, nodes) : null);
        }
    }
}
