namespace Tavrin.Combat;

/// <summary>What the shooter looks through. Each has its own spread.</summary>
public enum ESight
{
    Hip,
    /// <summary>Iron sights, a red dot or a holographic sight.</summary>
    Iron,
    Magnified,
}
