using Tavrin.Engine;

namespace Tavrin.Render;

/// <summary>The levels of detail for one state.</summary>
[Saved]
public sealed class ModifyLodArgs
{
    public LodState lodState;
    public List<LodArgs> LodArgs = [];
}
