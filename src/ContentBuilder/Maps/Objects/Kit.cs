using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Models;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Maps;

/// <summary>Reads the pieces that a map names, each once.</summary>
sealed class Kit(BuildInput input)
{
    const string Prefix = "Kit/";
    const string Extension = ".model";

    readonly Dictionary<object, Piece> pieces = [];

    /// <summary>An entry is a piece when it names a model or brings its own parts, and otherwise an object as in any scene.</summary>
    public static bool IsPiece(TextNode entry) =>
        (entry.IsText ? entry : entry["use"]) is { } used ? !used.Text.EndsWith(".prefab", StringComparison.Ordinal) : entry["parts"] != null;

    /// <summary>The asset behind "Fir", "Kit/Fir" or a whole path.</summary>
    public string PathOf(TextNode name)
    {
        var path = name.Text.EndsWith(Extension, StringComparison.Ordinal) ? name.Text : $"{MapFiles.AssetFolder}{Prefix}{name.Text.Replace(Prefix, "")}{Extension}";
        return File.Exists(input.Use(path)) ? path : throw name.Error($"There is no '{path}'.");
    }

    /// <summary>A name alone, or an entry with 'use', 'recolor' and 'parts'.</summary>
    public Piece Read(TextNode entry)
    {
        var path = (entry.IsText ? entry : entry["use"]) is { } used ? PathOf(used) : null;
        var colors = entry["recolor"];
        object key = entry["parts"] != null ? entry : $"{path} {string.Join(' ', colors?.Entries.Select(static e => $"{e.Key.Text}:{e.Value.Text}") ?? [])}";
        if (pieces.TryGetValue(key, out var piece)) return piece;
        var source = new ModelSource(input);
        var mesh = source.Read(path, Recoloring.None.After(colors), entry["parts"]);
        return pieces[key] = new Piece(Path.GetFileNameWithoutExtension(path) ?? "parts", mesh, source);
    }
}
