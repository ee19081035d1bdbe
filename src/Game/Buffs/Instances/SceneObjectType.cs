namespace Tavrin.Buffs;

/// <summary>Things on the map that a buff lets a player see from afar.</summary>
public enum SceneObjectType
{
    ITEM_BOX = 1,
}
