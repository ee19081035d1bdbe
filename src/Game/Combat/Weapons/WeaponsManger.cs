namespace Tavrin.Combat;

// Shell: holds no weapons.
/// <summary>The weapons that a character carries.</summary>
public sealed partial class WeaponsManger
{
    public ItemParts ItemParts { get; } = new();
}
