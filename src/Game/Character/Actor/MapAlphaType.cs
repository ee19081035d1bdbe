namespace Tavrin.Character;

/// <summary>How loud a sound shows on the corner map.</summary>
public enum MapAlphaType
{
    NONE = 0,
    LOW = 1,
    MIDDLE = 2,
    HIGHT = 3,
}
