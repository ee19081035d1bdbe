namespace Tavrin.World;

/// <summary>Why a teammate cannot answer a jump request.</summary>
public enum ParachutingMessageType
{
    TransferBusy = 0,
    InviteBusy = 1,
}
