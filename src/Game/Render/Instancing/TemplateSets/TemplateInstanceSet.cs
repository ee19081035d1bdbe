using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>What a <see cref="RuntimeTemplateSetRenderer"/> draws.</summary>
[Saved]
public sealed class TemplateInstanceSet : Asset
{
    public List<TemplateInstanceRecord> instancesSet = [];
}
