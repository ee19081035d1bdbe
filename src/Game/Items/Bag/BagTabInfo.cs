namespace Tavrin.Items;

/// <summary>A tab of the bag screen.</summary>
public sealed class BagTabInfo
{
    public BagShowType index;
    /// <summary>Its caption.</summary>
    public string itemType = "";
    public bool isSelectBoo;
}
