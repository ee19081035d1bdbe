using Tavrin.Config;
using Tavrin.Engine;

namespace Tavrin.Items;

// Shell: is not networked.
/// <summary>An item in the world or in a bag.</summary>
public class Item : Component
{
    /// <summary>Follows from the id.</summary>
    public ItemType mType;
    public int ItemId;
}
