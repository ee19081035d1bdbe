/*
 * Builds trees of objects from text in two passes. ReadNode and Amend make the nodes, components
 * and children, note each node's parent, and queue in values whatever may point at other objects.
 * SetValues then runs the queue once the tree stands, so a path can reach objects that come later
 * in the text. Used templates are read by the same instance and share its queue and its table of
 * parents. A derived class can override ReadEntry to let one entry of a list stand for several
 * objects.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Templates;

/// <summary>
/// Turns the text of a template into its tree of objects. Values are read when the whole tree stands, since they
/// can point anywhere in it.
/// </summary>
class TemplateText(BuildInput input)
{
    /// <summary>
    /// What an entry of 'add' may hold. 'object' and 'use' are left out, so an object that is there
    /// already can be neither renamed nor replaced.
    /// </summary>
    static readonly string[] amendments = ["tag", "layer", "active", "position", "rotation", "scale", "rect", "components", "children", "set", "add"];

    /// <summary>
    /// Serves '..' in paths. The root of a used template gets its entry only when the object that
    /// uses it is placed below a parent.
    /// </summary>
    readonly Dictionary<TemplateNode, TemplateNode> parents = [];
    /// <summary>
    /// Runs in the order of queueing, so a later action replaces what an earlier one set in the
    /// same field.
    /// </summary>
    readonly List<Action> values = [];
    /// <summary>
    /// The sources being read at this moment, innermost on top.
    /// </summary>
    readonly Stack<string> open = new();

    protected BuildInput Input => input;

    public TemplateNode ReadTemplate(TextNode text)
    {
        var root = ReadNode(text, null);
        SetValues();
        return root;
    }

    public List<TemplateNode> ReadObjects(TextNode list)
    {
        // SelectMany is lazy: without ToList no object would exist yet when SetValues runs.
        var roots = list.Items.SelectMany(item => ReadEntry(item, null)).ToList();
        SetValues();
        return roots;
    }

    /// <summary>The objects that one entry of a list stands for.</summary>
    protected virtual List<TemplateNode> ReadEntry(TextNode text, TemplateNode? parent) => [ReadNode(text, parent)];

    protected void SetValues()
    {
        // An action must not queue another one, since a List refuses changes while it is
        // enumerated.
        foreach (var set in values) set();
        values.Clear();
    }

    protected TemplateNode ReadNode(TextNode text, TemplateNode? parent)
    {
        text.AllowOnly(["object", "use", .. amendments]);
        // The used template's root becomes this very node. Each use reads the text anew, so
        // changes here do not reach other uses.
        var node = text["use"] is { } used ? ReadUsed(used) : new TemplateNode();
        if (parent != null) parents[node] = parent;
        if (text["object"] is { } name) node.Name = name.Text;
        else if (text["use"] == null) throw text.Error("An object has a name: 'object: Crate'.");
        if (parent?.Rect != null)
        {
            // Below a rectangle everything is one.
            node.Rect ??= new TemplateRect();
            // A used template keeps its own layer. A new object starts with its parent's, which a
            // 'layer' of its own still replaces in Amend.
            if (text["use"] == null) node.Layer = parent.Layer;
        }
        Amend(node, text);
        return node;
    }

    /// <summary>
    /// Serves a new object as well as one that 'add' names. The order of the steps counts, not the
    /// order in the text.
    /// </summary>
    void Amend(TemplateNode node, TextNode text)
    {
        // Properties come before children, because ReadNode looks at the parent's Rect and Layer
        // while it makes a child.
        foreach (var (key, value) in text.Entries)
            if (key.Text is not ("object" or "use" or "components" or "children" or "set" or "add")) SetProperty(node, key, value);

        if (text["components"] is { } components)
            foreach (var component in components.Items) AddComponent(node, component);
        if (text["children"] is { } children)
            foreach (var child in children.Items) node.Children.AddRange(ReadEntry(child, node));
        // Queued behind the values of the used template, of the components and of the children, so
        // it wins over them: where the used template gives a Size of 1 and 'set' gives 2, the
        // result is 2.
        if (text["set"] is { } changes)
            values.Add(() =>
            {
                foreach (var (path, value) in changes.Entries) Change(node, path, value);
            });
        // Comes after the children, so those just read can be found too.
        foreach (var (name, more) in text["add"]?.Entries ?? [])
        {
            more.AllowOnly(amendments);
            Amend(FindBelow(node, name.Text) ?? throw name.Error($"There is no object '{name.Text}' below '{node.Name}'."), more);
        }
    }

    /// <summary>
    /// Searches depth first, without the node itself: each child is followed by all below it before
    /// the next sibling. With the children 'box', which holds a 'lid', and 'lid', the one inside
    /// 'box' is found.
    /// </summary>
    static TemplateNode? FindBelow(TemplateNode node, string name) =>
        node.Children.Select(child => child.Name == name ? child : FindBelow(child, name)).FirstOrDefault(static found => found != null);

    /// <summary>A tree of its own, made from another template's text.</summary>
    TemplateNode ReadUsed(TextNode path)
    {
        var source = input.Asset(path, typeof(SceneObject));
        // The template being built is not on the stack, hence the test against input.Path. Using
        // one source twice side by side is fine, as it is popped after each reading.
        if (source == input.Path || open.Contains(source)) throw path.Error($"'{path.Text}' uses itself.");
        open.Push(source);
        // Its values are set with all others, at the end: they point into its own tree all the same.
        var root = ReadNode(input.ReadText(source), null);
        open.Pop();
        return root;
    }

    void AddComponent(TemplateNode node, TextNode text)
    {
        var (name, settings) = text.IsText ? (text, null) : text.Entries.ToArray() is [var only] ? (only.Key, only.Value) : throw text.Error("One component belongs here: '- BoxCollider: { Size: [1, 1, 1] }'.");
        var component = new TemplateComponent(input.Component(name));
        node.Components.Add(component);
        // '- BoxCollider' and '- BoxCollider:' with nothing behind it both leave the component
        // without values.
        if (settings is not { IsNull: false }) return;
        foreach (var (field, value) in settings.Entries) values.Add(() => SetField(node, component, field, field.Text, value));
    }

    /// <summary>"./badge/Image.Fill" or "./badge.active": a value of the used template.</summary>
    void Change(TemplateNode from, TextNode path, TextNode value)
    {
        // In './badge/Image.Fill' the last dot splits the owner './badge/Image' from the name
        // 'Fill'. In './badge' the last dot stands before the last slash, so no value is named.
        var dot = path.Text.LastIndexOf('.');
        if (dot <= path.Text.LastIndexOf('/')) throw path.Error("This names no value; it should look like './badge/Image.Fill' or './badge.active'.");
        var (owner, name) = (path.Text[..dot], path.Text[(dot + 1)..]);
        var slash = owner.LastIndexOf('/');
        // Without a slash, as in 'Image.Fill', the component is looked for on the starting object
        // itself.
        var node = Find(from, slash < 0 ? "" : owner[..slash], path);
        // This may name a component of the node or an object below it. For './badge.active' the
        // node is the starting object and 'badge' is no component of it, so the whole owner is
        // then followed as a path.
        var last = owner[(slash + 1)..];

        // An object's own properties are in lower case, but so are some fields of the game's components.
        if (node.Components.Find(c => c.Type.Name == last) is { } component && (char.IsUpper(name[0]) || component.Type.FindField(name) != null))
            SetField(from, component, path, name, value);
        else if (char.IsLower(name[0])) SetProperty(Find(from, owner, path), path, value, name);
        else throw path.Error($"'{node.Name}' has no component '{last}'.");
    }

    /// <summary>
    /// Paths inside the value start from 'at'. For a component's own settings that is its object;
    /// for 'set' it is the object that holds the 'set', not the one that is changed.
    /// </summary>
    void SetField(TemplateNode at, TemplateComponent component, TextNode place, string name, TextNode value)
    {
        var field = component.Type.FindField(name);
        if (field == null || ValueKind.Of(field.Type) == null)
        {
            var possible = component.Type.Fields.Where(static f => ValueKind.Of(f.Type) != null).Select(static f => f.Name);
            throw place.Error($"{component.Type.Name} has no value '{name}' to set. Possible: {string.Join(", ", possible)}.");
        }
        component.Values[name] = new ValueText(input, path => Find(at, path.Text, path)).Read(value, field.Type);
    }

    /// <summary>
    /// Amend leaves out the name, as the key is the property; Change passes it, because its place
    /// is a whole path.
    /// </summary>
    static void SetProperty(TemplateNode node, TextNode place, TextNode value, string? name = null)
    {
        switch (name ?? place.Text)
        {
            case "tag":
                node.Tag = value.Tag();
                break;
            case "layer": node.Layer = value.Choice<ELayer>(); break;
            case "active": node.Active = value.Bool(); break;
            case "position": node.Position = value.Vector3(); break;
            case "rotation": node.Rotation = Maths.Euler(value.Vector3()); break;
            // One number counts for all axes: 'scale: 2' means 2, 2, 2.
            case "scale": node.Scale = value.IsText ? new Vector3(value.Float()) : value.Vector3(); break;
            case "rect": node.Rect = ReadRect(value); break;
            default: throw place.Error($"Objects have no '{name}'.");
        }
    }

    /// <summary>
    /// Makes a new rectangle rather than changing the node's present one, so whatever is left out
    /// falls back to the defaults of TemplateRect. The anchors [0, 0.5, 1, 1] give the least corner
    /// (0, 0.5) and the greatest (1, 1).
    /// </summary>
    static TemplateRect ReadRect(TextNode text)
    {
        text.AllowOnly("anchors", "pivot", "at", "size");
        var rect = new TemplateRect();
        if (text["anchors"]?.Vector4() is { } anchors) rect = rect with { AnchorMin = new(anchors.X, anchors.Y), AnchorMax = new(anchors.Z, anchors.W) };
        return rect with
        {
            Pivot = text["pivot"]?.Vector2() ?? rect.Pivot,
            AnchoredPosition = text["at"]?.Vector2() ?? rect.AnchoredPosition,
            SizeDelta = text["size"]?.Vector2() ?? rect.SizeDelta,
        };
    }

    /// <summary>The object at a path like "./lid/hinge" or "../other".</summary>
    TemplateNode Find(TemplateNode from, string path, TextNode place)
    {
        var at = from;
        // Empty parts are dropped, so an empty path means the starting object.
        foreach (var part in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            if (part == ".") continue;
            // Going above a root fails like an unknown name. The throw comes before the
            // assignment, so the message names the last object that was reached.
            at = (part == ".." ? parents.GetValueOrDefault(at) : at.Children.Find(c => c.Name == part))
                ?? throw place.Error($"There is no object '{path}' here: '{at.Name}' has no '{part}'.");
        }
        return at;
    }
}
