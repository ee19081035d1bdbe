namespace Tavrin.Bench;

/// <summary>How far a round has come.</summary>
enum EStage
{
    /// <summary>The server waits for a round.</summary>
    Idle,
    /// <summary>It loads, or not all players are there.</summary>
    Arrival,
    Deck,
    /// <summary>Somebody is still on the airship or in the air.</summary>
    Flight,
    Island,
}
