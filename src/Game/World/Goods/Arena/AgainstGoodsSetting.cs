using Tavrin.Engine;

namespace Tavrin.World;

/// <summary>Marks where one item of an arena or of a gun rack lies.</summary>
public sealed class AgainstGoodsSetting : Component
{
    /// <summary>The item's config id.</summary>
    public int Id;

    /// <summary>Shows it to whoever edits the template; the game never does.</summary>
    public SceneObject? modelObj;
}
