namespace Tavrin.Engine;

/// <summary>
/// A component of a template with the values that the template sets. Other assets stand there as
/// <see cref="AssetPath"/>, objects and components of the template as their <see cref="TemplateNode"/>.
/// </summary>
public sealed record TemplateComponent(ComponentType Type)
{
    public Dictionary<string, object?> Values { get; init; } = [];
}

/// <summary>The value of a field that holds another asset.</summary>
public sealed record AssetPath(string Path);
