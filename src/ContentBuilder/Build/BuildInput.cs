using Tavrin.ContentBuilder.Text;
using Tavrin.Engine;

namespace Tavrin.ContentBuilder.Build;

/// <summary>The sources as one build step sees them. Whatever it asks for is noted, and a change of it builds the step anew.</summary>
sealed class BuildInput(ContentSources sources, string path)
{
    /// <summary>Names and states of everything that the step has used.</summary>
    public SortedDictionary<string, string> Dependencies { get; } = new(StringComparer.Ordinal);

    /// <summary>Errors that did not stop the step at once. Its results are of no use.</summary>
    public List<SourceException> Errors { get; } = [];

    /// <summary>The source's path below the content folder.</summary>
    public string Path { get; } = path;

    public byte[] ReadBytes() => File.ReadAllBytes(Use(Path));

    /// <summary>The source as text with lines.</summary>
    public TextNode ReadText() => ReadText(Path);

    public TextNode ReadText(string other)
    {
        Use(other);
        return sources.ReadText(other);
    }

    /// <summary>The full name of a source file that the step reads.</summary>
    public string Use(string other)
    {
        Note("file " + other);
        return sources.FullName(other);
    }

    /// <summary>The full name of a folder that the step reads with all its files.</summary>
    public string UseFolder(string folder)
    {
        Note("folder " + folder);
        return sources.FullName(folder);
    }

    /// <summary>The source of an asset that a text names. It must exist and be of a kind that gives the type.</summary>
    public string Asset(TextNode path, Type type)
    {
        Note("asset " + path.Text);
        if (AssetFormats.Of(path.Text) is not { } format || !format.Gives(type)) throw path.Error($"'{path.Text}' is no {type.Name}.");
        return sources.SourceOf(path.Text) ?? throw path.Error($"There is no '{path.Text}'.");
    }

    public ComponentType Component(TextNode name)
    {
        var type = ComponentType.Find(name.Text) ?? throw name.Error($"There is no component '{name.Text}'.");
        Note("component " + name.Text);
        return type;
    }

    /// <summary>The class of a data asset.</summary>
    public Type Data(TextNode name)
    {
        Note("data " + name.Text);
        return DataFormat.Find(name.Text) ?? throw name.Error($"There is no data named '{name.Text}'.");
    }

    /// <summary>The name of a task or a kind of variable of behaviour trees.</summary>
    public string TreeType(TextNode name)
    {
        Note("tree " + name.Text);
        return name.Text;
    }

    public void Report(SourceException error) => Errors.Add(error);

    void Note(string dependency) => Dependencies[dependency] = sources.StateOf(dependency);
}
