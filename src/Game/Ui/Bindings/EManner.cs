namespace Tavrin.Ui;

/// <summary>How a key works its control.</summary>
public enum EManner
{
    /// <summary>Down, up and click when the key goes down.</summary>
    Tap,
    /// <summary><see cref="Bindings"/> has code for it: holds, drags and choices.</summary>
    Custom,
}
