namespace Tavrin.View;

/// <summary>The hand that makes the next swimming stroke.</summary>
public enum FootType
{
    LEFT = 0,
    RIGHT = 1,
}
