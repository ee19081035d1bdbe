namespace Tavrin.Ui;

/// <summary>The arrows of the layout editor.</summary>
public enum eDir
{
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,
}
