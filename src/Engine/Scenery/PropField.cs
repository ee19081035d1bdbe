namespace Tavrin.Engine;

/// <summary>All trees, rocks and houses of a map, to be seen only: their colliders are objects of the scene.</summary>
public sealed class PropField(Mesh[] kinds, PropCopy[] copies) : Asset
{
    public Mesh[] Kinds { get; } = kinds;
    public PropCopy[] Copies { get; } = copies;
}
