using Tavrin.Engine;

namespace Tavrin.App;

/// <summary>Data whose name can be read every frame without a new text.</summary>
public abstract class ScriptableObjectNonAlloc : Asset
{
    string? cachedName;

    public string name => string.IsNullOrWhiteSpace(cachedName) ? cachedName = Name : cachedName;
}
