using Tavrin.Character;
using Tavrin.Engine;
using Tavrin.Net;
using Tavrin.Network;

namespace Tavrin.View;

/// <summary>On the server: makes dead players spectators, and picks whom they watch.</summary>
public sealed partial class WatchBattleManager : NetBehaviourSingleBase
{
    /// <summary>Whether any human but this one is still alive.</summary>
    public bool CheckHasRealPlayer(uint playerNetId) =>
        CharacterManager.GetAllPlayersServer()?.Values
            .Any(player => player.NetID != playerNetId && player.CharCore.IsAlive() && player.IsRealPlayer && !player.IsDied) == true;

    // Shell: nobody becomes a spectator yet, so there is none to make, to move on or to settle.
    public void enterSetupForWatchBattle(uint playerNetId) { }

    public void enterChangeWatcherOnBeWatcherDied(uint diedPlayerId) { }

    public void ChangePlayerToWatchBattleStateForReconnect(Connection connection, uint playerNetId) { }

    public void CallAllSoulToSettle() { }
}
