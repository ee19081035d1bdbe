namespace Tavrin.Net;

/// <summary>Why this client must leave its battle, for the scripts: the text beside it is for the player, in his language.</summary>
public enum EForcedExit
{
    /// <summary>There is nothing to do but to tell him.</summary>
    Other,
    /// <summary>The server does not take his session.</summary>
    SessionRefused,
    /// <summary>Another connection has taken over his character.</summary>
    PlayedElsewhere,
    /// <summary>The server is of another build: he may come back with the right one.</summary>
    OtherBuild,
    /// <summary>It has ended, maybe while his line was lost.</summary>
    BattleOver,
}
