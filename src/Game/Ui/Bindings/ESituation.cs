namespace Tavrin.Ui;

/// <summary>When a binding counts.</summary>
[Flags]
public enum ESituation
{
    /// <summary>A screen or a text field has the keys.</summary>
    None = 0,
    Playing = 1,
    /// <summary>Under a screen that lets the player walk on: bag, big map, scoreboard, emotes.</summary>
    Overlay = 2,
    Spectating = 4,
    /// <summary>Only in the home land, which also borrows keys of the battle.</summary>
    AtHome = 8,
}
