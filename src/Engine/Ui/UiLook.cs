namespace Tavrin.Engine;

/// <summary>The colours of the UI, for code. Templates take the same from content/Look/palette: amber, blue and red.</summary>
public static class UiLook
{
    /// <summary>Radius of a panel's corners.</summary>
    public const float Corner = 8;

    /// <summary>Behind everything: dark glass.</summary>
    public static readonly Color Panel = Color.Of("#0E1A24B8");
    /// <summary>Behind what is typed or moved, and for text on a bright ground.</summary>
    public static readonly Color Dark = Color.Of("#0E1A24");
    /// <summary>What can be pressed.</summary>
    public static readonly Color Accent = Color.Of("#FFB23E");
    /// <summary>Us.</summary>
    public static readonly Color Friend = Color.Of("#4DA3FF");
    /// <summary>Them.</summary>
    public static readonly Color Foe = Color.Of("#FF5A4D");
}
