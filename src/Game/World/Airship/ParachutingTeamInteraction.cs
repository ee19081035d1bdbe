using Tavrin.Net;

namespace Tavrin.World;

/// <summary>Carries a player's wishes about the jump to his team, which sets these handlers on the server.</summary>
// Shell: lacks its commands and its client side.
public sealed partial class ParachutingTeamInteraction : NetWorkBehaviourBase
{
    public Action<uint>? OnDefaultFollow { get; set; }
    public Action<uint, uint>? OnFollow { get; set; }
    public Func<uint, bool>? OnCancelFollow { get; set; }
    public Action<uint, uint>? OnInvite { get; set; }
    public Action<uint, uint>? OnTransfer { get; set; }
    public Action<uint>? OnInviteAll { get; set; }
    public Action<uint, uint>? OnResponseInvite { get; set; }
    public Action<uint, uint>? OnResponseTransfer { get; set; }
    public Action<uint>? OnJump { get; set; }
    public Action<uint, ParachutingMessageType>? OnResponseMessageBusy { get; set; }
    public Action<uint, uint, bool>? OnResponseAgreeInvite { get; set; }
    public Action<uint, uint, bool>? OnResponseAgreeTransfer { get; set; }
}
