namespace Tavrin.Character;

/// <summary>How a reload looks: the magazine at once, or one cartridge after the other.</summary>
public enum ReloadAnimType
{
    Normal = 0,
    Quick = 1,
    Single = 2,
}
