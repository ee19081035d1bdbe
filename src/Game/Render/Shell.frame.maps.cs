using Tavrin.Engine;

namespace Tavrin.Render;

// Shell: delete this file when the real class comes.
public sealed class ClientPlayerVisibleController : Component
{
    public static ClientPlayerVisibleController? Instance { get; set; }
}
