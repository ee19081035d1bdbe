/*
 * Carries a sender's name and coins, either possibly null, through synced lists and calls.
 */
namespace Tavrin.Network.Tests;

public sealed class Gift
{
    public string? From;
    public int[]? Coins;
}
