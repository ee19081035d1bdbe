using System.Globalization;
using System.Numerics;
using Tavrin.Engine;
using YamlDotNet.Core;
using YamlDotNet.RepresentationModel;

namespace Tavrin.ContentBuilder.Text;

/// <summary>A part of a source text: one value, a list or named entries. It knows its line for errors.</summary>
public sealed class TextNode
{
    readonly YamlNode node;
    readonly string file;
    readonly int line;

    TextNode(YamlNode node, string file, int? line = null)
    {
        this.line = line ?? (int)node.Start.Line;
        this.node = node;
        this.file = file;
    }

    public static TextNode Parse(string file, string text)
    {
        var stream = new YamlStream();
        try
        {
            stream.Load(new StringReader(text));
        }
        catch (YamlException error)
        {
            throw new SourceException(file, (int)error.Start.Line, error.InnerException?.Message ?? error.Message);
        }
        return stream.Documents.Count > 0 ? new TextNode(stream.Documents[0].RootNode, file) : throw new SourceException(file, 1, "The file is empty.");
    }

    public bool IsText => node is YamlScalarNode;
    public bool IsList => node is YamlSequenceNode;
    /// <summary>Nothing, or an unquoted "null".</summary>
    public bool IsNull => node is YamlScalarNode { Style: ScalarStyle.Plain, Value: null or "" or "~" or "null" };

    public string Text => (node as YamlScalarNode)?.Value ?? throw Error("One value belongs here.");

    public IEnumerable<TextNode> Items =>
        node is YamlSequenceNode list ? list.Children.Select(n => new TextNode(n, file)) : throw Error("A list belongs here.");

    public IEnumerable<(TextNode Key, TextNode Value)> Entries =>
        node is YamlMappingNode map ? map.Children.Select(e => (new TextNode(e.Key, file), new TextNode(e.Value, file))) : throw Error("Names with values belong here.");

    /// <summary>The value of a name; null when it is not there.</summary>
    public TextNode? this[string name] =>
        node is YamlMappingNode map && map.Children.TryGetValue(new YamlScalarNode(name), out var value) ? new TextNode(value, file) : null;

    /// <summary>The value of a name that must be there.</summary>
    public TextNode Need(string name) => this[name] ?? throw Error($"'{name}' is missing here.");

    public SourceException Error(string message) => new(file, line, message);

    /// <summary>The same entries but for some, which somebody else has read.</summary>
    public TextNode Without(params string[] names) =>
        new(new YamlMappingNode(Entries.Where(e => !names.Contains(e.Key.Text)).Select(static e => KeyValuePair.Create(e.Key.node, e.Value.node))), file, line);

    /// <summary>The items of a list, or this alone where it is none.</summary>
    public TextNode[] OneOrMore() => IsList ? [.. Items] : [this];

    public string Tag() => typeof(ETag).GetField(Text) != null ? Text : throw Error($"There is no tag '{Text}'.");

    /// <summary>Refuses names that nobody reads, which are typing errors mostly.</summary>
    public void AllowOnly(params ReadOnlySpan<string> names)
    {
        foreach (var (key, _) in Entries)
            if (!names.Contains(key.Text)) throw key.Error($"There is no '{key.Text}' here. Possible: {string.Join(", ", names.ToArray())}.");
    }

    public bool Bool() => Text switch
    {
        "true" => true,
        "false" => false,
        _ => throw Error($"'{Text}' is neither true nor false."),
    };

    public float Float() =>
        float.TryParse(Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value) ? value : throw Error($"'{Text}' is no number.");

    public int Int() =>
        int.TryParse(Text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : throw Error($"'{Text}' is no whole number.");

    public float[] Floats(int count)
    {
        var values = Items.Select(static i => i.Float()).ToArray();
        return values.Length == count ? values : throw Error($"{count} numbers belong here, not {values.Length}.");
    }

    public Vector2 Vector2() => new(Floats(2));

    public Vector3 Vector3() => new(Floats(3));

    public Vector4 Vector4() => new(Floats(4));

    /// <summary>The name of an enum's value; a list of names where values can be combined.</summary>
    public object Choice(Type type)
    {
        if (IsList && type.IsDefined(typeof(FlagsAttribute), false))
            return Enum.ToObject(type, Items.Aggregate(0L, (all, item) => all | Convert.ToInt64(item.Choice(type), CultureInfo.InvariantCulture)));
        return Enum.IsDefined(type, Text) ? Enum.Parse(type, Text) : throw Error($"{type.Name} has no '{Text}'. Possible: {string.Join(", ", Enum.GetNames(type))}.");
    }

    public T Choice<T>() where T : struct, Enum => (T)Choice(typeof(T));

    /// <summary>A colour of the palette or, for widgets, "#RRGGBB"; a list adds the alpha: [amber, 0.5].</summary>
    public Color Color()
    {
        if (IsList && Items.ToArray() is [var color, var alpha]) return color.Color().WithAlpha(alpha.Float());
        return Text.StartsWith('#') && Engine.Color.TryParse(Text, out var parsed) ? parsed : PaletteColor();
    }

    public Color PaletteColor() => Palette.Find(Text) ?? throw Error($"The palette has no colour '{Text}'.");
}
