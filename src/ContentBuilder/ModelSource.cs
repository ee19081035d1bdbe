/*
 * Turns a list of coloured shapes into the bytes of one mesh. The builder carries state: Build
 * sets its colour, place and bone for each part, and AddShape then adds a shape that takes them
 * on. Bones are numbered in the order in which parts first name them, and the same list becomes
 * the bone names of the mesh.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Low-poly models: a list of simple shapes with a colour, a place and maybe a bone.</summary>
static class ModelSource
{
    /// <summary>
    /// Serves both as the permitted keys of a part and as the list in the error of AddShape, so a
    /// new shape needs an entry here and a branch there.
    /// </summary>
    static readonly string[] shapes = ["box", "wedge", "cylinder", "cone", "lathe"];

    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("parts");
        var builder = new MeshBuilder();
        var bones = new List<string>();
        foreach (var part in (text["parts"] ?? throw text.Error("A model has 'parts'.")).Items)
        {
            part.AllowOnly([.. shapes, "color", "at", "rotation", "scale", "bone"]);
            builder.Color = part["color"]?.PaletteColor() ?? throw part.Error("A part has a 'color'.");
            // A single number scales all three axes alike: 2 means (2, 2, 2).
            builder.Place = Maths.Matrix(
                part["at"]?.Vector3() ?? Vector3.Zero,
                Maths.Euler(part["rotation"]?.Vector3() ?? Vector3.Zero),
                part["scale"] is { } scale ? scale.IsText ? new Vector3(scale.Float()) : scale.Vector3() : Vector3.One);
            if (part["bone"] is { } bone) builder.Bone = FindBone(bones, bone);
            else if (bones.Count > 0) throw part.Error("Either all parts hang on a bone or none.");
            AddShape(builder, part);
        }
        var mesh = builder.ToMesh(bones.Count > 0);
        mesh.BoneNames = [.. bones];
        return new MeshFormat().ToBytes(mesh);
    }

    /// <summary>
    /// Gives the index of a bone in the list, adding it at its first use. The index goes into the
    /// vertices, so the list may grow but must keep its order.
    /// </summary>
    static byte FindBone(List<string> bones, TextNode name)
    {
        if (!bones.Contains(name.Text)) bones.Add(name.Text);
        // The count is tested after adding, so the first bone beyond MaxBones fails here, before
        // its index is cast.
        return bones.Count <= SkinnedMeshRenderer.MaxBones ? (byte)bones.IndexOf(name.Text) : throw name.Error($"A model has at most {SkinnedMeshRenderer.MaxBones} bones.");
    }

    static void AddShape(MeshBuilder builder, TextNode part)
    {
        if (part["box"] is { } box) AddBox(builder, box);
        else if (part["wedge"] is { } wedge) builder.Wedge(wedge.Vector3());
        else if (part["cylinder"] is { } cylinder) builder.Cylinder(Size(cylinder, "radius"), Size(cylinder, "height"), Sides(cylinder, "radius", "height"));
        else if (part["cone"] is { } cone) builder.Cone(Size(cone, "radius"), Size(cone, "height"), Sides(cone, "radius", "height"));
        else if (part["lathe"] is { } lathe) builder.Lathe(Profile(lathe), Sides(lathe, "profile"));
        else throw part.Error($"A part has a shape: {string.Join(", ", shapes)}.");
    }

    /// <summary>[width, height, depth], or the same as "size" with the width and depth of its "top".</summary>
    static void AddBox(MeshBuilder builder, TextNode box)
    {
        if (box.IsList)
        {
            builder.Box(box.Vector3());
            return;
        }
        box.AllowOnly("size", "top");
        var size = (box["size"] ?? throw box.Error("A box has a 'size'.")).Vector3();
        // Without a 'top' it is as wide and deep as the base, which gives straight sides.
        var top = box["top"]?.Vector2() ?? new Vector2(size.X, size.Z);
        builder.Block(size, top.X, top.Y);
    }

    static float Size(TextNode shape, string name) => (shape[name] ?? throw shape.Error($"This shape has a '{name}'.")).Float();

    /// <summary>
    /// The caller names the other keys of its shape, so that a misspelt one is refused here
    /// together with the number of sides.
    /// </summary>
    static int Sides(TextNode shape, params ReadOnlySpan<string> others)
    {
        shape.AllowOnly([.. others, "sides"]);
        var sides = shape["sides"]?.Int() ?? 8;
        // The default of 8 is in range, so a failure means that 'sides' was given and is not null.
        return sides is >= 3 and <= 64 ? sides : throw shape["sides"]!.Error("A round shape has 3 to 64 sides.");
    }

    static Vector2[] Profile(TextNode lathe)
    {
        var profile = (lathe["profile"] ?? throw lathe.Error("A lathe has a 'profile' of [radius, height] points.")).Items.Select(static p => p.Vector2()).ToArray();
        // A single point has no line to turn around the axis.
        return profile.Length >= 2 ? profile : throw lathe.Error("A profile has two points or more.");
    }
}
