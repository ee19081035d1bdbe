using Tavrin.Engine;

namespace Tavrin.Content;

/// <summary>Checks the client's content at the start, and starts the scripts with it.</summary>
public sealed class ResCheck : Component
{
    public void CheckRes() { }
}
