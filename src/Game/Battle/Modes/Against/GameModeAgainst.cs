using Tavrin.Character;
using Tavrin.Net;

namespace Tavrin.Battle;

/// <summary>Against: two teams fight for a score, and the dead return.</summary>
// Shell: only admits players. It lacks begin, score, end and settlement.
public sealed partial class GameModeAgainst : GameModeBase
{
    public override ServerErrorCode CheckClientCanConnect(CheckPlayerConnectMessage message) => AgainstAdmissionOf(message.playerId).AgainstConnect();

    public override ServerErrorCode CheckClientCanCreatePlayer(CreatePlayerMessage message) => AgainstAdmissionOf(message.PlayerID).AgainstConnect();

    public override ServerErrorCode CheckClientCanConnectPlayer(string? playerId) => AgainstAdmissionOf(playerId).AgainstBind();

    Admission AgainstAdmissionOf(string? playerId)
    {
        var player = CharacterManager.GetCharacterDataServerByPlayerUID(playerId ?? "")?.CharCore;
        return AdmissionOf(playerId) with { MayReturn = player?.Get<CharConnectCtrlAgainst>()?.allowClientConnect == true };
    }

    public void DebugAddPlayerKill(string teamId, uint netId) { }

    public void DebugAddPlayerAssist(string teamId, uint netId) { }
}
