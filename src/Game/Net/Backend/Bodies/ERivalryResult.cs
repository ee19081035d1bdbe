namespace Tavrin.Net;

/// <summary>How an Against battle ended for a player.</summary>
public enum ERivalryResult
{
    victory = 1,
    draw = 2,
    loss = 3,
}
