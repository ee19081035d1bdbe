using System.Numerics;

namespace Tavrin.Engine;

/// <summary>An object of a template or scene as its text describes it: what is written, and what a load makes objects from.</summary>
public sealed class TemplateNode
{
    public string Name { get; set; } = "object";
    public string Tag { get; set; } = ETag.Untagged;
    public ELayer Layer { get; set; }
    public bool Active { get; set; } = true;
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;
    public Vector3 Scale { get; set; } = Vector3.One;
    /// <summary>Null for an object outside the UI.</summary>
    public TemplateRect? Rect { get; set; }
    public List<TemplateComponent> Components { get; } = [];
    public List<TemplateNode> Children { get; } = [];
}
