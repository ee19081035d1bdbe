namespace Tavrin.Items;

/// <summary>A page of the bag screen.</summary>
public enum BagShowType
{
    Bag,
    Clothes,
}
