namespace Tavrin.World;

/// <summary>An energy sword that waits to be drawn.</summary>
// Shell: its own glows, its sway and the report that the player is near.
public sealed class EnergySwordGoodsBehaviour : OnGroundGoodsBehaviour
{
    /// <summary>Somebody is pulling the sword out.</summary>
    public void SetDrawState(bool isDrawn) { }
}
