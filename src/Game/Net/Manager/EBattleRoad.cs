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
    /// <summary>The connection broke. The player is asked whether to try again, or that is being tried.</summary>
    Lost,
}
