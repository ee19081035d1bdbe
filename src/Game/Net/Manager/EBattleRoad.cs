namespace Tavrin.Net;

/// <summary>How far a client has come on its way into the battle.</summary>
enum EBattleRoad
{
    /// <summary>No server has answered yet.</summary>
    Connecting,
    /// <summary>May I join?</summary>
    Asking,
    /// <summary>Make my character.</summary>
    Creating,
    LoadingMaps,
    /// <summary>Give me my character.</summary>
    Binding,
    Playing,
    /// <summary>He sees how it has ended, and there is nothing to come back to.</summary>
    Over,
    /// <summary>The connection broke. The player is asked whether to try again, or that is being tried.</summary>
    Lost,
}
