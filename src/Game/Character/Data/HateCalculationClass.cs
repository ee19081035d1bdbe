namespace Tavrin.Character;

/// <summary>Somebody who has hurt a player lately, and so has a claim to an assist.</summary>
public sealed class HateCalculationClass
{
    public const int WindowSeconds = 60;

    public uint m_NetId;
    public int m_CountTime = WindowSeconds;
}
