namespace Tavrin.Config;

/// <summary>What lists and icons need of an item, with its name in the current language.</summary>
public sealed class ItemBaseData
{
    /// <summary>The template of the item's model; null for materials.</summary>
    public string? ModelUrl;

    public string Name = "";

    /// <summary>The picture's file name, without folder and extension.</summary>
    public string Icon = "";

    public BagItemType bagItemType;
}
