namespace Tavrin.Ui;

/// <summary>How a widget answers a tap.</summary>
public enum RecAnimation
{
    None = 0,
    Scale = 1,
}
