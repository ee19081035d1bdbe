/*
 * Turns the text of a material into the bytes of MaterialFormat. Build checks the keys and the
 * shader first, then fills a Material from whichever optional entries are there, so what the text
 * leaves out keeps the default of Material.
 */
using System.Numerics;
using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder;

/// <summary>Materials: a shader with its colour, textures, other values and keywords.</summary>
static class MaterialSource
{
    public static byte[] Build(BuildInput input)
    {
        var text = input.ReadText();
        text.AllowOnly("shader", "color", "texture", "values", "textures", "keywords");
        var shader = text["shader"] ?? throw text.Error("A material has a 'shader'.");
        if (Shaders.Find(shader.Text) == null) throw shader.Error($"There is no shader '{shader.Text}'.");
        var material = new Material(shader.Text);
        if (text["color"] is { } color) material.Color = color.Color();
        if (text["texture"] is { } main) material.MainTexture = Texture(main);
        if (text["values"] is { } values)
            foreach (var (name, value) in values.Entries) material.SetVector(name.Text, Value(value));
        if (text["textures"] is { } textures)
            foreach (var (name, path) in textures.Entries) material.SetTexture(name.Text, Texture(path));
        if (text["keywords"] is { } keywords)
            foreach (var keyword in keywords.Items) material.SetKeyword(keyword.Text, true);
        return new MaterialFormat().ToBytes(material);

        // Only its path is written.
        Texture Texture(TextNode path)
        {
            // Called for what it does with the path, as its result is not used; the picture itself
            // is not read here.
            input.Asset(path, typeof(Texture));
            return new Texture(0, 0, []) { Path = path.Text };
        }
    }

    /// <summary>A number, up to four of them, or a colour.</summary>
    static Vector4 Value(TextNode text)
    {
        // A palette name is tried before a number, so text that is neither fails in Float. The
        // number 0.5 becomes (0.5, 0, 0, 0).
        if (text.IsText) return Palette.Find(text.Text)?.AsVector ?? new Vector4(text.Float(), 0, 0, 0);
        var value = Vector4.Zero;
        var i = 0;
        foreach (var number in text.Items)
        {
            // Tested before the write, so a fifth number gives an error at this text instead of an
            // index out of range. Shorter lists are filled up with zeros: [1, 2] becomes (1, 2, 0,
            // 0).
            if (i == 4) throw text.Error("A value has four numbers at most.");
            value[i++] = number.Float();
        }
        return value;
    }
}
