/*
 * Turns the entries of a map's text into scene nodes and records each piece in the shared Layout
 * on the way. ReadEntry unfolds verbs, included lists, twins and named points until Place gets
 * single entries; Place asks ReadPose for the pose and returns colliders, a node with a renderer,
 * or an object read by ReadObject. The fields parentPlace, twin and origin describe the list that
 * is being read, so lazy sequences must run to their end before these change. The order of entries
 * matters too, since verbs and points see only the pieces placed before them.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Reads a map's lists of objects: all that a scene may say, and the verbs that need the ground or the kit.</summary>
sealed class MapObjects(BuildInput input, Layout layout, Kit kit) : TemplateText(input)
{
    static readonly string[] ownWords = ["ground", "lift", "points", "of", "lists"];
    static readonly string[] pieceWords = ["use", "recolor", "parts", "kind"];

    /// <summary>
    /// The world matrix of the object whose children are being read. ReadPose needs it to find the
    /// ground beneath a child.
    /// </summary>
    Matrix4x4 parentPlace = Matrix4x4.Identity;
    /// <summary>
    /// Set only during the second reading in ReadTwice. ReadObject clears it for children, as their
    /// parent's pose is a twin already.
    /// </summary>
    Func<Pose, Pose>? twin;
    /// <summary>Where the points of the list that is being read are counted from.</summary>
    Vector2 origin;

    /// <summary>Every piece is an object with its own renderer, and so goes when its parent goes.</summary>
    public bool KeepsPiecesApart { get; init; }

    protected override List<TemplateNode> ReadEntry(TextNode text, TemplateNode? parent)
    {
        if (Array.Find(Spreading.Verbs, verb => text[verb] != null) is { } verb)
        {
            text.AllowOnly(verb);
            // Place runs for each result before the next one is drawn, so its piece is in the
            // layout when Spreading looks for room again. Collecting the poses first would let
            // things of one verb overlap.
            return [.. new Spreading(text.Need(verb), layout, kit, origin).By(verb).SelectMany(one => Place(one.Entry, parent, one.Pose))];
        }
        if (text["include"] != null) return ReadIncluded(text, parent);
        if (text["turned"] is { } turned) return ReadTwice(turned, parent, static pose => pose.Turned());
        if (text["mirrored"] is { } mirrored) return ReadTwice(mirrored, parent, static pose => pose.Mirrored());
        if (text["points"] is { } name) return [.. FindPoints(name, text["of"]).SelectMany(point => Place(text, parent, Pose.Of(point)))];
        return Place(text, parent, null);
    }

    List<TemplateNode> ReadIncluded(TextNode text, TemplateNode? parent)
    {
        text.AllowOnly("include", "at");
        var path = new MapFiles(Input.Path).Included(text.Need("include").Text);
        if (!File.Exists(Input.Use(path))) throw text.Error($"There is no '{path}'.");
        var entries = Input.ReadText(path).Items.ToList();
        if (entries.Find(static entry => entry["include"] != null) is { } inner) throw inner.Error("Only the map itself includes lists.");
        origin = text["at"]?.Vector2() ?? Vector2.Zero;
        // ToList makes the reading happen while the origin is set; a lazy sequence would run after
        // the reset below.
        var nodes = entries.SelectMany(entry => ReadEntry(entry, parent)).ToList();
        origin = Vector2.Zero;
        return nodes;
    }

    /// <summary>
    /// Reads the list once as it stands and once with every pose passed through the twin. An entry
    /// at (3, 0, 4) gets a second one at (-3, 0, -4) when turned, or at (-3, 0, 4) when mirrored.
    /// </summary>
    List<TemplateNode> ReadTwice(TextNode list, TemplateNode? parent, Func<Pose, Pose> second)
    {
        var nodes = list.Items.SelectMany(entry => ReadEntry(entry, parent)).ToList();
        twin = second;
        nodes.AddRange(list.Items.SelectMany(entry => ReadEntry(entry, parent)));
        twin = null;
        return nodes;
    }

    /// <summary>The points of a name: on one piece in its own space, or on all that stand in the map so far.</summary>
    Matrix4x4[] FindPoints(TextNode name, TextNode? piece)
    {
        var points = piece == null ? layout.Points(name.Text) : kit.Read(piece).Points.Where(point => point.Name == name.Text).Select(static point => point.Place);
        // The array is also a snapshot: layout.Points walks the list of pieces, and a caller that
        // adds a piece during that walk would make it throw.
        return points.ToArray() is { Length: > 0 } found ? found : throw name.Error($"There are no points named '{name.Text}'.");
    }

    /// <param name="given">The place that a verb has found for it; the entry's own rotation and scale come on top.</param>
    List<TemplateNode> Place(TextNode entry, TemplateNode? parent, Pose? given)
    {
        var pose = ReadPose(entry, given);
        var world = pose.Matrix * parentPlace;
        if (!Kit.IsPiece(entry))
        {
            if (entry.IsText) throw entry.Error("A template is placed by '{ use: … }'.");
            // Without a verb, a twin or 'ground', the text's own position holds, so ReadObject
            // gets no pose to overwrite it with.
            var isPlaced = given != null || twin != null || entry["ground"] != null;
            return [ReadObject(entry.Without(ownWords), entry["lists"], parent, isPlaced ? pose : null, world)];
        }
        var piece = kit.Read(entry);
        var isScenery = entry["object"] == null && !KeepsPiecesApart;
        // Added before any children are read, so that verbs among them already find this piece
        // standing.
        layout.Add(new Placed(piece, world, entry, entry["kind"]?.Text, isScenery));
        if (isScenery)
        {
            if (!entry.IsText) entry.AllowOnly([.. ownWords, .. pieceWords, "position", "rotation", "scale"]);
            // Scenery has no node of its own, so its colliders carry the pose themselves. Below,
            // they hang under a posed node and take the identity.
            return [.. piece.Colliders(pose.Matrix)];
        }
        if ((entry["recolor"] ?? entry["parts"]) is { } change) throw change.Error("A piece that is an object of its own is a model as it stands.");
        var node = entry["object"] != null
            ? ReadObject(entry.Without([.. ownWords, .. pieceWords]), entry["lists"], parent, pose, world)
            : Posed(new TemplateNode { Name = piece.Name }, pose);
        node.Children.AddRange(piece.Colliders(Matrix4x4.Identity));
        return [node.With<MeshRenderer>(("Mesh", new AssetPath(kit.PathOf(entry["use"] ?? entry))))];
    }

    Pose ReadPose(TextNode entry, Pose? given)
    {
        var scale = entry["scale"] is { } size ? size.IsText ? new Vector3(size.Float()) : size.Vector3() : Vector3.One;
        var pose = new Pose(entry["position"]?.Vector3() ?? Vector3.Zero, Maths.Euler(entry["rotation"]?.Vector3() ?? Vector3.Zero), scale);
        // The entry's own rotation is applied first and the found one after it. The positions are
        // simply added, so an offset is not turned by the found rotation.
        if (given is { } found) pose = new Pose(found.Position + pose.Position, found.Rotation * pose.Rotation, found.Scale * pose.Scale);
        // 'ground' replaces the position altogether: (3, 4) in a list included at (100, 50)
        // becomes (103, 0, 54).
        if (entry["ground"]?.Vector2() + origin is { } point) pose = pose with { Position = new Vector3(point.X, 0, point.Y) };
        // This must come before the height is read, because the twin stands on other ground.
        pose = twin?.Invoke(pose) ?? pose;
        if (entry["ground"] == null) return pose;
        var world = Vector3.Transform(pose.Position, parentPlace);
        var height = layout.Terrain.HeightAt(world.XZ()) + (entry["lift"]?.Float() ?? 0);
        // The height is made relative to the parent: with the parent at 5, the ground at 7 and a
        // lift of 1, Y becomes 8 - 5 = 3. This counts on an upright parent.
        return pose with { Position = pose.Position with { Y = height - world.Y } };
    }

    /// <param name="pose">Null leaves it where its text, or the template that it uses, puts it.</param>
    TemplateNode ReadObject(TextNode text, TextNode? lists, TemplateNode? parent, Pose? pose, Matrix4x4 world)
    {
        var outer = (parentPlace, twin, origin);
        parentPlace = world;
        twin = null;
        origin = Vector2.Zero;
        var node = ReadNode(text, parent);
        (parentPlace, twin, origin) = outer;
        // Runs after the children are read, so the points of pieces they placed are found as well.
        // A key such as 'Type.Field' names the component by its first word and the field by its
        // last.
        foreach (var (field, name) in lists?.Entries ?? [])
        {
            var words = field.Text.Split('.');
            var component = node.Components.Find(c => c.Type.Name == words[0] && c.Type.FindField(words[^1])?.Type.IsAssignableTo(typeof(IList<Vector3>)) == true);
            if (component == null) throw field.Error($"'{node.Name}' has no list of points '{field.Text}'.");
            component.Values[words[^1]] = Array.ConvertAll(FindPoints(name, null), static point => point.Translation);
        }
        return pose is { } place ? Posed(node, place) : node;
    }

    static TemplateNode Posed(TemplateNode node, Pose pose)
    {
        node.Position = pose.Position;
        node.Rotation = pose.Rotation;
        node.Scale = pose.Scale;
        return node;
    }
}
