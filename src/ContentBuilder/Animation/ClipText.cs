using Tavrin.ContentBuilder.Build;
using Tavrin.ContentBuilder.Text;

namespace Tavrin.ContentBuilder.Animation;

/// <summary>The text of a clip together with those that it uses. The first of them that says something holds.</summary>
sealed class ClipText
{
    /// <summary>Of texts that are written like clips, but only for others to use.</summary>
    public const string LibraryExtension = ".poses";

    readonly List<TextNode> texts = [];

    public ClipText(BuildInput input, string source) => Add(input, source, []);

    public TextNode Own => texts[0];

    public TextNode? this[string name] => TextWith(name)?[name];

    /// <summary>The first text that says a name.</summary>
    public TextNode? TextWith(string name) => texts.Find(text => text[name] != null);

    /// <summary>One of the "poses" or "holds".</summary>
    public TextNode Named(string group, TextNode name) =>
        texts.Select(text => text[group]?[name.Text]).FirstOrDefault(static found => found != null) ?? throw name.Error($"There is no '{name.Text}' among the {group}.");

    /// <summary>What a pose says, with all that it is made from: for each node or goal, its values by their names.</summary>
    public Dictionary<(string Node, string Value), (TextNode Name, TextNode Text)> ReadPose(TextNode text)
    {
        var pose = new Dictionary<(string, string), (TextNode, TextNode)>();
        Add(pose, text, []);
        return pose;
    }

    void Add(Dictionary<(string Node, string Value), (TextNode, TextNode)> pose, TextNode text, string[] open)
    {
        if (text.IsText)
        {
            if (open.Contains(text.Text)) throw text.Error($"The pose '{text.Text}' is made from itself.");
            Add(pose, Named("poses", text), [.. open, text.Text]);
            return;
        }
        if (text.IsList)
        {
            foreach (var part in text.Items) Add(pose, part, open);
            return;
        }
        if (text["from"] is { } from) Add(pose, from, open);
        foreach (var (name, values) in text.Entries.Where(static entry => entry.Key.Text != "from"))
        {
            // A hand is in one place: on the weapon, or free.
            if (Goals.IsHand(name.Text))
                foreach (var old in pose.Keys.Where(key => key.Node == name.Text).ToList()) pose.Remove(old);
            if (values.IsList)
            {
                pose[(name.Text, Goals.ShortValueOf(name.Text))] = (name, values);
                continue;
            }
            values.AllowOnly(Goals.ValuesOf(name.Text));
            foreach (var (value, numbers) in values.Entries) pose[(name.Text, value.Text)] = (name, numbers);
        }
    }

    void Add(BuildInput input, string path, string[] open)
    {
        var text = input.ReadText(path);
        text.AllowOnly("use", "length", "span", "loops", "smooth", "mirror", "skeleton", "rig", "fist", "holds", "poses", "keys", "nodes");
        // What several texts use comes after all of them.
        texts.Remove(text);
        texts.Add(text);
        if (text["use"] is not { } use) return;
        foreach (var used in use.IsList ? use.Items : [use])
        {
            var isClipText = Path.GetExtension(used.Text) == LibraryExtension || Path.GetExtension(used.Text) == ".clip";
            if (!isClipText || !File.Exists(input.Use(used.Text))) throw used.Error($"There is no clip or set of poses '{used.Text}'.");
            if (used.Text == path || open.Contains(used.Text)) throw used.Error($"'{used.Text}' uses itself.");
            Add(input, used.Text, [.. open, path]);
        }
    }
}
