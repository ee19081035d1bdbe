/*
 * Gathers the triangles of the named models and templates in one list, turns them into the eye's
 * space and has FacetPainter paint them. The gathering must come first, because Framing measures
 * the whole list to find scale and middle. Templates are walked node by node and hand their meshes
 * to AddMesh, as plain models do. A mesh with bones is placed by a skeleton, any other by the
 * matrix that comes with it.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Animation;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Templates;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Pictures;

/// <summary>Pictures of models and templates, drawn without a window: flat light, no perspective, a dark rim.</summary>
sealed class IconSource(BuildInput input, TextNode text)
{
    const float UsualRim = 2.5f;
    const float UsualMargin = 6;

    /// <summary>Pitch and yaw of the eye.</summary>
    static readonly Dictionary<string, Vector2> views = new()
    {
        ["item"] = new(25, 215),
        ["side"] = new(0, 270),
        ["front"] = new(0, 180),
        ["back"] = new(15, 30),
        ["portrait"] = new(5, 200),
        ["above"] = new(90, 0),
    };

    readonly List<Facet> facets = [];
    readonly Recoloring colors = Recoloring.None.After(text["recolor"]);

    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly([.. PictureSource.PaintedWords, "model", "skeleton", "pose", "seconds", "recolor", "view", "roll", "margin", "frame", "flat"]);
        return new IconSource(input, text).Draw();
    }

    byte[] Draw()
    {
        var models = text.Need("model");
        var skeleton = text["skeleton"] is { } bones ? Skeleton.Read(input, bones) : null;
        // A pose takes the place of the skeleton read above. Templates bring their own bones and
        // use neither.
        if (text["pose"] is { } clip) skeleton = ClipSource.Pose(input, clip, text["seconds"]?.Float() ?? 0);
        foreach (var path in models.IsList ? models.Items : [models])
        {
            if (AssetFormats.Of(path.Text) is TemplateFormat) AddTemplate(Skeleton.Read(input, path), path);
            else AddMesh(ModelSource.Read(input, path, colors), Matrix4x4.Identity, skeleton, path);
        }
        // Framing looks for the least and greatest corner, which fails on an empty list.
        if (facets.Count == 0) throw models.Error("There is nothing to see of this.");

        var raster = PictureSource.NewRaster(text);
        // Turning the scene by the inverse of the eye's rotation leaves the eye looking along +z,
        // as FacetPainter expects.
        var toEye = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(EyeRotation()));
        var seen = facets.ConvertAll(facet => facet.Moved(toEye));
        var flat = text["flat"]?.Color();
        FacetPainter.Paint(raster, seen, Framing(seen, toEye, new Vector2(raster.Width, raster.Height)), flat);
        // A flat picture gets no rim unless its text asks for one.
        return PictureSource.Finish(raster, text, flat == null ? UsualRim : 0);
    }

    Quaternion EyeRotation()
    {
        var view = text["view"];
        var angles = views["item"];
        if (view is { IsList: true }) angles = view.Vector2();
        else if (view != null && !views.TryGetValue(view.Text, out angles)) throw view.Error($"A view is [pitch, yaw] or one of these: {string.Join(", ", views.Keys)}.");
        return Maths.Euler(angles.X, angles.Y, -(text["roll"]?.Float() ?? 0));
    }

    /// <summary>From the eye's space to pixels: all of it within the margin, or what "frame" names.</summary>
    Matrix3x2 Framing(List<Facet> seen, Matrix4x4 toEye, Vector2 size)
    {
        var corners = seen.SelectMany(static f => new[] { f.A, f.B, f.C }).Select(static v => v.AsVector2()).ToArray();
        var (min, max) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        // With 128 pixels and a margin of 6, 116 stay free. A model 2 wide and 4 high could grow
        // by 58 or 29, and the smaller fits both ways. The lower bound avoids a division by zero
        // when the model has no width or height.
        var room = (size - new Vector2(2 * (text["margin"]?.Float() ?? UsualMargin))) / Vector2.Max(max - min, new Vector2(1e-4f));
        var middle = (min + max) / 2;
        var scale = MathF.Min(room.X, room.Y);
        if (text["frame"] is { } frame)
        {
            // A frame sets middle and scale itself, so the margin no longer counts: a height of 2
            // on 128 pixels gives 64 pixels to a unit.
            frame.AllowOnly("at", "height");
            middle = Vector3.Transform(frame.Need("at").Vector3(), toEye).AsVector2();
            scale = size.Y / frame.Need("height").Float();
        }
        return Matrix3x2.CreateTranslation(-middle) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(size / 2);
    }

    /// <summary>
    /// The root is taken whether active or not; below it, an inactive node hides its whole branch.
    /// </summary>
    void AddTemplate(Skeleton template, TextNode place, TemplateNode? node = null)
    {
        node ??= template.Root;
        foreach (var component in node.Components)
        {
            var isShown = component.Type.Type == typeof(MeshRenderer) || component.Type.Type == typeof(SkinnedMeshRenderer);
            if (!isShown || component.Values.GetValueOrDefault(nameof(MeshRenderer.Mesh)) is not AssetPath mesh) continue;
            AddMesh(new ModelSource(input).Read(mesh.Path, colors), template.PlaceOf(node), template, place);
        }
        foreach (var child in node.Children.Where(static c => c.Active)) AddTemplate(template, place, child);
    }

    void AddMesh(Mesh mesh, Matrix4x4 at, Skeleton? skeleton, TextNode place)
    {
        if (mesh.BoneNames.Length > 0 && skeleton == null) throw place.Error("This model hangs on bones, so the icon names their 'skeleton'.");
        // Keeps the order of the mesh's bone names, since each vertex stores an index into them.
        var bones = Array.ConvertAll(mesh.BoneNames, name => skeleton!.PlaceOf(skeleton.Need(name, place)));
        foreach (var t in mesh.Triangles.Chunk(3))
        {
            // The first corner's colour and bone hold for the whole triangle, so it never bends.
            // With bones, "at" is not used.
            var facet = new Facet(mesh.Vertices[t[0]], mesh.Vertices[t[1]], mesh.Vertices[t[2]], Color.FromRgba(mesh.Colors[t[0]]));
            facets.Add(facet.Moved(bones.Length > 0 ? bones[mesh.Bones[t[0]]] : at));
        }
    }
}
