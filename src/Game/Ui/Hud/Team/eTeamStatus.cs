namespace Tavrin.Ui;

/// <summary>What a button on a team mate's card does about the jump.</summary>
public enum eTeamStatus
{
    None = 0,
    Follow = 1,
    /// <summary>Hands him the lead.</summary>
    Turn = 2,
    CancelFollow = 3,
    Invite = 4,
    /// <summary>Nothing: the button is grey.</summary>
    InviteDirty = 5,
}
