namespace Tavrin.Net;

/// <summary>What came of a call to the fleet. The default is a success.</summary>
public readonly record struct FleetOutcome(string? ErrorName, string? ErrorMessage)
{
    public bool IsSuccess => ErrorName == null;
}
