/*
 * Pairs an array of sound texts with a number for each moment in GrenadeSoundType; unassigned
 * arrays stay null and numbers 0.
 */
namespace Tavrin.Config;

/// <summary>The sounds of a throwable.</summary>
public sealed class GrenadeSoundItemClass
{
    public string[]? fuzeSound;
    public int fuzeSoundID;
    public string[]? throwingSound;
    public int throwingSoundID;
    public string[]? MissileBounceSound;
    public int MissileBounceSoundID;
    public string[]? BlastSound;
    public int BlastSoundID;
}
