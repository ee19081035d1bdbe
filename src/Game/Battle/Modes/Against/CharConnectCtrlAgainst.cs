using Tavrin.Character;

namespace Tavrin.Battle;

/// <summary>Keeps an Against player's place while he is offline, and gives it to a bot when he stays away.</summary>
// Shell: never gives the place away, and sends no wish to leave.
public sealed partial class CharConnectCtrlAgainst : CharacterNetCompoentBase
{
    public bool allowClientConnect { get; private set; } = true;

    public void Cmd_clientQuiteBattle() { }
}
