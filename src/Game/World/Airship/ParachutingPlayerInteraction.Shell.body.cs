/*
 * Holds two switches with empty bodies; calling them changes nothing.
 */
namespace Tavrin.World;

public sealed partial class ParachutingPlayerInteraction
{
    // Shell: switches nothing.
    public void SwitchPlayerController(bool isOn) { }

    public void SwitchPlayerCamera(bool isOn) { }
}
