/*
 * Builds the mesh of a model text and the chain of its far levels. Read sends the parts through
 * AddPart, which works out what they inherit and where they stand, and AddOnce, which goes down
 * into groups and used models or puts a shape into the builder. TakeMesh ends a level and starts
 * an empty builder, while the list of bones goes on through all levels. Colliders and points are
 * gathered in the near pass alone. An instance serves for one Read, because its state is not
 * reset.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Models;

/// <summary>Low-poly models: a list of simple shapes, groups and other models, each with a colour, a place and maybe a bone.</summary>
sealed class ModelSource(BuildInput input)
{
    const int MostRepeats = 1000;
    /// <summary>From here on, parts that are marked as detail are left out.</summary>
    const float DetailMetres = 32;

    static readonly Matrix4x4 acrossX = Matrix4x4.CreateScale(-1, 1, 1);

    /// <summary>
    /// In order of first use. Vertices hold indexes into this list, so it may grow from level to
    /// level but must not be reordered.
    /// </summary>
    readonly List<string> bones = [];
    /// <summary>
    /// The sources being read at the moment, by which AddUsed notices a circle.
    /// </summary>
    readonly Stack<string> open = new();
    MeshBuilder builder = new();
    /// <summary>
    /// The first shape without a bone, kept for the error in Read: whether other parts have bones
    /// is known only at the end.
    /// </summary>
    TextNode? partWithoutBone;
    /// <summary>
    /// The first one named counts. An outer model is read before those it uses, so its skeleton
    /// wins over theirs.
    /// </summary>
    Skeleton? skeleton;
    /// <summary>
    /// Set during the near pass; without it a second pass would only repeat the same mesh.
    /// </summary>
    bool hasDetail;
    /// <summary>The level that is being built has no detail, and adds neither colliders nor points.</summary>
    bool isFarLevel;

    public static byte[] Build(BuildInput input) => new MeshFormat().ToBytes(new ModelSource(input).Read(input.Path, Recoloring.None));

    /// <summary>The mesh of a model that another text names.</summary>
    public static Mesh Read(BuildInput input, TextNode path, Recoloring colors) => new ModelSource(input).Read(input.Asset(path, typeof(Mesh)), colors);

    /// <summary>The colliders of the parts that are marked as solid. Only maps use them.</summary>
    public List<SolidPart> Solids { get; } = [];

    /// <summary>The places that the model names, in its own space. Only maps use them.</summary>
    public List<(string Name, Matrix4x4 Place)> Points { get; } = [];

    /// <summary>The mesh of a source file, with its far levels. More parts can be added to it, or stand alone.</summary>
    public Mesh Read(string? source, Recoloring colors, TextNode? moreParts = null)
    {
        var context = new PartContext(Matrix4x4.Identity, colors);
        var far = AddWhole();
        var near = TakeMesh();
        List<Mesh> levels = [near];
        // Must come after the near mesh is taken: from here on AddPart skips detail, and AddOnce
        // adds no more solids or points.
        isFarLevel = true;
        if (hasDetail)
        {
            AddWhole();
            AddLevel(DetailMetres);
        }
        foreach (var level in far?.Levels.Items ?? [])
        {
            level.AllowOnly("from", "parts", "boxes");
            var from = level.Need("from").Float();
            // A distance is kept on the nearer mesh of a pair, so that of the last level is found
            // on the one before it. After a detail level, 'from' must be more than 32; as the
            // first far level, more than 0.
            if (from <= (levels.Count > 1 ? levels[^2].FarFrom : 0)) throw level.Error("Each level begins farther away than the one before.");
            if (level["boxes"] is { } boxes) BoneBoxes.Add(builder, near, boxes.Int());
            foreach (var part in level["parts"]?.Items ?? []) AddPart(part, far!.Value.Context);
            AddLevel(from);
        }
        // Waits for all levels, since a far part may be the first to name a bone or to lack one.
        if (bones.Count > 0 && partWithoutBone != null) throw partWithoutBone.Error("Either all parts hang on a bone or none.");
        // All levels get the full list, because their vertices count through the same one.
        foreach (var level in levels) level.BoneNames = [.. bones];
        if (source != null && input.ReadText(source)["rigid"] is { } rigid && rigid.Bool()) TakeOffBones(levels, rigid);
        // Comes after 'rigid', because the normals are worked out from the vertices where they
        // finally are.
        if (source != null && input.ReadText(source)["leafy"] is { } leafy) foreach (var level in levels) LightFromAbove(level, leafy.Float());
        return near;

        (TextNode Levels, PartContext Context)? AddWhole()
        {
            var itsLevels = source == null ? null : AddModel(source, context);
            foreach (var part in moreParts?.Items ?? []) AddPart(part, context);
            return itsLevels;
        }

        void AddLevel(float from)
        {
            // The last level learns where it ends before the new one is hung behind it.
            levels[^1].FarFrom = from;
            levels.Add(levels[^1].Far = TakeMesh());
        }
    }

    /// <summary>Makes a thing of a garment: as it hangs on the resting skeleton, moved to stand on the origin.</summary>
    void TakeOffBones(List<Mesh> levels, TextNode place)
    {
        if (skeleton == null || bones.Count == 0) throw place.Error("Only a model on the bones of a 'skeleton' can be made rigid.");
        // Found by index, in the order of the bones, so that a vertex can look up its place by its
        // bone number.
        var places = bones.ConvertAll(name => skeleton.PlaceOf(skeleton.Need(name, place)));
        foreach (var level in levels)
        {
            level.Vertices = [.. level.Vertices.Select((vertex, i) => Vector3.Transform(vertex, places[level.Bones[i]]))];
            level.Bones = [];
            level.BoneNames = [];
            level.RecalculateBounds();
        }
        // The middle of the near level's underside. All levels are moved by this one offset, so
        // they stay in line with each other.
        var foot = levels[0].Bounds.Center with { Y = levels[0].Bounds.Min.Y };
        foreach (var level in levels) level.Vertices = Array.ConvertAll(level.Vertices, vertex => vertex - foot);
    }

    /// <summary>The light goes through leaves: their shady sides would be brown or black beside the ground.</summary>
    static void LightFromAbove(Mesh mesh, float share)
    {
        // Each triangle gets three corners of its own, so that it can have its own normal: two
        // triangles that share an edge go from 4 vertices to 6. Vertices and colours must be
        // spread by the old indexes before these are replaced by a plain count.
        mesh.Vertices = Array.ConvertAll(mesh.Triangles, corner => mesh.Vertices[corner]);
        mesh.Colors = Array.ConvertAll(mesh.Triangles, corner => mesh.Colors[corner]);
        mesh.Triangles = [.. Enumerable.Range(0, mesh.Vertices.Length)];
        // A share of 0 keeps the normal of the face and 1 points it straight up. In between, a
        // face towards (1, 0, 0) with 0.5 gets about (0.71, 0.71, 0).
        mesh.Normals = [.. mesh.Vertices.Chunk(3).SelectMany(face =>
            Enumerable.Repeat(Maths.Normalize(Vector3.Lerp(Maths.Normalize(Vector3.Cross(face[1] - face[0], face[2] - face[0])), Vector3.UnitY, share)), 3))];
    }

    Mesh TakeMesh()
    {
        var mesh = builder.ToMesh(bones.Count > 0);
        builder = new MeshBuilder();
        return mesh;
    }

    /// <summary>Adds a model's parts. Gives its far levels, or those of the model that it begins with.</summary>
    (TextNode Levels, PartContext Context)? AddModel(string source, PartContext context)
    {
        var text = input.ReadText(source);
        text.AllowOnly("skeleton", "rigid", "leafy", "use", "recolor", "parts", "far");
        if (text["use"] == null && text["parts"] == null) throw text.Error("A model has 'parts'.");
        if (text["skeleton"] is { } template) skeleton ??= Skeleton.Read(input, template);
        // The narrowed context is also handed back with this model's own 'far', so its far parts
        // are recoloured like its near ones.
        context = context with { Colors = context.Colors.After(text["recolor"]) };
        open.Push(source);
        var far = text["use"] is { } used ? AddUsed(used, context) : null;
        foreach (var part in text["parts"]?.Items ?? []) AddPart(part, context);
        open.Pop();
        // A model's own 'far' replaces that of the model it uses; the two are not joined.
        return text["far"] is { } own ? (own, context) : far;
    }

    (TextNode Levels, PartContext Context)? AddUsed(TextNode path, PartContext context)
    {
        var source = input.Asset(path, typeof(Mesh));
        // Sources are taken off the stack when done, so a model may be used twice side by side,
        // but not inside itself.
        return open.Contains(source) ? throw path.Error($"'{path.Text}' uses itself.") : AddModel(source, context);
    }

    void AddPart(TextNode part, PartContext outer)
    {
        part.AllowOnly([.. Shapes.Words, "use", "parts", "recolor", "color", "at", "rotation", "scale", "bone", "mirror", "repeat", "solid", "point", "sweep", "path", "every", "stripe", "grain", "detail"]);
        if (part["detail"]?.Bool() == true)
        {
            hasDetail = true;
            // Leaves out the whole part, with any group or model inside it.
            if (isFarLevel) return;
        }
        // What the part does not say itself comes from the group or model around it, and goes on
        // to whatever is inside.
        var context = outer with
        {
            Colors = outer.Colors.After(part["recolor"]),
            Color = part["color"] ?? outer.Color,
            Bone = part["bone"] ?? outer.Bone,
            Solid = part["solid"] ?? outer.Solid,
            Grain = part["grain"]?.Choice<EGrain>() ?? outer.Grain,
        };
        foreach (var place in Places(part))
        {
            AddOnce(part, context with { Place = place * outer.Place });
            // The copy is flipped in the space of the surrounding group, before the outer place
            // applies: a part at x = 2 gets a twin at x = −2. The flag is toggled and not set,
            // because a mirror inside a mirror is back on its first side.
            if (part["mirror"]?.Bool() == true) AddOnce(part, context with { Place = place * acrossX * outer.Place, IsMirrored = !outer.IsMirrored });
        }
    }

    /// <summary>Where a part stands; where it is repeated, each copy is turned about the origin and moved a step further.</summary>
    IEnumerable<Matrix4x4> Places(TextNode part)
    {
        var scale = part["scale"] is { } size ? size.IsText ? new Vector3(size.Float()) : size.Vector3() : Vector3.One;
        var place = Maths.Matrix(part["at"]?.Vector3() ?? Vector3.Zero, Maths.Euler(part["rotation"]?.Vector3() ?? Vector3.Zero), scale);
        if (part["repeat"] is not { } repeat) return [place];
        if (repeat["path"] is { } path)
        {
            repeat.AllowOnly("path", "every");
            return PathPlaces.Along(input, path, repeat["every"], isUpright: true).Select(onPath => place * onPath);
        }
        repeat.AllowOnly("count", "step", "turn");
        var count = repeat.Need("count").Int();
        if (count is < 1 or > MostRepeats) throw repeat.Error($"A part stands 1 to {MostRepeats} times.");
        var step = repeat["step"]?.Vector3() ?? Vector3.Zero;
        var turn = repeat["turn"]?.Vector3() ?? Vector3.Zero;
        // Copy 0 stays at the part's own place. The turn also swings the 'at' around: four copies
        // one metre from the y axis, each turned 90 degrees further about it, form a ring.
        return Enumerable.Range(0, count).Select(i => place * Maths.Matrix(step * i, Maths.Euler(turn * i), Vector3.One));
    }

    void AddOnce(TextNode part, PartContext context)
    {
        if (part["use"] is { } used)
        {
            // The far levels that this gives are dropped; those come from the outermost model and
            // the chain it begins with.
            AddUsed(used, context);
        }
        else if (part["parts"] is { } group)
        {
            foreach (var inner in group.Items) AddPart(inner, context);
        }
        else if (part["point"] is { } point)
        {
            if (!isFarLevel) Points.Add((point.Text, context.Place));
        }
        else
        {
            if (!isFarLevel && context.Solid is { } tag) Solids.AddRange(SolidPart.Of(part, context.Place, tag));
            // A solid part without a colour is a collider that nobody sees, so it adds no shape
            // and needs no bone.
            if (context is { Solid: not null, Color: null }) return;
            builder.Place = context.Place;
            builder.Grain = context.Grain;
            if (context.Bone is { } bone) builder.Bone = FindBone(bone, context.IsMirrored);
            else partWithoutBone ??= part;
            if (part["sweep"] is { } section) AddSweep(part, section, context);
            else Shapes.Add(builder, part, context);
        }
    }

    void AddSweep(TextNode part, TextNode section, PartContext context)
    {
        var points = section.Items.Select(static point => point.Vector2()).ToArray();
        if (points.Length < 3) throw section.Error("A section has three points or more.");
        builder.Color = context.Colors.Of(context.Color ?? throw part.Error("A part has a 'color'."));
        var places = PathPlaces.Along(input, part.Need("path"), part["every"], isUpright: false);
        // Without a 'stripe' the sweep has one colour throughout.
        builder.Sweep(points, places, part["stripe"] is { } stripe ? context.Colors.Of(stripe) : builder.Color);
    }

    byte FindBone(TextNode text, bool isMirrored)
    {
        // A mirrored part hangs on the bone of the other side, and it is this changed name that
        // the skeleton must have.
        var name = isMirrored ? Sides.Other(text.Text) : text.Text;
        skeleton?.Need(name, text);
        if (!bones.Contains(name)) bones.Add(name);
        return bones.Count <= SkinnedMeshRenderer.MaxBones ? (byte)bones.IndexOf(name) : throw text.Error($"A model has at most {SkinnedMeshRenderer.MaxBones} bones.");
    }
}
