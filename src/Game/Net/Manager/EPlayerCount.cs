namespace Tavrin.Net;

/// <summary>The size of a team. Against has five, for which there is no name.</summary>
public enum EPlayerCount
{
    One = 1,
    Two = 2,
    Four = 4,
}
