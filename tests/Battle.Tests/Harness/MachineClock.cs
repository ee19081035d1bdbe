namespace Tavrin.Battle.Tests;

/// <summary>A clock that can be set while the battle runs.</summary>
sealed class MachineClock : TimeProvider
{
    public TimeSpan SetBackBy { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() - SetBackBy;
}
