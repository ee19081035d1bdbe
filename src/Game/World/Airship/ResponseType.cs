namespace Tavrin.World;

/// <summary>The answer to an invitation to follow, or to an offer of the lead.</summary>
public enum ResponseType
{
    Agree = 0,
    Cancel = 1,
    Busy = 2,
}
