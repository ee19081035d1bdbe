namespace Tavrin.Engine;

/// <summary>A loaded scene: a set of root objects that come and go together.</summary>
public sealed class Scene(string name, string path = "")
{
    public string Name { get; } = name;
    /// <summary>The asset it was loaded from; empty for one made by code.</summary>
    public string Path { get; } = path;
    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<Transform> Roots => RootList;

    internal List<Transform> RootList { get; } = [];

    public override string ToString() => Name;
}
