namespace Tavrin.Bench;

enum EHabit
{
    Plays,
    Stands,
    /// <summary>He runs about and picks up what he passes, but never fights.</summary>
    Walks,
}
