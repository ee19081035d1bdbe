using Tavrin.Character;

namespace Tavrin.World;

/// <summary>A player's flight from the jump to the ground.</summary>
// Shell: lacks all but what it tells the team.
public sealed partial class AirshipInteraction : CharacterNetCompoentBase
{
    public Func<uint, bool>? OnFollowerCancelFollowToTeam { get; set; }
    public Action<uint>? OnGroundToTeam { get; set; }

    public bool IsToGround { get; set; }

    public void StartFly() { }

    public void ServerChangeFlyLevel(FlyLevel level) { }

    public void StopServerControl() { }

    public void UpdateAirshipRotation() { }

    public void ClientFly() { }

    public void OpenWing() { }
}
