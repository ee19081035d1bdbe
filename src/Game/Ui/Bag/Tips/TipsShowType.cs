namespace Tavrin.Ui;

/// <summary>The side of its anchor on which the tips box opens.</summary>
public enum TipsShowType
{
    LEFT,
    RIGHT,
    TOP,
    BOTTOM,
}
