namespace Tavrin.Ui;

/// <summary>The sorting layers of the UI by number, from back to front.</summary>
public static class OrderLayerInt
{
    public const int OrderLayerDefault = 0;
    public const int OrderLayerContent = 1;
    public const int OrderLayerPopup = 2;
    public const int OrderLayerInfo = 3;
    public const int OrderLayerGuide = 4;
    public const int OrderLayerTop = 5;
}
