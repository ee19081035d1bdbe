namespace Tavrin.Ui;

/// <summary>The sorting layers of the UI by name, from back to front.</summary>
public static class OrderLayerStr
{
    public const string OrderLayerDefault = "Default";
    public const string OrderLayerContent = "content";
    public const string OrderLayerPopup = "popup";
    public const string OrderLayerInfo = "info";
    public const string OrderLayerGuide = "guide";
    public const string OrderLayerTop = "top";
}
