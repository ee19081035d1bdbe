using Tavrin.Character;

namespace Tavrin.World;

/// <summary>A player's jump from the airship, and his parachute.</summary>
// Shell: lacks all but what it tells the team.
public sealed partial class ParachutingPlayerInteraction : CharacterNetCompoentBase
{
    public Action<uint>? OnJumpToTeam { get; set; }
    public Action<uint>? OnOpenParachuteToTeam { get; set; }

    public void SwitchPlayerController(bool isOn) { }

    public void SwitchPlayerCamera(bool isOn) { }
}
