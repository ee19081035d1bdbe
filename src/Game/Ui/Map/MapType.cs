namespace Tavrin.Ui;

/// <summary>Which of the two views has the map's picture.</summary>
public enum MapType
{
    None = 0,
    BigMap = 1,
    LittleMap = 2,
}
