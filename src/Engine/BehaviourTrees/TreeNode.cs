namespace Tavrin.Engine;

/// <summary>A task as an <see cref="ExternalBehavior"/> keeps it.</summary>
[Saved]
public sealed class TreeNode
{
    public string Task = "";
    public string[] Fields = [];
    /// <summary>One for each of <see cref="Fields"/>.</summary>
    public string[] Values = [];
    /// <summary>So many of the nodes that follow, each with those below it, are its children.</summary>
    public int ChildCount;
}
