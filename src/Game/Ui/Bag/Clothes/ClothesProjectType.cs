namespace Tavrin.Ui;

/// <summary>One of the player's outfits, of which there may be more: <see cref="Lobby.PlayerLimits.Outfits"/>.</summary>
public enum ClothesProjectType
{
    first,
    second,
    third,
    fourth,
}
