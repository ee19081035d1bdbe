namespace Tavrin.Ui;

/// <summary>One of the player's outfits.</summary>
public enum ClothesProjectType
{
    first,
    second,
    third,
    fourth,
}
