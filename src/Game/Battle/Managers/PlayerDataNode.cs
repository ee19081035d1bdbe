using Tavrin.Character;
using Tavrin.Network;

namespace Tavrin.Battle;

/// <summary>The server's entry for one player or bot.</summary>
public sealed class PlayerDataNode(uint netId, string playerId, string playerSessionId, string teamId)
{
    public uint NetID { get; } = netId;
    public string PlayerID { get; set; } = playerId;
    public string PlayerSessionId { get; set; } = playerSessionId;
    public string TeamID { get; set; } = teamId;

    /// <summary>The player's hub. The entry outlives it while the server stops.</summary>
    public CharacterNetCore CharCore { get; private set; } = null!;

    public bool IsRealPlayer => CharCore.CharData.IsRealPlayer;

    public bool IsAI => !IsRealPlayer;

    public bool IsDied => CharCore.StateComp.CurStateType == EStateType.Died;

    public void SetCompoent(NetworkIdentity identity) => CharCore = identity.Get<CharacterNetCore>()!;
}
